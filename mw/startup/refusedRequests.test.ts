/*
 * Shows that a sign-in recovers from refused requests. A first, undisturbed session gives the
 * complete picture; in a second one the first attempt of each request outside `needed` gets a 503,
 * and the session must in the end look the same. This runs once for each of the two back office
 * settings.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {awaitEvent} from '@/foundation/core/async';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import {useQuerySession} from '@/testing/QuerySession';

vi.mock('@/foundation/http/retryPolicies', async importOriginal => ({
  ...(await importOriginal<object>()),
  // Retries follow without a pause, so the test does not sit through the real waiting periods.
  randomizedRetryPeriod: () => 0,
}));
vi.mock('@/foundation/utils', async importOriginal => ({
  ...(await importOriginal<object>()),
  // A fixed value in place of chance keeps delays drawn from it short and equal in each run.
  randomBetween: () => 20,
}));
const open = useQuerySession();
afterEach(() => void vi.unstubAllGlobals());

/** Without these nobody is signed in: the application starts again by itself. */
const needed = /sso|Resources|Features|Customers|Profiles|accounts\/profiles|subscription/;

/**
 * Reduces a session to plain counts, ids and addresses, which can be compared after the modules
 * themselves have been replaced.
 */
const describeSession = () => {
  const {currentProfile, profiles} = mw.customer;
  return {
    channels: mw.catalog.getSortedChannelsIds().length,
    watchList: currentProfile?.watchList.length,
    continueWatching: currentProfile?.continueWatchingList.length,
    favorites: currentProfile?.favoriteChannelIds,
    avatars: profiles.map(({avatar}) => avatar?.url),
  };
};

it.each(['rest', 'query'])(
  'a sign-in has everything in the end, though each request is refused at first (%s)',
  {timeout: 60_000},
  async backOffice => {
    const configuration = {NotificationService: {NotificationsServerURL: ''}};
    await open({settings: {backOffice}, configuration});
    // Avatars may arrive late; a snapshot taken earlier would make an incomplete session the
    // standard.
    await vi.waitFor(() => expect(describeSession().avatars.every(Boolean)).toBe(true));
    // They come in after the start.
    const profile = mw.customer.getProfile();
    await Promise.all([
      profile.awaitWatchList(),
      profile.awaitContinueWatchingList(),
      profile.getFavoriteChannels(),
    ]);
    const complete = describeSession();
    await mw.uninitialize();

    // Kept before the stub is set, since the stub passes permitted requests on to it.
    const {fetch} = globalThis;
    const refused = new Set<string>();
    mw.customer.on(
      CustomerEvent.ProfileChoiceRequired,
      () => void mw.customer.setProfile(mw.customer.mainProfile),
    );
    await mw.initialize();
    // Set after `initialize`, so the refusals begin with the login.
    vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
      // The body belongs to the key, because different queries may go to one address. The first
      // such question is refused and remembered, and the same one asked again goes through.
      const question = `${String(request[0])} ${String(request[1]?.body ?? '')}`;
      if (needed.test(question) || refused.has(question)) return fetch(...request);
      refused.add(question);
      return new Response('', {status: 503});
    });
    const initialized = awaitEvent(MWEvent.initialized, mw);
    await mw.bo.login({username: 'anna@kavrin.example', password: 'sunflower'});
    await initialized;
    // `initialized` does not wait for everything, so the comparison is repeated until the late
    // parts are in.
    await vi.waitFor(() => expect(describeSession()).toEqual(complete), {timeout: 10_000});
    // Guards against a run in which hardly anything was refused and the test would prove nothing.
    expect(refused.size).toBeGreaterThan(5);
  },
);
