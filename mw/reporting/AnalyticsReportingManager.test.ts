/*
 * Tests the reporting manager together with its event queues, while a fake client stands in for
 * the network. The client records each package and leaves it pending until the test delivers or
 * loses it, which makes overlapping sends and late answers reproducible. Events live in a volatile
 * store that outlasts a manager, so a second manager plays a reload. Other tests look at the
 * queues alone and at which reporters a configuration brings about.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {asyncStorage} from '@/foundation/storage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {AnalyticsClient, AnalyticsClientEvents, type SendOptions} from './AnalyticsClient';
import {AnalyticsReportingManager} from './AnalyticsReportingManager';
import './application/ApplicationReporter';
import {ApplicationEvent, ApplicationEventType} from './application/ApplicationEvent';
import type {PackagePayload} from './PackagePayload';
import {ReportingEvent} from './ReportingEvent';
import {reportingManagers} from './reportingManagers';
import {ApplicationEventsStorage} from './storages/ApplicationEventsStorage';
import {ViewershipEventsStorage} from './storages/ViewershipEventsStorage';
import {ViewershipReporterId} from './reporterIds';
import {WakeupDetector} from './WakeupDetector';

type Configuration = NonNullable<Parameters<typeof installMw>[0]['configuration']>;

/**
 * The period is in minutes. The limit of 1000 is high enough that no event is dropped in the
 * manager's tests.
 */
const reporting: Configuration = {
  toolboxEnabled: false,
  youbora: {EnabledYoubora: false},
  reportingEnabled: false,
  reportingURL: 'http://analytics',
  reportingURLForGuestBrowsing: '',
  visitReportingEnabled: true,
  reportingEventsLimit: 1000,
  reportingPeriod: 30,
  isDeviceCapabilitesReportingEnabled: false,
};
/**
 * The manager registers its logout work with bo; keeping the callback lets a test play the logout
 * itself.
 */
let beforeLogout: () => Promise<unknown>;

const install = (configuration: Configuration = {}) => {
  installMw({
    bo: {
      setToAsyncCallBeforeLogout: call => (beforeLogout = call),
      clearAsyncCallBeforeLogout: () => {},
    },
    configuration: {...reporting, ...configuration},
    customer: {currentProfile: {id: 'p', uiLanguage: 'en'}, isAnonymous: true},
    wakeupDetector: new WakeupDetector(),
    options: {isAnonymous: undefined},
  });
};

/** One package as the server got it, and the server's answer to it. */
interface Sent {
  /**
   * The events carried, of whatever kind, in one flat list.
   */
  ids: string[];
  options: SendOptions | undefined;
  /**
   * Settles the promise the manager is waiting on: deliver as an accepted package, lose as a
   * timeout.
   */
  deliver: () => void;
  lose: () => void;
}
let sent: Sent[];

/**
 * Overrides the one method through which packages leave, so the requester beneath is never used.
 */
class FakeClient extends AnalyticsClient {
  override sendPackage(payload: PackagePayload, options?: SendOptions): Promise<void> {
    const ids = Object.values(payload)
      .flat()
      .map(({eventId}) => eventId);
    // An empty package succeeds without being recorded, so positions in sent count only packages
    // that carry events.
    if (ids.length === 0) return Promise.resolve();
    return new Promise((resolve, reject) => {
      sent.push({ids, options, deliver: resolve, lose: () => reject(new Error(ErrorType.HttpTimeout))});
    });
  }
}

/**
 * Advances no time but lets pending promises run, which the asynchronous storage needs before its
 * effects can be seen.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);
/**
 * Puts one application event into the queue and waits until it is stored.
 */
const press = async (manager: AnalyticsReportingManager) => {
  manager.handleUIEvent('inactivityPopupAppeared');
  await settle();
};
/**
 * Reads through a fresh storage object, so it shows what is really stored and not what a manager
 * remembers.
 */
const queue = async (): Promise<string[]> =>
  (await new ApplicationEventsStorage(0).getStorageEvents()).map(({eventId}) => eventId);

