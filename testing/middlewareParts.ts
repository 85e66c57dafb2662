import {vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import type {DeviceManager} from '@/foundation/device';
import {CacheType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {UserAgreementEvent} from '@/mw/agreement/UserAgreement';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {Configuration} from '@/mw/configuration/Configuration';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {Middleware} from '@/mw/Middleware';
import type {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import type {PopupNotification} from '@/mw/popups/PopupNotification';
import type {WakeupDetector} from '@/mw/reporting/WakeupDetector';
import type {MiddlewareParts} from '@/mw/startup/MiddlewareParts';
import {SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';
import {fake} from './fake';

// For tests: a middleware of stand-ins that write down what they are asked to do.

type Members<T> = Parameters<typeof fake<T>>[0];

/** What the modules were asked to do, in order. */
export let steps: string[];
/** All that were made. */
export let modules: WeakRef<object>[];
/** Steps that wait for the test, or fail, in place of what they do otherwise. */
export let stepOutcomes: Record<string, () => Promise<unknown>>;
/**
 * Spread last over the default settings, so a value here wins. It is read when the configuration
 * is made, so set it before that.
 */
export let configuration: Record<string, unknown>;

/**
 * Records the name before waiting, so `steps` shows the order in which calls began, not ended. An
 * outcome is found by the full text, arguments included, and its result is dropped; if it rejects,
 * the step rejects too.
 */
const step = async (name: string): Promise<void> => {
  steps.push(name);
  await stepOutcomes[name]?.();
};

/** An emitter as the facade's modules are: a tear-down drops its listeners. */
const module = <T extends object>(members: (emitter: EventEmitter) => object): T => {
  // The members are put onto the emitter itself and also receive it, so that they can notify their
  // own listeners. They are assigned after `uninitialize` and could therefore replace it.
  const emitter = new EventEmitter();
  const stop = () => emitter.clear();
  const made = fake<T>(Object.assign(emitter, {uninitialize: stop}, members(emitter)) as Members<T>);
  // Held weakly, so that this list does not itself keep a discarded module alive.
  modules.push(new WeakRef(made));
  return made;
};

export const networkConnectionManager = new EventEmitter();
/**
 * A set, so a listener added twice is called once, and a single removal drops it.
 */
export const appStateListeners = new Set<(state: string) => void>();
export const setAppState = (state: string) => appStateListeners.forEach(listener => listener(state));

/**
 * Mostly hands out factories: nothing is created or recorded until the middleware calls them, and
 * a second call to a module's factory makes another module.
 */
export const makeParts = (): MiddlewareParts =>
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
          // Pushes directly instead of going through `step`, as other entries here do too: such a
          // call is recorded but cannot be delayed or made to fail through `stepOutcomes`.
          overrideBaseConfig: () => steps.push('configuration.overrideBaseConfig'),
          ...configuration,
        }),
      bo: () =>
        module(bo => ({
          // Both events go out after the step has finished, the profile first. If the outcome of
          // `bo.initialize` rejects, neither is sent; while it is pending, both wait.
          initialize: async () => {
            await step('bo.initialize');
            bo.notify(BackOfficeEvent.zvffProfileSet);
            bo.notify(BackOfficeEvent.backOfficeConfigInitialized);
          },
          registerCrossLoginDataProvider: () => steps.push('register provider'),
          unregisterCrossLoginDataProvider: () => steps.push('unregister provider'),
          // Runs the given call at once rather than at a logout, and does not wait for it.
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
          // Both ids become part of the name: for 5 and 7 an outcome must be stored under
          // `customer.baseInitalize 5 7`.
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
          // Resolves to undefined, not to a list of channels.
          getAllChannels: () => step('catalog.getAllChannels'),
          // Turns the enum's numbers back into their names, which gives texts such as
          // `catalog.refreshCache EPG`.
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
          // The confirmation follows only when the check succeeds, so a rejecting outcome stands
          // for an agreement that was not confirmed.
          checkUidUsageAgreement: async () => {
            await step('userAgreement.check');
            agreement.notify(UserAgreementEvent.uidUsageAgreementConfirmed);
          },
        })),
      downloadManager: () => module(() => ({initialize: () => step('downloadManager.initialize')})),
      subscriptions: () =>
        module(subscriptions => ({
          initialize: () => step('subscriptions.initialize'),
          askAhead: () => steps.push('subscriptions.askAhead'),
          checkSubscriptionStatus: async () => {
            await step('subscriptions.checkSubscriptionStatus');
            subscriptions.notify(SubscriptionEvent.SubscriptionStatusValid);
          },
        })),
      inactivityMonitor: () => module(() => ({initialize: () => steps.push('inactivityMonitor.initialize')})),
      // Has no members of its own, yet still gets an emitter and `uninitialize` and is listed in
      // `modules`.
      disabledAdService: () => module(() => ({})),
      // Its step has another text than that of `payment` below, so the lists can tell the two
      // initializations apart.
      unauthenticatedPayment: () =>
        module(() => ({initialize: () => step('payment.initialize before login')})),
      // The one module here whose factory returns a promise.
      payment: async () => module(() => ({initialize: () => step('payment.initialize')})),
    },
    services: {
      externalCookiesHandler: () => fake<ExternalCookiesHandler>({}),
      popupNotifications: () =>
        fake<PopupNotification>({
          initialize: () => step('popupNotifications.initialize'),
          uninitialize: () => {},
        }),
      // Passes on the shared emitter instead of a new one, which is why the set-up has to clear
      // its listeners.
      networkConnectionManager: () => fake(networkConnectionManager as Members<never>),
      wakeupDetector: () => fake<WakeupDetector>({}),
    },
    surroundings: {
      appState: {
        initialize: () => {},
        // Ignores which event is asked for: every listener is told of each state given to
        // `setAppState`.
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

/**
 * To be called before each test. It replaces the arrays and objects, so a reference taken earlier
 * no longer sees new steps, and it empties the two shared listener holders, which stay the same
 * objects.
 */
export const setUpMiddleware = (): void => {
  steps = [];
  modules = [];
  stepOutcomes = {};
  configuration = {};
  networkConnectionManager.clear();
  appStateListeners.clear();
  // Keeps the log quiet at these three levels; the spies stay in place until they are restored.
  for (const level of ['info', 'debug', 'error'] as const) vi.spyOn(Log, level).mockImplementation(() => {});
  // The proxy is set globally, not handed over with the parts. Its `cpe` is the id that shows up
  // in `deviceManager.setId cpe`.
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
};

/**
 * Lets up to 60 links of a promise chain run. It passes microtasks only, so work behind a timer is
 * not waited for, and a longer chain would be left unfinished.
 */
export const settle = async () => {
  for (let turn = 0; turn < 60; turn++) await Promise.resolve();
};
/**
 * The notification returns before the login it sets off is done, hence the settling. With a step
 * held back by `stepOutcomes`, this returns while the login is still halfway.
 */
export const logIn = async (mw: Middleware) => {
  await mw.initialize();
  mw.bo.notify(BackOfficeEvent.loggedIn);
  await settle();
};
/**
 * Empties the array in place, so each call gives only the steps since the one before, for instance
 * `toReady` after the start and then `toInitialized` after the login.
 */
export const takeSteps = () => steps.splice(0);

/** What `initialize` does. */
export const toReady = [
  'system.initialize',
  'routePlaybackEvents',
  'bo.initialize',
  'locationService.initialize',
  'deviceInfo.applyConfiguration',
  'cms.initializeI18N',
  'inactivityMonitor.initialize',
  'payment.initialize before login',
  ...Array<string>(3).fill('register provider'),
];
/** What a login does from there. */
export const toInitialized = [
  'deviceManager.setId cpe',
  'liveEventStatusUpdater.initialize',
  'bo.setParameters',
  'subscriptions.askAhead',
  'userAgreement.check',
  'unregister provider',
  'payment.initialize',
  'customer.initialize',
  'register provider',
  'subscriptions.initialize',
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
