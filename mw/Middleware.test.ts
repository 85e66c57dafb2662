import {setFlagsFromString} from 'node:v8';
import {runInNewContext} from 'node:vm';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {awaitImmediate} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {NetworkConnectionEvent} from '@/foundation/device';
import {asyncStorage} from '@/foundation/storage';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {
  appStateListeners,
  configuration,
  logIn,
  makeParts,
  modules,
  networkConnectionManager,
  setAppState,
  settle,
  setUpMiddleware,
  stepOutcomes,
  steps,
  takeSteps,
  toInitialized,
  toReady,
} from '@/testing/middlewareParts';
import {Middleware} from './Middleware';
import {mw as currentMw, type MWOptions} from './mw';
import {MWEvent, MWModulesEmitterEvent} from './MWEvent';

beforeEach(setUpMiddleware);
afterEach(() => {
  vi.useRealTimers();
});

describe('the start-up', () => {
  it('leads from initialize through a login to initialized, and again after a logout', async () => {
    const mw = new Middleware(makeParts());
    expect(currentMw).toBe(mw);
    const onReinitialized = vi.fn();
    mw.modulesEmitter.on(MWModulesEmitterEvent.Reinitialized, onReinitialized);

    // The second round runs on the modules that the first logout made, and must go through the
    // same steps.
    for (let round = 1; round <= 2; round++) {
      const onInitialized = vi.fn();
      mw.on(MWEvent.initialized, onInitialized);
      await mw.initialize();
      expect(takeSteps()).toEqual(toReady);
      expect(mw.isConfigurationInitialized).toBe(true);

      mw.bo.notify(BackOfficeEvent.loggedIn);
      await settle();
      expect(takeSteps()).toEqual(toInitialized);
      expect(mw.isInitialized).toBe(true);
      expect(onInitialized).toHaveBeenCalledOnce();

      // A further `initialize` on a running middleware must do nothing.
      await mw.initialize();
      expect(takeSteps()).toEqual([]);

      // Kept for the comparison below: a logout replaces the back office, but the popup
      // notifications stay the same object.
      const {bo, popupNotifications} = mw;
      bo.notify(BackOfficeEvent.logoutInProgress);
      // Checked without waiting: these steps must have run by the time `notify` returns.
      expect(takeSteps()).toEqual(['notifications.stop', 'reporting.logout', 'players.stopBeforeLogout']);
      await mw.uninitialize();
      takeSteps();
      expect(mw).toMatchObject({isInitialized: false, isConfigurationInitialized: false});
      expect(mw.bo).not.toBe(bo);
      expect(mw.popupNotifications).toBe(popupNotifications);
      expect(onReinitialized).toHaveBeenCalledTimes(round);

      // The count stays at one because the logout has removed the listeners of `mw` itself.
      mw.notify(MWEvent.initialized);
      expect(onInitialized).toHaveBeenCalledOnce();
    }
  });

  it('leaves nothing of 50 rounds behind', async () => {
    setFlagsFromString('--expose_gc');
    // The flag is set while the process runs, so `gc` appears only in a context created
    // afterwards.
    const collectGarbage = runInNewContext('gc') as () => void;
    vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval']});
    const mw = new Middleware(makeParts());
    const made = modules.length;
    for (let round = 0; round < 50; round++) {
      await logIn(mw);
      expect(mw.isInitialized).toBe(true);
      // Starts the wait for a renewed login, which the logout right after it must cancel.
      // Otherwise the timer count below would not be 0.
      networkConnectionManager.notify(NetworkConnectionEvent.NetworkConnected);
      mw.bo.notify(BackOfficeEvent.logoutInProgress);
      await mw.uninitialize();
    }
    expect(vi.getTimerCount()).toBe(0);
    expect(appStateListeners.size).toBe(0);
    takeSteps();
    // A listener left behind by any round would record a step here.
    networkConnectionManager.notify(NetworkConnectionEvent.NetworkConnected);
    expect(steps).toEqual([]);

    vi.useRealTimers();
    // A weak reference holds its target until the current job ends, so a turn of the event loop
    // must pass before the collection.
    await awaitImmediate();
    collectGarbage();
    // Shows that the rounds really made new modules, without which the next check would prove
    // nothing.
    expect(modules.length).toBeGreaterThan(made * 50);
    // No more may be alive than one middleware had after its construction: the current set.
    expect(modules.filter(module => module.deref()).length).toBeLessThanOrEqual(made);
  });

  it('runs the login handler alone at a further login', async () => {
    const mw = new Middleware(makeParts());
    await logIn(mw);
    takeSteps();
    mw.bo.notify(BackOfficeEvent.loggedIn);
    await settle();
    // The steps before the styling belong to the login handler; those from there on run at the
    // first login alone.
    const loginHandler = toInitialized.slice(0, toInitialized.indexOf('cms.setCustomerStyling night'));
    // The customer is already initialized, so that step is missing at a further login.
    expect(takeSteps()).toEqual(loginHandler.filter(step => step !== 'customer.initialize'));
  });

  it('stops at the payments and subscriptions of an account whose registration is incomplete', async () => {
    const mw = new Middleware(makeParts());
    const onRegistration = vi.fn();
    mw.on(MWEvent.registrationInitialized, onRegistration);
    await mw.initialize();
    takeSteps();
    mw.bo.notify(BackOfficeEvent.loggedInRegistrationIncomplete);
    await settle();
    expect(takeSteps()).toEqual([
      'deviceManager.setId cpe',
      'bo.setParameters',
      'unregister provider',
      'payment.initialize',
      'register provider',
      'subscriptions.initialize',
    ]);
    // The account has its own event, and the middleware does not count as initialized.
    expect(onRegistration).toHaveBeenCalledOnce();
    expect(mw.isInitialized).toBe(false);
  });
});