beforeEach(async () => {
  vi.useFakeTimers();
  // Comes before the spies on Log are set, since restoring afterwards would undo them.
  vi.restoreAllMocks();
  for (const level of ['debug', 'info', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  sent = [];
  // The store is shared by the tests of this file, so events of the previous one must go.
  await asyncStorage.removeVolatileItem('ApplicationReporter-applicationEvents');
  install();
  // The identity "own" decides which stored viewings count as this customer's.
  setBoProxy(
    fake<BOProxy>({sso: {getIdentity: () => new CustomerIdentity('own'), getUserDetails: () => ({})}}),
  );
});

const createManager = () => new AnalyticsReportingManager(false, new FakeClient({}));

describe('packages', () => {
  it('of two at a time each answers for its own events', async () => {
    const manager = createManager();
    await press(manager);
    void manager.sendPackage();
    await settle();
    // Pressed while the first package is still unanswered: the second must carry the new event
    // alone.
    await press(manager);
    void manager.sendPackage();
    await settle();
    const [first, second] = await queue();
    expect(sent.map(({ids}) => ids)).toEqual([[first], [second]]);
    // Answered out of order: only the second package's event may leave the queue.
    sent[1]?.deliver();
    await settle();
    expect(await queue()).toEqual([first]);
    // The loss frees the first event, so the third package picks it up again.
    sent[0]?.lose();
    await settle();
    void manager.sendPackage();
    await settle();
    sent[2]?.deliver();
    await settle();
    expect([sent[2]?.ids, await queue()]).toEqual([[first], []]);
  });

  it('carry after a reload what was not delivered before', async () => {
    const manager = createManager();
    await press(manager);
    void manager.sendPackage();
    await settle();
    sent[0]?.lose();
    await settle();
    // A new manager knows nothing of the failed send and finds the event in the store.
    void createManager().sendPackage();
    await settle();
    expect(sent[1]?.ids).toEqual(sent[0]?.ids);
  });

  it('go out at login, in each period and, without patience, before logout', async () => {
    const manager = createManager();
    // The login itself is an event and goes out at once; the promise stays open until that package
    // is answered.
    const login = manager.handleLoginEvent();
    await settle();
    sent[0]?.deliver();
    await login;
    await press(manager);
    // One period of 30 minutes passes, and the pressed event goes out as the second package.
    await vi.advanceTimersByTimeAsync(30 * 60_000);
    expect(sent).toHaveLength(2);
    // The second package is left unanswered on purpose, so the logout meets one under way.
    const logout = beforeLogout();
    await settle();
    // The one under way would be lost with the storage.
    expect(sent[2]).toMatchObject({ids: sent[1]?.ids, options: {timeout: 500}});
    // No retry even after a timeout, since the logout waits for this package.
    expect(sent[2]?.options?.maxRetries?.(new Error(ErrorType.HttpTimeout))).toBe(0);
    sent[2]?.deliver();
    await logout;
    // The period timer must be gone as well, or reporting would go on after the logout.
    expect(vi.getTimerCount()).toBe(0);
  });

  it('of a login that ends after the logout start nothing', async () => {
    const manager = createManager();
    const login = manager.handleLoginEvent();
    await settle();
    // Falls between sending and answer, so the login resumes on a manager that is already cleared.
    manager.clear();
    sent[0]?.deliver();
    await login;
    expect(vi.getTimerCount()).toBe(0);
    // The late answer does not touch the queue: the login event stays in it.
    expect(await queue()).toHaveLength(1);
  });
});

describe('the queue of events', () => {
  // Overwrites the generated id, so that the expected queues can be read as letters.
  const event = (eventId: string) =>
    Object.assign(new ApplicationEvent({appEventType: ApplicationEventType.LanguageChange}), {eventId});

  it('drops the oldest beyond its limit and brings none of them back', async () => {
    // The three saves start without waiting for each other, so none may overwrite another's
    // result; with a limit of 2, a, b and c leave b and c.
    const storage = new ApplicationEventsStorage(2);
    // All at once, as they come.
    await Promise.all(['a', 'b', 'c'].map(id => storage.saveEvent(event(id))));
    // An update may arrive after its event was dropped; it must not insert a again.
    await storage.updateEvent(event('a'));
    expect(await queue()).toEqual(['b', 'c']);
    // A limit of 0 means no limit, so d joins b and c.
    const unlimited = new ApplicationEventsStorage(0);
    await unlimited.saveEvent(event('d'));
    expect(await queue()).toEqual(['b', 'c', 'd']);
    // Each tab of a browser has a queue of its own over the same store.
    await storage.saveEvent(event('e'));
    // The limited queue trimmed b, c, d, e to the newest two, although it had not stored d itself:
    // it works on the store, not on a copy of its own.
    expect(await queue()).toEqual(['d', 'e']);
  });

  it('hands out the closed viewings of this customer', async () => {
    // One case per rule: an open viewing and another customer's stay behind, while the customer's
    // own closed one goes out.
    const stored = [
      {eventId: 'open', status: 'Open', customerId: 'own'},
      {eventId: 'own', status: 'Closed', customerId: 'own'},
      {eventId: 'other', status: 'Closed', customerId: 'other'},
      {eventId: 'anybody', status: 'Closed', customerId: ''},
    ];
    // Written directly to the store, as events left by an earlier session would be.
    await asyncStorage.setVolatileItem('ViewershipReporter-viewershipEvents', JSON.stringify(stored));
    const payload = await new ViewershipEventsStorage(0).preparePackagePayload();
    // Status and customer id serve the selection and are not part of what is sent.
    expect(payload).toEqual({viewershipEvent: [{eventId: 'own'}, {eventId: 'anybody'}]});
  });
});

describe('the manager', () => {
  // What counts is the address for the kind of user: a guest with only the ordinary address gets
  // no viewership reporter, and neither does a customer with only the guest one.
  it.each([
    {isGuest: false, reportingURL: 'http://a', hasViewership: true},
    {isGuest: false, reportingURL: '', reportingURLForGuestBrowsing: 'http://a', hasViewership: false},
    {isGuest: true, reportingURL: 'http://a', hasViewership: false},
    {isGuest: true, reportingURLForGuestBrowsing: 'http://a', hasViewership: true},
  ])(
    'tells of viewings where it has an address for them: $hasViewership',
    ({isGuest, hasViewership, ...urls}) => {
      install({reportingEnabled: true, ...urls});
      const manager = new AnalyticsReportingManager(isGuest, new FakeClient({}));
      // null means the reporter exists but has no viewing at the moment; undefined means there is
      // no such reporter.
      expect(manager.getReporterCurrentEventIdData(ViewershipReporterId)).toBe(
        hasViewership ? null : undefined,
      );
      expect(manager.getReporterCurrentEventIdData('OTHER')).toBeUndefined();
      manager.clear();
    },
  );

  it('hands on that the server refuses the user', () => {
    const client = new FakeClient({});
    const manager = new AnalyticsReportingManager(false, client);
    const onUnauthorized = vi.fn();
    manager.on(ReportingEvent.Unauthorized, onUnauthorized);
    // Raised on the client directly, so the test needs no refused request.
    client.notify(AnalyticsClientEvents.Unauthorized);
    expect(onUnauthorized).toHaveBeenCalledTimes(1);
  });

  it('is made before its time only when that is forced', () => {
    const proxy: Partial<BOProxy> = {reportingManager: null};
    // The mock returns nothing and only sets the proxy's field, so a forced call has to read the
    // manager from there.
    const initializeAnalytics = vi.fn(() => void (proxy.reportingManager = createManager()));
    setBoProxy(fake<BOProxy>(Object.assign(proxy, {initializeAnalytics})));
    // Without force, the missing manager is reported as null and nothing is initialised.
    expect(reportingManagers()).toBeNull();
    const manager = reportingManagers({force: true});
    expect(manager).toBeInstanceOf(AnalyticsReportingManager);
    expect(reportingManagers({force: true})).toBe(manager);
    // Two forced calls, one initialisation: the second found the manager already made.
    expect(initializeAnalytics.mock.calls).toEqual([[false]]);
  });
});
