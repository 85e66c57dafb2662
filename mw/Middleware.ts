/*
 * Builds the middleware modules, publishes itself through `setMw` and runs the start-up against
 * them. The constructor makes the first set of modules; `initialize` shares one start-up promise
 * among its callers; `uninitialize` aborts the current controller, shuts the modules down in turn
 * and puts new ones in their place. The fields `startUp`, `tearDown` and `start` tie these
 * together: `initialize` waits for a running tear-down, so that it works on the new set. Services
 * made in the constructor alone, such as the cookies handler and the wakeup detector, outlive a
 * logout.
 */
import {inTime} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {CacheType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {initializeLiveChat} from '@/mw/developer/liveChat';
import type {BaseConfiguration} from '@/mw/configuration/ConfigurationTree';
import {
  setMw,
  type BuildProfile,
  type MW,
  type MWEvents,
  type MWModulesEvents,
  type MWOptions,
} from '@/mw/mw';
import {MWEvent, MWModulesEmitterEvent} from '@/mw/MWEvent';
import {initializeGoogleTagManager} from '@/mw/reporting/tagManager';
import {followRegistration} from '@/mw/startup/followRegistration';
import {initialize} from '@/mw/startup/initialize';
import {mark} from '@/mw/startup/marks';
import type {MiddlewareParts} from '@/mw/startup/MiddlewareParts';
import {SessionReactions} from '@/mw/startup/SessionReactions';
import {ZVFF} from '@/packages/brand/current';
import {fetchCode} from '@/platform/restart/fetchCode';

const TAG = 'MW';

/** Owns one set of middleware modules for each login; a logout tears it down and makes the next one. */
export class Middleware extends EventEmitter<MWEvents> implements MW {
  configuration: MW['configuration'];
  bo!: MW['bo'];
  customer!: MW['customer'];
  catalog!: MW['catalog'];
  pvr!: MW['pvr'];
  eas!: MW['eas'];
  players!: MW['players'];
  cms!: MW['cms'];
  system!: MW['system'];
  userAgreement!: MW['userAgreement'];
  downloadManager!: MW['downloadManager'];
  adService!: MW['adService'];
  payment!: MW['payment'];
  subscriptions!: MW['subscriptions'];
  inactivityMonitor: MW['inactivityMonitor'];

  readonly externalCookiesHandler: MW['externalCookiesHandler'];
  readonly popupNotifications: MW['popupNotifications'];
  readonly networkConnectionManager: MW['networkConnectionManager'];
  readonly wakeupDetector: MW['wakeupDetector'];
  readonly liveEventStatusUpdater: MW['liveEventStatusUpdater'];
  readonly modulesEmitter = new EventEmitter<MWModulesEvents>();

  options: MWOptions = {};
  /** What the present modules serve: once it is over, whatever still runs for them must stop. */
  start = new AbortController();
  readonly reactions = new SessionReactions(this);
  appStateSubscription: {remove: () => void} | undefined;
  /**
   * Already resolved, so whoever awaits it before `initializeBackOffice` has run goes on at once.
   * Later it holds a promise whose rejection is caught, so a failed location does not fail those
   * who wait.
   */
  locating = Promise.resolve();
  /**
   * Set by `notifyInitialized`, not by `initialize` itself, and cleared as soon as a tear-down
   * begins.
   */
  private initialized = false;
  private backOfficeConfigurationInitialized = false;
  private startUp: Promise<void> | undefined;
  private tearDown: Promise<void> | undefined;

  constructor(readonly parts: MiddlewareParts) {
    super();
    const {modules, services, surroundings} = parts;
    this.configuration = modules.configuration();
    // The modules may read what is already there while they are made.
    setMw(this);
    // The handler is kept across logouts while the configuration is replaced. It therefore gets a
    // function that looks up the domain of the present configuration.
    this.externalCookiesHandler = services.externalCookiesHandler(
      () => this.configuration.externalCookiesDomain,
    );
    // Comes after the cookies handler, which is passed to the `bo` and `customer` modules.
    this.createDomainModules();
    this.popupNotifications = services.popupNotifications();
    this.createServiceModules();
    this.liveEventStatusUpdater = surroundings.liveEventStatusUpdater;
    this.networkConnectionManager = services.networkConnectionManager({
      networkStateRefreshDelayInMS: this.configuration.networkConnectionRefreshDelayInMS,
    });
    surroundings.appState.initialize({
      beforeAppActive: () => this.networkConnectionManager.refreshNetworkState(),
    });
    this.inactivityMonitor = this.createInactivityMonitor();
    this.wakeupDetector = this.createWakeupDetector();
  }

  private createDomainModules(): void {
    const {modules} = this.parts;
    this.bo = modules.bo(this.externalCookiesHandler);
    this.customer = modules.customer(this.externalCookiesHandler);
    this.catalog = modules.catalog();
    this.pvr = modules.pvr();
    this.eas = modules.eas();
  }

  private createServiceModules(): void {
    const {modules} = this.parts;
    this.players = modules.players();
    this.cms = modules.cms();
    this.system = modules.system();
    this.userAgreement = modules.userAgreement();
    this.downloadManager = modules.downloadManager();
    // Each new set begins with ads disabled and an unauthenticated payment;
    // `initializePaymentModule` exchanges the payment later.
    this.adService = modules.disabledAdService();
    this.payment = modules.unauthenticatedPayment();
    this.subscriptions = this.createSubscriptionsModule();
  }

  /**
   * Hands over functions instead of values, because `configuration`, `payment` and `customer` are
   * reassigned during the life of this object and the subscriptions must see the current ones.
   */
  private createSubscriptionsModule(): MW['subscriptions'] {
    return this.parts.modules.subscriptions({
      configurationProvider: () => this.configuration,
      paymentModuleProvider: () => this.payment,
      isAnonymous: () => this.customer.isAnonymous,
    });
  }

  private createInactivityMonitor(): MW['inactivityMonitor'] {
    return this.parts.modules.inactivityMonitor();
  }

  private createWakeupDetector(): MW['wakeupDetector'] {
    return this.parts.services.wakeupDetector();
  }

  get isInitialized(): boolean {
    return this.initialized;
  }

  get isConfigurationInitialized(): boolean {
    return this.backOfficeConfigurationInitialized;
  }

  async initialize(start?: AbortController): Promise<void> {
    Log.info(TAG, 'initialize');
    if (this.initialized) {
      Log.info(TAG, 'mw already initialized');
      return;
    }
    // Waiting matters twice: the modules used below are then the fresh ones, and the tear-down can
    // no longer overwrite `start` with its own new controller.
    if (this.tearDown) await this.tearDown;
    // The caller may have given up during the wait above.
    if (start?.signal.aborted) throw new Error(ErrorType.OperationCanceled);
    // From here on a tear-down aborts the caller's own controller, and `initializeBackOffice`
    // passes it on to `bo`.
    if (start) this.start = start;
    // Once for each set of modules; only after a failure they are tried again.
    const startUp = (this.startUp ??= initialize(this));
    try {
      await startUp;
    } catch (error) {
      // A tear-down may have cleared the field meanwhile, and a later call may have stored its own
      // promise there. That one must stay.
      if (this.startUp === startUp) this.startUp = undefined;
      throw error;
    }
  }

  initializeRegistration(): void {
    followRegistration(this);
  }

  async initializeCastReceiver(
    options: MWOptions = {},
    profile: BuildProfile = ZVFF,
    baseConfiguration: BaseConfiguration,
  ): Promise<void> {
    const {initializeCastReceiver} = await fetchCode(() => import('@/mw/startup/castReceiver'));
    return initializeCastReceiver(this, options, profile, baseConfiguration);
  }

  baseInitialize(): Promise<void> {
    this.initializeRegistration();
    return this.initializeBackOffice();
  }

  async initializeBackOffice(profile: BuildProfile = ZVFF): Promise<void> {
    // Held in a local, since a tear-down during the await puts a new, unaborted controller into
    // `this.start`; checking the field afterwards would miss the abort.
    const {start} = this;
    await this.bo.initialize(profile, start);
    // Ends quietly, without an error. Going on would mark the configuration as initialized for
    // modules that have been replaced.
    if (start.signal.aborted) return;
    this.backOfficeConfigurationInitialized = true;
    initializeGoogleTagManager(this.configuration.googleTagManagerTagId);
    initializeLiveChat(this.configuration.liveChatLicense);
    const {locationService} = this.parts.surroundings;
    // Not awaited here, so a slow location holds up nothing in this method; who needs it awaits
    // `locating`.
    this.locating = inTime(
      'location',
      locationService.initialize(this.configuration.locationServiceURL),
    ).catch((error: unknown) => Log.warn(TAG, 'The start goes on without the location', error));
  }

  async initializePaymentModule(payment: MW['payment']): Promise<void> {
    // Held across the await, so that the new payment is registered with the same `bo` from which
    // the old one was removed, even if a tear-down replaces the field meanwhile.
    const {bo} = this;
    bo.unregisterCrossLoginDataProvider(this.payment);
    this.payment = payment;
    mark('payment initialize');
    await payment.initialize(this.configuration);
    mark('payment initialize end');
    // Registered only after `initialize` has resolved, so a payment module that is still starting
    // is not yet asked for its cross-login data.
    bo.registerCrossLoginDataProvider(payment);
  }

  notifyInitialized(): void {
    // Set before the event, so that a listener reading `isInitialized` finds it true.
    this.initialized = true;
    this.notify(MWEvent.initialized);
  }

  async refreshCatalogCacheAndValidatePlayingMedia(): Promise<void> {
    // Errors of both steps are logged and not passed on. If the refresh fails, the playing media
    // is not validated against a catalog that may be out of date.
    try {
      await this.catalog.refreshCache(
        CacheType.Channels,
        CacheType.EPG,
        CacheType.Content,
        CacheType.Products,
      );
    } catch (error) {
      Log.error(TAG, 'Refresh catalog cache failed', error);
      return;
    }
    try {
      await this.players.main.validatePlayingMedia();
    } catch (error) {
      Log.error(TAG, 'Error while validating playing media:', error);
    }
  }

  /** Runs when a logout begins, and again with the tear-down. */
  clearOnLogoutInProgress(): void {
    Log.info(TAG, 'clearOnLogoutInProgress');
    this.eas.uninitialize();
    this.popupNotifications.uninitialize();
    boProxy.notificationsManager?.stop();
    boProxy.reportingManager?.handleLogoutEvent();
    this.reactions.disarm();
  }

  /** Members are replaced one by one: read them again after `Reinitialized`. */
  uninitialize(): Promise<void> {
    // A second tear-down meanwhile would take the fresh modules from whoever waits for the first.
    this.tearDown ??= this.replaceModules().finally(() => {
      // Runs after success and failure alike, so the next logout starts a tear-down of its own.
      this.tearDown = undefined;
    });
    return this.tearDown;
  }

  private async replaceModules(): Promise<void> {
    Log.info(TAG, 'uninitialize');
    // These fields are reset before the first await. An `initialize` called right after
    // `uninitialize` thus neither returns early nor joins the old start-up.
    this.initialized = false;
    this.backOfficeConfigurationInitialized = false;
    this.startUp = undefined;
    // Comes before the modules are shut down, so that work bound to the signal learns of the end
    // first.
    this.start.abort();
    this.appStateSubscription?.remove();
    this.appStateSubscription = undefined;
    this.clearOnLogoutInProgress();
    this.liveEventStatusUpdater.uninitialize();
    this.catalog.uninitialize();
    this.customer.uninitialize();
    this.pvr.uninitialize();
    this.configuration.uninitialize();
    await this.players.uninitialize();
    this.cms.uninitialize();
    this.system.uninitialize();
    this.userAgreement.clear();
    // Not waited for: the new modules are made even while the downloads are still closing.
    void this.downloadManager.uninitialize();
    this.subscriptions.uninitialize();
    this.inactivityMonitor.uninitialize();
    this.parts.surroundings.locationService.uninitialize();
    // Acts on this emitter alone. `modulesEmitter` is a separate one, so its listeners still get
    // `Reinitialized` below.
    this.clear();
    await this.bo.uninitialize();

    this.createDomainModules();
    this.configuration = this.parts.modules.configuration();
    this.createServiceModules();
    this.inactivityMonitor = this.createInactivityMonitor();
    // Renewed before the event, so that a start made by a listener finds a signal that is not
    // aborted.
    this.start = new AbortController();
    this.modulesEmitter.notify(MWModulesEmitterEvent.Reinitialized);
  }
}