describe('a step that fails', () => {
  const {UnknownError, BOInvalidCustomerID, DeviceUnregistered, NotImplemented} = ErrorType;
  const {initialized, initializationFailed, boInvalidCustomerID} = MWEvent;

  // An `initialized` in `events` marks a step whose failure the start-up survives. An empty list
  // means that none of the three events watched below comes.
  it.each([
    {failing: 'bo.setParameters', type: UnknownError, events: [initializationFailed]},
    {failing: 'payment.initialize', type: UnknownError, events: [initializationFailed]},
    {failing: 'userAgreement.check', type: UnknownError, events: [initializationFailed]},
    {failing: 'customer.initialize', type: UnknownError, events: [initializationFailed]},
    {failing: 'customer.initialize', type: BOInvalidCustomerID, events: [boInvalidCustomerID]},
    {failing: 'cms.setCustomerStyling night', type: UnknownError, events: [initialized]},
    {failing: 'customer.registerDevice', type: UnknownError, events: []},
    {failing: 'subscriptions.checkSubscriptionStatus', type: UnknownError, events: [initializationFailed]},
    // Its login screen would lead nowhere: only the customer's own step waits for another login.
    {failing: 'customer.initProfiles', type: BOInvalidCustomerID, events: [initializationFailed]},
    {failing: 'customer.initProfiles', type: UnknownError, events: [initializationFailed]},
    {failing: 'catalog.getAllChannels', type: UnknownError, events: [initialized]},
    {failing: 'catalog.getAllChannels', type: DeviceUnregistered, events: [initializationFailed]},
    {failing: 'catalog.refreshCache EPG', type: UnknownError, events: [initialized]},
    {failing: 'downloadManager.initialize', type: NotImplemented, events: [initialized]},
    {failing: 'reporting.login', type: UnknownError, events: [initialized]},
  ])('$failing ($type) leads to $events', async ({failing, type, events}) => {
    const failure = new Error(type);
    stepOutcomes[failing] = () => Promise.reject(failure);
    const mw = new Middleware(makeParts());
    const seen: unknown[] = [];
    // The listeners stand before the login, and the order in `seen` is the order of the
    // announcements.
    for (const event of [initialized, initializationFailed, boInvalidCustomerID] as const) {
      mw.on(event, (error: unknown) => seen.push([event, error]));
    }
    await logIn(mw);
    // A failure must arrive as the very error that the step threw, while `initialized` carries
    // none.
    expect(seen).toEqual(events.map(event => [event, event === initialized ? undefined : failure]));
  });

  it.each([
    'system.initialize',
    'bo.initialize',
    'deviceInfo.applyConfiguration',
    'payment.initialize before login',
  ])('rejects initialize: %s', async failing => {
    const failure = new Error(UnknownError);
    stepOutcomes[failing] = () => Promise.reject(failure);
    // Before the login a failure reaches the caller through the promise of `initialize`, where
    // later ones are told by events.
    await expect(new Middleware(makeParts()).initialize()).rejects.toBe(failure);
  });

  it('rejects on a device that is not supported, but not for missing translations', async () => {
    // Holds for both starts below: the first succeeds in spite of it, and the second is told apart
    // by the type of its error.
    stepOutcomes['cms.initializeI18N'] = () => Promise.reject(new Error(UnknownError));
    const parts = makeParts();
    await new Middleware(parts).initialize();
    const unsupported = {...parts.surroundings.deviceInfo, isDeviceSupported: () => false};
    const surroundings = {...parts.surroundings, deviceInfo: unsupported};
    await expect(
      new Middleware({modules: parts.modules, services: parts.services, surroundings}).initialize(),
    ).rejects.toMatchObject({type: ErrorType.DeviceNotSupported});
  });
});

