/*
 * Checks how `BackOfficeProxy` picks a guest or customer session, sets up its adapters and returns
 * to its placeholders. Spies replace the factories and account lookups, so no real adapter is
 * made, and the fakes that have a `clear` write their names to one shared list. `beforeEach`
 * empties that list and resets the factory spies; each test calls `setGuest` before `initialize`,
 * as the account lookups get their answers there.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {ConfigurationTree} from '@/mw/configuration/ConfigurationTree';
import {zvff} from '@/mw/configuration/zvff';
import {AnalyticsClient} from '@/mw/reporting/AnalyticsClient';
import type {SSOAdapter} from '@/mw/sso/SSOAdapter';
import {SSOFactory} from '@/mw/sso/SSOFactory';
import {fake} from '@/testing/fake';
import {BackOfficeProxy} from './BackOfficeProxy';
import type {BOAdapter} from './bo/BOAdapter';
import {BOFactory} from './bo/BOFactory';
import {InvalidBO} from './bo/InvalidBO';

/**
 * Holds names in the order of the `clear` calls, so a test can check the sequence too.
 */
const cleared: string[] = [];
const clearing = (name: string) => ({clear: () => void cleared.push(name)});

// Vitest hoists this call above the imports; the class may still mention `cleared`, which is read
// only when `clear` runs.
vi.mock('@/mw/reporting/AnalyticsReportingManager', () => ({
  AnalyticsReportingManager: class {
    constructor(readonly isGuest: boolean) {}
    clear = () => void cleared.push('reporting');
  },
}));

const playbackSessionManager = fake<ReturnType<BOAdapter['getPlaybackSessionManager']>>({});
const sso = fake<SSOAdapter>(clearing('sso'));
const bo = fake<BOAdapter>({
  ...clearing('bo'),
  getPlaybackSessionManager: () => playbackSessionManager,
  getNotificationsManager: () => null,
});

/**
 * `stored` and `signedIn` answer the two account lookups, `allowed` the configuration's guest
 * switch; together they decide the kind of session.
 */
const setGuest = ({
  stored,
  allowed,
  signedIn = false,
}: Record<'stored' | 'allowed', boolean> & {signedIn?: boolean}) => {
  vi.spyOn(SSOFactory, 'isAnonymousAccount').mockResolvedValue(stored);
  vi.spyOn(SSOFactory, 'hasSavedLogin').mockResolvedValue(signedIn);
  vi.spyOn(zvff, 'getConfig').mockReturnValue(
    fake<ConfigurationTree>({GuestBrowsing: {GuestBrowsingEnabled: allowed}}),
  );
};

let start: AbortController;

beforeEach(() => {
  start = new AbortController();
  cleared.length = 0;
  // `mockReset` drops the calls and results left by the test before, so the call counts below
  // cover one case only.
  vi.spyOn(SSOFactory, 'createSSOAdapter').mockReset().mockResolvedValue(sso);
  vi.spyOn(SSOFactory, 'clearAnonymousAccount').mockReset().mockResolvedValue();
  vi.spyOn(BOFactory, 'createBOAdapter').mockReset().mockResolvedValue(bo);
  vi.spyOn(AnalyticsClient, 'fromMWConfiguration')
    .mockReset()
    .mockReturnValue(fake<AnalyticsClient>(clearing('analytics')));
});

