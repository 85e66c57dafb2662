import {setFlagsFromString} from 'node:v8';
import {runInNewContext} from 'node:vm';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {awaitImmediate, createVoidPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {NetworkConnectionEvent, type DeviceManager} from '@/foundation/device';
import {CacheType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {asyncStorage} from '@/foundation/storage';
import {UserAgreementEvent} from '@/mw/agreement/UserAgreement';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy, setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {Configuration} from '@/mw/configuration/Configuration';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import type {PopupNotification} from '@/mw/popups/PopupNotification';
import type {WakeupDetector} from '@/mw/reporting/WakeupDetector';
import type {MiddlewareParts} from '@/mw/startup/MiddlewareParts';
import {SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';
import {fake} from '@/testing/fake';
import {Middleware} from './Middleware';
import {mw as currentMw, type MWOptions} from './mw';
import {MWEvent, MWModulesEmitterEvent} from './MWEvent';

type Members<T> = Parameters<typeof fake<T>>[0];

let steps: string[];
let modules: WeakRef<object>[];
/** Steps that wait for the test, or fail, in place of what they do otherwise. */
let stepOutcomes: Record<string, () => Promise<unknown>>;
let configuration: Record<string, unknown>;

const step = async (name: string): Promise<void> => {
  steps.push(name);
  await stepOutcomes[name]?.();
};

/** An emitter as the facade's modules are: a tear-down drops its listeners. */
const module = <T extends object>(members: (emitter: EventEmitter) => object): T => {
  const emitter = new EventEmitter();
  const stop = () => emitter.clear();
  const made = fake<T>(Object.assign(emitter, {uninitialize: stop}, members(emitter)) as Members<T>);
  modules.push(new WeakRef(made));
  return made;
};

const networkConnectionManager = new EventEmitter();
const appStateListeners = new Set<(state: string) => void>();
const setAppState = (state: string) => appStateListeners.forEach(listener => listener(state));

const makeParts = (): MiddlewareParts =>
  fake<MiddlewareParts>({
    modules: {
      configuration: () =>
        fake<Configuration>({
          amazonFireTVAdsEnabled: false,
          environment: {NetworkConnectionStateChangeDelay: 2, ApplicationStateChangeDelay: 0},
          externalCookiesDomain: '',
          googleTagManagerTagId: '',
          isDownloadEnabled: true,
          isLoginSessionRenewEnabled: true,
          isRefreshingOnNetworkChangeEnabled: true,
          liveChatLicense: 0,
          locationServiceURL: 'https://location',
          networkConnectionRefreshDelayInMS: 0,
          uiInactivityHomeScreenTimeout: 30,
          uiInactivityReactionTimeout: 180,
          uiInactivityTimeout: 120,
          uninitialize: () => {},
          overrideBaseConfig: () => steps.push('configuration.overrideBaseConfig'),
          ...configuration,
        }),
      bo: () =>
        module(bo => ({
          initialize: async () => {
            await step('bo.initialize');
            bo.notify(BackOfficeEvent.zvffProfileSet);
            bo.notify(BackOfficeEvent.backOfficeConfigInitialized);
          },
          registerCrossLoginDataProvider: () => steps.push('register provider'),
          unregisterCrossLoginDataProvider: () => steps.push('unregister provider'),
          setToAsyncCallBeforeLogout: (call: () => Promise<unknown>) => void call(),
          relogin: async () => {
            await step('bo.relogin');
            return {renewed: true};
          },
          setParameters: () => step('bo.setParameters'),
        })),
      customer: () =>
        module(customer => ({
          stylingName: 'night',
          isAnonymous: false,
          setLoadLastUsedProfileOnInit: () => {},
          currentProfile: {uiLanguage: 'pt'},
          baseAnonymousInitialize: () => step('customer.baseAnonymousInitialize'),
          baseInitalize: (id: string, mainId: string) => step(`customer.baseInitalize ${id} ${mainId}`),
          setRegionId: (id: string) => steps.push(`customer.setRegionId ${id}`),
          initialize: async () => {
            await step('customer.initialize');
            customer.notify(CustomerEvent.CustomerDataLoaded);
          },
          registerDevice: async () => {
            await step('customer.registerDevice');
            customer.notify(CustomerEvent.DeviceRegistered);
          },
          initProfiles: async () => {
            await step('customer.initProfiles');
            customer.notify(CustomerEvent.ProfileChangeFinished);
          },
        })),
      catalog: () =>
        module(() => ({
          addCustomerEventListeners: () => steps.push('catalog.addCustomerEventListeners'),
          getAllChannels: () => step('catalog.getAllChannels'),
          refreshCache: (...caches: CacheType[]) =>
            step(`catalog.refreshCache ${caches.map(cache => CacheType[cache]).join(' ')}`),
        })),
      pvr: () => module(() => ({initialize: () => steps.push('pvr.initialize')})),
      eas: () => module(() => ({initialize: () => step('eas.initialize')})),
      players: () =>
        module(() => ({
          main: {validatePlayingMedia: () => step('validatePlayingMedia')},
          stopBeforeLogout: () => step('players.stopBeforeLogout'),
        })),
      cms: () =>
        module(() => ({
          initializeI18N: () => step('cms.initializeI18N'),
          setCustomerStyling: (name: string) => step(`cms.setCustomerStyling ${name}`),
        })),
      system: () => module(() => ({initialize: () => step('system.initialize')})),
      userAgreement: () =>
        module(agreement => ({
          checkUidUsageAgreement: async () => {
            await step('userAgreement.check');
            agreement.notify(UserAgreementEvent.uidUsageAgreementConfirmed);
          },
        })),
      downloadManager: () => module(() => ({initialize: () => step('downloadManager.initialize')})),
      subscriptions: () =>
        module(subscriptions => ({
          initialize: () => step('subscriptions.initialize'),
          checkSubscriptionStatus: async () => {
            await step('subscriptions.checkSubscriptionStatus');
            subscriptions.notify(SubscriptionEvent.SubscriptionStatusValid);
          },
        })),
      inactivityMonitor: () => module(() => ({initialize: () => steps.push('inactivityMonitor.initialize')})),
      disabledAdService: () => module(() => ({})),
      unauthenticatedPayment: () =>
        module(() => ({initialize: () => step('payment.initialize before login')})),
      payment: () => module(() => ({initialize: () => step('payment.initialize')})),
    },
    services: {
      externalCookiesHandler: () => fake<ExternalCookiesHandler>({}),
      popupNotifications: () =>
        fake<PopupNotification>({
          initialize: () => step('popupNotifications.initialize'),
          uninitialize: () => {},
        }),
      networkConnectionManager: () => fake(networkConnectionManager as Members<never>),
      wakeupDetector: () => fake<WakeupDetector>({}),
    },
    surroundings: {
      appState: {
        initialize: () => {},
        addEventListener: (_event: unknown, listener: (state: string) => void) => {
          appStateListeners.add(listener);
          return {remove: () => appStateListeners.delete(listener)};
        },
      },
      deviceInfo: {
        applyConfiguration: () => step('deviceInfo.applyConfiguration'),
        isDeviceSupported: () => true,
      },
      deviceManager: () =>
        fake<DeviceManager>({
          setCastId: (id: string) => steps.push(`deviceManager.setCastId ${id}`),
          setId: (id: string) => steps.push(`deviceManager.setId ${id}`),
        }),
      liveEventStatusUpdater: {
        initialize: () => steps.push('liveEventStatusUpdater.initialize'),
        uninitialize: () => {},
      },
      locationService: {initialize: () => step('locationService.initialize'), uninitialize: () => {}},
      routePlaybackEvents: () => steps.push('routePlaybackEvents'),
    },
  });

beforeEach(() => {
  steps = [];
  modules = [];
  stepOutcomes = {};
  configuration = {};
  networkConnectionManager.clear();
  appStateListeners.clear();
  for (const level of ['info', 'debug', 'error'] as const) vi.spyOn(Log, level).mockImplementation(() => {});
  setBoProxy(
    fake<BOProxy>({
      bo: {generateCpeId: () => 'cpe'},
      sso: {},
      notificationsManager: {
        start: () => steps.push('notifications.start'),
        stop: () => steps.push('notifications.stop'),
      },
      reportingManager: {
        handleLoginEvent: () => step('reporting.login'),
        handleLogoutEvent: () => steps.push('reporting.logout'),
      },
    }),
  );
});
afterEach(() => {
  vi.useRealTimers();
});

const settle = async () => {
  for (let turn = 0; turn < 30; turn++) await Promise.resolve();
};
const logIn = async (mw: Middleware) => {
  await mw.initialize();
  mw.bo.notify(BackOfficeEvent.loggedIn);
  await settle();
};
const takeSteps = () => steps.splice(0);

const toReady = [
  'system.initialize',
  'routePlaybackEvents',
  'bo.initialize',
  'locationService.initialize',
  'deviceInfo.applyConfiguration',
  'cms.initializeI18N',
  'inactivityMonitor.initialize',
  'payment.initialize before login',
  ...Array<string>(4).fill('register provider'),
];
const toInitialized = [
  'deviceManager.setId cpe',
  'liveEventStatusUpdater.initialize',
  'bo.setParameters',
  'unregister provider',
  'payment.initialize',
  'register provider',
  'subscriptions.initialize',
  'userAgreement.check',
  'customer.initialize',
  'cms.setCustomerStyling night',
  'customer.registerDevice',
  'subscriptions.checkSubscriptionStatus',
  'customer.initProfiles',
  'catalog.getAllChannels',
  'catalog.refreshCache EPG',
  'catalog.addCustomerEventListeners',
  'downloadManager.initialize',
  'reporting.login',
  'notifications.start',
  'eas.initialize',
  'popupNotifications.initialize',
  'pvr.initialize',
];

describe('the start-up', () => {
  it('leads from initialize through a login to initialized, and again after a logout', async () => {
    const mw = new Middleware(makeParts());
    expect(currentMw).toBe(mw);
    const onReinitialized = vi.fn();
    mw.modulesEmitter.on(MWModulesEmitterEvent.Reinitialized, onReinitialized);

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

      await mw.initialize();
      expect(takeSteps()).toEqual([]);

      const {bo, popupNotifications} = mw;
      bo.notify(BackOfficeEvent.logoutInProgress);
      expect(takeSteps()).toEqual(['notifications.stop', 'reporting.logout', 'players.stopBeforeLogout']);
      await mw.uninitialize();
      takeSteps();
      expect(mw).toMatchObject({isInitialized: false, isConfigurationInitialized: false});
      expect(mw.bo).not.toBe(bo);
      expect(mw.popupNotifications).toBe(popupNotifications);
      expect(onReinitialized).toHaveBeenCalledTimes(round);

      mw.notify(MWEvent.initialized);
      expect(onInitialized).toHaveBeenCalledOnce();
    }
  });

  it('leaves nothing of 50 rounds behind', async () => {
    setFlagsFromString('--expose_gc');
    const collectGarbage = runInNewContext('gc') as () => void;
    vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval']});
    const mw = new Middleware(makeParts());
    const made = modules.length;
    for (let round = 0; round < 50; round++) {
      await logIn(mw);
      expect(mw.isInitialized).toBe(true);
      networkConnectionManager.notify(NetworkConnectionEvent.NetworkConnected);
      mw.bo.notify(BackOfficeEvent.logoutInProgress);
      await mw.uninitialize();
    }
    expect(vi.getTimerCount()).toBe(0);
    expect(appStateListeners.size).toBe(0);
    steps = [];
    networkConnectionManager.notify(NetworkConnectionEvent.NetworkConnected);
    expect(steps).toEqual([]);

    vi.useRealTimers();
    await awaitImmediate();
    collectGarbage();
    expect(modules.length).toBeGreaterThan(made * 50);
    expect(modules.filter(module => module.deref()).length).toBeLessThanOrEqual(made);
  });

  it('lets the sign-on adapter in use at the logout name what outlives it', async () => {
    const mw = new Middleware(makeParts());
    const register = vi.spyOn(mw.bo, 'registerCrossLoginDataProvider');
    await mw.initialize();
    const kept = [{key: 'guest', value: 'true'}];
    boProxy.sso = fake<BOProxy['sso']>({getCrossLoginData: async () => kept});
    expect(await register.mock.calls[2]?.[0].getCrossLoginData()).toBe(kept);
  });

  it('does not reach initialized when a logout overtakes it', async () => {
    const channels = createVoidPromise();
    stepOutcomes['catalog.getAllChannels'] = () => channels.promise;
    const mw = new Middleware(makeParts());
    await logIn(mw);
    await mw.uninitialize();
    const onInitialized = vi.fn();
    mw.on(MWEvent.initialized, onInitialized);
    channels.resolve();
    await settle();
    expect(onInitialized).not.toHaveBeenCalled();
    expect(mw.isInitialized).toBe(false);
  });

  it('runs the login handler alone at a further login', async () => {
    const mw = new Middleware(makeParts());
    await logIn(mw);
    takeSteps();
    mw.bo.notify(BackOfficeEvent.loggedIn);
    await settle();
    expect(takeSteps()).toEqual(toInitialized.slice(0, toInitialized.indexOf('customer.initialize')));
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
    expect(onRegistration).toHaveBeenCalledOnce();
    expect(mw.isInitialized).toBe(false);
  });
});

describe('a step that fails', () => {
  const {UnknownError, BOInvalidCustomerID, NotImplemented} = ErrorType;
  const {initialized, initializationFailed, boInvalidCustomerID} = MWEvent;

  it.each([
    {failing: 'bo.setParameters', type: UnknownError, events: [initializationFailed]},
    {failing: 'payment.initialize', type: UnknownError, events: [initializationFailed]},
    {failing: 'userAgreement.check', type: UnknownError, events: [initializationFailed]},
    {failing: 'customer.initialize', type: UnknownError, events: [initializationFailed]},
    {failing: 'customer.initialize', type: BOInvalidCustomerID, events: [boInvalidCustomerID]},
    {failing: 'cms.setCustomerStyling night', type: UnknownError, events: [initialized]},
    {failing: 'customer.registerDevice', type: UnknownError, events: []},
    {failing: 'subscriptions.checkSubscriptionStatus', type: UnknownError, events: [initializationFailed]},
    {failing: 'customer.initProfiles', type: UnknownError, events: [initializationFailed]},
    {failing: 'catalog.getAllChannels', type: UnknownError, events: [initializationFailed]},
    {failing: 'catalog.refreshCache EPG', type: UnknownError, events: [initialized]},
    {failing: 'downloadManager.initialize', type: NotImplemented, events: [initialized]},
    {failing: 'reporting.login', type: UnknownError, events: [initialized]},
  ])('$failing ($type) leads to $events', async ({failing, type, events}) => {
    const failure = new Error(type);
    stepOutcomes[failing] = () => Promise.reject(failure);
    const mw = new Middleware(makeParts());
    const seen: unknown[] = [];
    for (const event of [initialized, initializationFailed, boInvalidCustomerID] as const) {
      mw.on(event, (error: unknown) => seen.push([event, error]));
    }
    await logIn(mw);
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
    await expect(new Middleware(makeParts()).initialize()).rejects.toBe(failure);
  });

  it('rejects on a device that is not supported, but not for missing translations', async () => {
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
    expect(castId).toBe('cpe');
    expect(mw).toMatchObject({isInitialized: true, options});
    expect(mw.customer.id).toBe('c1');
    expect(mw.configuration.uiLanguage).toBe('pt');
  });

  it('keeps its cast id, and starts without channels as a guest', async () => {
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
    networkConnectionManager.notify(NetworkConnectionEvent.NetworkConnected);
    await vi.advanceTimersByTimeAsync(1999);
    expect(takeSteps()).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    expect(takeSteps()).toEqual(['bo.relogin']);
  });

  it('renews it once per return after two logins on the same modules', async () => {
    const mw = await logInQuietly();
    mw.bo.notify(BackOfficeEvent.loggedIn);
    await settle();
    takeSteps();
    networkConnectionManager.notify(NetworkConnectionEvent.NetworkConnected);
    await vi.advanceTimersByTimeAsync(2000);
    expect(takeSteps()).toEqual(['bo.relogin']);
  });

  it.each([
    {delay: 0, renewedAfter: 0},
    {delay: 3, renewedAfter: 3000},
  ])('renews it $renewedAfter ms after the application became active', async ({delay, renewedAfter}) => {
    configuration = {environment: {NetworkConnectionStateChangeDelay: 0, ApplicationStateChangeDelay: delay}};
    const mw = await logInQuietly();
    const onHandled = vi.fn();
    mw.on(MWEvent.appStateActiveHandled, onHandled);

    setAppState('background');
    setAppState('active');
    if (delay) {
      await vi.advanceTimersByTimeAsync(renewedAfter - 1);
      setAppState('background');
      setAppState('active');
      expect(onHandled).not.toHaveBeenCalled();
    }
    await vi.advanceTimersByTimeAsync(renewedAfter);
    expect(onHandled.mock.calls).toEqual([[{renewed: true}]]);
    expect(takeSteps().filter(name => name === 'bo.relogin')).toHaveLength(1);
  });

  it('tells that a renewal failed', async () => {
    const mw = await logInQuietly();
    const onHandled = vi.fn();
    mw.on(MWEvent.appStateActiveHandled, onHandled);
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
    mw.bo.notify(BackOfficeEvent.playbackLocationForbidden);
    await settle();
    expect(takeSteps()).toEqual(refresh);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(takeSteps()).toEqual([]);
  });
});