describe('a cast receiver', () => {
  // Starts a receiver and plays its login. The steps before the login are checked and taken here,
  // so the tests see just those that follow it.
  const receive = async (options: MWOptions) => {
    const mw = new Middleware(makeParts());
    await mw.initializeCastReceiver(options, undefined, {});
    expect(takeSteps()).toEqual([
      'configuration.overrideBaseConfig',
      'bo.initialize',
      'locationService.initialize',
    ]);
    mw.bo.notify(BackOfficeEvent.loggedIn);
    await settle();
    return mw;
  };
  // Takes the place of the stored cast id through the two spies; null means that none has been
  // stored yet.
  let castId: string | null;

  beforeEach(() => {
    castId = null;
    vi.spyOn(asyncStorage, 'getVolatileItem').mockImplementation(async () => castId);
    vi.spyOn(asyncStorage, 'setVolatileItem').mockImplementation(async (_key, value) => {
      castId = value;
    });
  });

  it("takes over the sender's profile, region and device", async () => {
    const options = {
      isChromeCast: true,
      customerId: 'c1',
      deviceId: 'd1',
      profileId: 'p2',
      mainProfileId: 'p1',
      simSubRegionId: 'r1',
    };
    const mw = await receive(options);
    expect(takeSteps()).toEqual([
      'deviceManager.setId d1',
      'bo.setParameters',
      'customer.baseInitalize p2 p1',
      'customer.setRegionId r1',
      'deviceManager.setCastId cpe',
      'catalog.refreshCache Channels Products',
    ]);
    // Nothing was stored, so the receiver took an id of its own and kept it for the next start.
    expect(castId).toBe('cpe');
    expect(mw).toMatchObject({isInitialized: true, options});
    expect(mw.customer.id).toBe('c1');
    expect(mw.configuration.uiLanguage).toBe('pt');
  });

  it('keeps its cast id, and starts without channels as a guest', async () => {
    // With an id in the storage the step must say `kept` and not `cpe`, as it does above.
    castId = 'kept';
    stepOutcomes['catalog.refreshCache Channels Products'] = () =>
      Promise.reject(new Error(ErrorType.UnknownError));
    const mw = await receive({isAnonymous: true});
    expect(steps).toEqual(
      expect.arrayContaining(['customer.baseAnonymousInitialize', 'deviceManager.setCastId kept']),
    );
    expect(mw.isInitialized).toBe(true);
  });

  it('reports a session that cannot be taken over', async () => {
    const failure = new Error(ErrorType.UnknownError);
    stepOutcomes['bo.setParameters'] = () => Promise.reject(failure);
    const onFailed = vi.fn();
    const mw = new Middleware(makeParts());
    // `receive` gives no chance to listen before its login, so this test goes through the steps
    // itself.
    mw.on(MWEvent.initializationFailed, onFailed);
    await mw.initializeCastReceiver({}, undefined, {});
    mw.bo.notify(BackOfficeEvent.loggedIn);
    await settle();
    expect(onFailed).toHaveBeenCalledWith(failure);
    expect(mw.isInitialized).toBe(false);
  });
});