describe('BackOfficeProxy', () => {
  // In the third row a guest is stored and allowed, but a customer's login is saved too:
  // `isGuestSession` gets past the first check, fails the second and forgets the guest, hence
  // `isGuest: false` with one `forgets`. The first row stops at the missing guest account, so
  // nothing is forgotten.
  it.each([
    {stored: false, allowed: true, isGuest: false, forgets: 0},
    {stored: true, allowed: true, isGuest: true, forgets: 0},
    {stored: true, allowed: true, signedIn: true, isGuest: false, forgets: 1},
    {stored: true, allowed: false, isGuest: false, forgets: 1},
  ])(
    'stored guest $stored, guests allowed $allowed, signed in $signedIn: guest session $isGuest',
    async ({isGuest, forgets, ...guest}) => {
      setGuest(guest);
      const proxy = new BackOfficeProxy();
      await proxy.initialize(start.signal);
      expect(proxy).toMatchObject({
        initialized: true,
        sso,
        bo,
        playbackSessionManager,
        reportingManager: {isGuest},
      });
      expect(SSOFactory.createSSOAdapter).toHaveBeenCalledWith(isGuest, start.signal);
      expect(BOFactory.createBOAdapter).toHaveBeenCalledWith(isGuest);
      expect(AnalyticsClient.fromMWConfiguration).toHaveBeenCalledWith(isGuest);
      expect(SSOFactory.clearAnonymousAccount).toHaveBeenCalledTimes(forgets);
    },
  );

  it('does not wait for a guest account that cannot be forgotten', async () => {
    setGuest({stored: true, allowed: false});
    const failure = new Error('disk');
    vi.mocked(SSOFactory.clearAnonymousAccount).mockRejectedValue(failure);
    const logError = vi.spyOn(Log, 'error').mockImplementation(() => {});
    // Resolves despite the rejection, because `isGuestSession` does not await the clearing and
    // only logs its failure.
    await new BackOfficeProxy().initialize(start.signal);
    expect(logError).toHaveBeenCalledWith('BOProxy', 'Error clearing anonymous account', failure);
  });

  it('returns to where nobody can do anything', async () => {
    setGuest({stored: false, allowed: true});
    const proxy = new BackOfficeProxy();
    expect(proxy.initialized).toBe(false);
    await proxy.initialize(start.signal);
    await proxy.uninitialize();
    // Set-up adds no names here, as a new proxy has no earlier reporting manager or analytics to
    // clear.
    expect(cleared).toEqual(['bo', 'sso', 'reporting', 'analytics']);
    expect(proxy).toMatchObject({
      initialized: false,
      notificationsManager: null,
      reportingManager: null,
      analytics: null,
    });
    expect(proxy.bo).toBe(InvalidBO.getInstance());
    expect(proxy.sso.isLoggedIn()).toBe(false);
    await expect(proxy.sso.login({username: 'a', password: 'b'})).rejects.toThrow();
  });

  it('stays where it was returned to, also when a set-up was under way', async () => {
    setGuest({stored: false, allowed: true});
    for (const hold of [
      (loaded: Promise<void>) =>
        vi.mocked(SSOFactory.createSSOAdapter).mockReturnValueOnce(loaded.then(() => sso)),
      (loaded: Promise<void>) =>
        vi.mocked(BOFactory.createBOAdapter).mockReturnValueOnce(loaded.then(() => bo)),
    ]) {
      // An aborted controller stays aborted, so each round needs its own.
      start = new AbortController();
      const loaded = createVoidPromise();
      hold(loaded.promise);
      const proxy = new BackOfficeProxy();
      // Attached before the abort, so the rejection has a handler even if it comes while
      // `uninitialize` is awaited.
      const overtaken = expect(proxy.initialize(start.signal)).rejects.toMatchObject({
        type: ErrorType.OperationCanceled,
      });
      start.abort();
      await proxy.uninitialize();
      const before = proxy.sso;
      loaded.resolve();
      await overtaken;
      expect(proxy.initialized).toBe(false);
      expect(proxy.sso).toBe(before);
    }
  });

  it('keeps what was set up before the step that failed', async () => {
    setGuest({stored: false, allowed: true});
    vi.mocked(BOFactory.createBOAdapter).mockRejectedValue(new Error('no such module'));
    const proxy = new BackOfficeProxy();
    await expect(proxy.initialize(start.signal)).rejects.toThrow('no such module');
    // The sign-on adapter is assigned before the back office is awaited, so it stays;
    // `initialized` looks at `bo` alone.
    expect(proxy.sso).toBe(sso);
    expect(proxy.initialized).toBe(false);
  });
});