describe('a logged-in session', () => {
  const refresh = ['catalog.refreshCache Channels EPG Content Products', 'validatePlayingMedia'];
  // Switches to fake timers before the middleware exists, so that its waits run on them, and drops
  // the steps of the login.
  const logInQuietly = async () => {
    vi.useFakeTimers();
    const mw = new Middleware(makeParts());
    await logIn(mw);
    takeSteps();
    return mw;
  };

  it('renews its login once the network has been back for a while', async () => {
    await logInQuietly();
    networkConnectionManager.notify(NetworkConnectionEvent.NetworkConnected);
    await vi.advanceTimersByTimeAsync(1999);
    // The second notice starts the wait of 2000 ms again. At 1999 + 1999 = 3998 ms nothing has
    // happened yet, and one more millisecond completes the wait.
    networkConnectionManager.notify(NetworkConnectionEvent.NetworkConnected);
    await vi.advanceTimersByTimeAsync(1999);
    expect(takeSteps()).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    expect(takeSteps()).toEqual(['bo.relogin']);
  });

  it('renews it once per return after two logins on the same modules', async () => {
    const mw = await logInQuietly();
    // If the second login added another listener for the network, its return would renew the
    // session twice.
    mw.bo.notify(BackOfficeEvent.loggedIn);
    await settle();
    takeSteps();
    networkConnectionManager.notify(NetworkConnectionEvent.NetworkConnected);
    await vi.advanceTimersByTimeAsync(2000);
    expect(takeSteps()).toEqual(['bo.relogin']);
  });

  // The configured delay is in seconds: 3 becomes 3000 ms.
  it.each([
    {delay: 0, renewedAfter: 0},
    {delay: 3, renewedAfter: 3000},
  ])('renews it $renewedAfter ms after the application became active', async ({delay, renewedAfter}) => {
    const environment = {NetworkConnectionStateChangeDelay: 0, ApplicationStateChangeDelay: delay};
    Object.assign(configuration, {environment});
    const mw = await logInQuietly();
    const onHandled = vi.fn();
    mw.on(MWEvent.appStateActiveHandled, onHandled);

    setAppState('background');
    setAppState('active');
    if (delay) {
      await vi.advanceTimersByTimeAsync(renewedAfter - 1);
      // Leaving and returning at 2999 ms starts the wait again, so the renewal is due at 5999 ms.
      // Had the first wait gone on, there would be two calls below.
      setAppState('background');
      setAppState('active');
      expect(onHandled).not.toHaveBeenCalled();
    }
    await vi.advanceTimersByTimeAsync(renewedAfter);
    // One call with one argument: the event comes a single time and tells that the renewal worked.
    expect(onHandled.mock.calls).toEqual([[{renewed: true}]]);
    expect(takeSteps().filter(name => name === 'bo.relogin')).toHaveLength(1);
  });

  it('tells that a renewal failed', async () => {
    const mw = await logInQuietly();
    const onHandled = vi.fn();
    mw.on(MWEvent.appStateActiveHandled, onHandled);
    // Set after the login, so that the renewal is what fails. The event must still come, since its
    // listeners learn the outcome from `renewed`.
    stepOutcomes['bo.relogin'] = () => Promise.reject(new Error(ErrorType.UnknownError));
    setAppState('active');
    await settle();
    expect(onHandled).toHaveBeenCalledWith({renewed: false});
  });

  it('refreshes the catalogue 30 s after the last Wi-Fi change, or at once when the location is refused', async () => {
    const mw = await logInQuietly();
    networkConnectionManager.notify(NetworkConnectionEvent.WifiStateChanged, true);
    await vi.advanceTimersByTimeAsync(30_000);
    expect(takeSteps()).toEqual(refresh);

    networkConnectionManager.notify(NetworkConnectionEvent.WifiStateChanged, false);
    // Comes while the 30 s after the Wi-Fi change are still running, and refreshes without waiting
    // for them.
    mw.bo.notify(BackOfficeEvent.playbackLocationForbidden);
    await settle();
    expect(takeSteps()).toEqual(refresh);
    // Twice the wait passes without a step, so the refresh at once has also cancelled the one that
    // was due.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(takeSteps()).toEqual([]);
  });
});
