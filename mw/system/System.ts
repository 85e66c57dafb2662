/*
 * Gives the application one object for the device's own services and passes the host's events on
 * as typed ones. initialize() subscribes to the host, on a launcher only after a wait, and then
 * loads the usage of applications; uninitialize() ends those subscriptions. Notifications are
 * served from a cache that is filled by the first read or by the host's change event. Operations
 * that belong to a launcher check the configuration first and fail with NotSupported elsewhere.
 * Plain requests go straight to the device.
 */
import {NativeNotificationEvent} from '@/foundation/domain/NativeNotificationEvent';
import {delay} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {
  NativeSystemModule,
  type KeyboardSize,
  type NativeApplication,
  type NativeNotification,
  type SystemSearchRequest,
} from '@/foundation/device';
import {UIEvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {nativeActionEmitter} from '@/foundation/nativeActions';
import {isATV} from '@/foundation/platform';
import {navigationRouteMap, type AppRoutes} from '@/foundation/ui/routes';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {deviceEvents} from '@/platform/deviceEvents';
import {ApplicationsUsage} from './ApplicationsUsage';
import {loadSeenNotifications, newStylingNotificationId, saveSeenNotifications} from './seenNotifications';
import {shareLogs} from './shareLogs';
import {SystemSearch} from './SystemSearch';

export {newStylingNotificationId} from './seenNotifications';

const TAG = 'System';
const launcherStartDelay = 10_000;

export {NativeNotificationEvent};

interface SystemEvents {
  [NativeNotificationEvent.nativeNotificationsListChanged]: NativeNotification[];
  [NativeNotificationEvent.lowMemoryStateDetected]: void;
  [NativeNotificationEvent.virtualKeyboardHidden]: void;
  [NativeNotificationEvent.virtualKeyboardShown]: KeyboardSize;
}

export enum FirstBootAction {
  None = 'none',
  DelayedStartup = 'delayedStartup',
}

/** The application's way to the device's own services. */
export class System extends EventEmitter<SystemEvents> {
  /**
   * Null means not fetched yet. An empty array is a full answer and is not fetched again.
   */
  private cachedNotifications: NativeNotification[] | null = null;
  /**
   * Keyed by the host's event name, so each event has at most one handler here.
   */
  private readonly subscriptions = new Map<string, {remove(): void}>();
  private readonly applications = new ApplicationsUsage();
  /**
   * Set by uninitialize() and not reset, so an instance that was shut down does not subscribe to
   * the host again.
   */
  private disposed = false;

  constructor(private readonly device = NativeSystemModule) {
    super();
  }

  addSubscription<Payload>(event: string, handler: (payload: Payload) => void): void {
    // The old listener goes before the new one comes: a second call for the same event replaces
    // the handler instead of running both.
    this.subscriptions.get(event)?.remove();
    this.subscriptions.set(event, deviceEvents.addListener(event, handler));
  }

  /** As the device's launcher the application waits until the device is up. */
  async initialize(): Promise<void> {
    const {isLauncher} = mw.configuration;
    if (isLauncher) {
      Log.info(TAG, 'initialize: wait for device to be ready');
      await this.waitForPlatform();
      Log.info(TAG, 'initialize: should be ready');
    }
    // uninitialize() may have run during the wait. Subscribing after it would leave listeners
    // behind that its clean-up has already missed.
    if (!this.disposed) this.listenToHost(isLauncher);
    await this.applications.load();
  }

  uninitialize(): void {
    this.disposed = true;
    for (const subscription of this.subscriptions.values()) subscription.remove();
    this.subscriptions.clear();
    this.clear();
  }

  async openLink(url: string): Promise<void> {
    // Reported before the attempt, so a link that then fails to open is reported too.
    this.reportOpening(url);
    await this.device.openNativeApplicationLink(url);
  }

  canOpenLink(url: string): Promise<boolean> {
    return this.device.canOpenNativeApplicationLink(url);
  }

  openAppStore(searchText?: string): Promise<void> {
    return this.device.openNativeStoreLink(searchText);
  }

  /** The most recently used first. */
  async getNativeApplications(): Promise<NativeApplication[]> {
    // No answer from the host counts as no applications, so the sort gets an array either way.
    return this.applications.sort((await this.device.getNativeApplications()) ?? []);
  }

  async getStartRouteName(): Promise<AppRoutes | undefined> {
    const id = await this.device.getStartScreenId();
    // No start screen and an id without a route both end as undefined; the caller has to be ready
    // for that.
    return id === null ? undefined : navigationRouteMap.get(id);
  }

  async openNativeApplication(packageName: string): Promise<void> {
    // Recorded before the start is attempted, so an application that then fails to open still
    // counts as used.
    this.applications.record(packageName);
    this.reportOpening(packageName);
    await this.device.openNativeApplication(packageName);
  }

  async openSystemSettings(): Promise<void> {
    // Inside an async method the throw becomes a rejected promise, and the device is not called.
    this.requireLauncher('openSystemSettings');
    await this.device.openSystemSettings();
  }

  startSearchAssistant(): Promise<void> {
    return this.device.startSearchAssistant();
  }

  getOsSdkTitles(query: unknown): ReturnType<typeof NativeSystemModule.getOsSdkTitles> {
    return this.device.getOsSdkTitles(query);
  }

  openExternalLink(link: string): Promise<void> {
    return this.device.openExternalLink(link);
  }

  /** Null when the host answered nothing. */
  async getNativeNotifications(): Promise<NativeNotification[] | null> {
    this.requireLauncher('getNativeNotifications');
    if (!this.cachedNotifications) {
      const notifications = await this.device.getNativeNotifications();
      // Only the values of the host's object are kept. A missing answer is not cached, so the next
      // call asks the device again.
      if (notifications) this.cachedNotifications = Object.values(notifications);
    }
    return this.cachedNotifications;
  }

  async dismissNativeNotification(id: string): Promise<void> {
    this.requireLauncher('dismissNativeNotification');
    // The cache is not touched here; it changes when the host sends its new list.
    await this.device.dismissNativeNotification(id);
  }

  async invokeNativeNotificationsAction(id: string): Promise<void> {
    this.requireLauncher('invokeNativeNotificationsAction');
    await this.device.invokeNativeNotificationsAction(id);
  }

  /** The ids of the notifications that the user has seen. */
  loadStorageNotifications(): Promise<string[]> {
    return loadSeenNotifications();
  }

  saveStorageNotifications(ids: string[]): Promise<void> {
    return saveSeenNotifications(ids);
  }

  async resetNewStylingNotificationState(): Promise<void> {
    try {
      const seen = await this.loadStorageNotifications();
      // Once its id is off the list, the notification about the new look counts as unseen again.
      // The other ids stay.
      await this.saveStorageNotifications(seen.filter(id => id !== newStylingNotificationId));
    } catch (error) {
      Log.error(TAG, 'reset newStyling state failed', error);
    }
  }

  /** Forgets at the same time what is no longer there. */
  async markNotificationsAsSeen(notifications: readonly Pick<NativeNotification, 'id'>[]): Promise<void> {
    // Only a launcher has the device's notifications; the one about a new look is everywhere.
    const current = mw.configuration.isLauncher ? ((await this.getNativeNotifications()) ?? []) : [];
    // The id of the new look counts as present in any case, so it survives the clean-up below even
    // where current is empty.
    const present = new Set([newStylingNotificationId, ...current.map(({id}) => id)]);
    const stored = await this.loadStorageNotifications();
    const added = notifications.map(({id}) => id).filter(id => !stored.includes(id));
    // With b, c and the new look present, a and b stored, and c passed in twice, added is [c, c].
    // Stored loses a, the set drops the second c, and [b, c] is saved. Ids that were kept stay
    // ahead of the added ones.
    await this.saveStorageNotifications([...stored.filter(id => present.has(id)), ...new Set(added)]);
  }

  waitForPlatform(): Promise<void> {
    // A fixed wait: the device is not asked whether it is ready.
    return delay(launcherStartDelay);
  }

  shareLogs(title: string): Promise<string> {
    return shareLogs(title);
  }

  async closeApp(): Promise<void> {
    if (mw.configuration.isLauncher) {
      // The reverse of requireLauncher(): this call is refused on a launcher and allowed
      // elsewhere.
      throw new Error(ErrorType.NotSupported, 'System: closeApp() can not be called in launcher mode');
    }
    await this.device.closeApp();
  }

  isKeyboardFocused(): boolean {
    return this.device.isKeyboardFocused();
  }

  onKeyboardStateChanged(shown: boolean, size?: KeyboardSize): void {
    // The size is passed on as it came and can be undefined even for a shown keyboard.
    if (shown) this.notify(NativeNotificationEvent.virtualKeyboardShown, size);
    else this.notify(NativeNotificationEvent.virtualKeyboardHidden);
  }

  setInputFocused(focused: boolean): void {
    this.device.setInputFocused(focused);
  }

  isInputFocused(): boolean {
    return this.device.isInputFocused();
  }

  /** Never rejects. */
  async checkFirstBoot(): Promise<FirstBootAction> {
    const {isLauncher, firstBootAction} = mw.configuration;
    // Without a configured action the device is not asked at all, even on a launcher.
    if (!isLauncher || !firstBootAction) return FirstBootAction.None;
    try {
      // The configured value only switches the check on; the action returned for a first boot is
      // DelayedStartup whatever that value is.
      return (await this.device.checkFirstBoot()) ? FirstBootAction.DelayedStartup : FirstBootAction.None;
    } catch (error) {
      // Error is the imported class, which carries a type, and not the global one. A device that
      // does not support the check causes a warning, other failures an error, and both end as
      // None.
      const isMissing = error instanceof Error && error.type === ErrorType.NotSupported;
      Log[isMissing ? 'warn' : 'error'](TAG, 'checkFirstBoot: ', error);
      return FirstBootAction.None;
    }
  }

  setNativeActionsBlocked(blocked: boolean): void {
    Log.debug(TAG, 'setNativeActionsBlocked', blocked);
    nativeActionEmitter.setNativeActionsBlocked(blocked);
  }

  async setScreenReaderState(enabled: boolean): Promise<void> {
    Log.debug(TAG, 'setScreenReaderState', enabled);
    this.requireLauncher('setScreenReaderState');
    await this.device.setScreenReaderState(enabled);
  }

  /**
   * Low memory is listened to everywhere, the list of notifications only on a launcher, and the
   * system's search only where isATV holds.
   */
  private listenToHost(isLauncher: boolean): void {
    if (isLauncher) {
      this.addSubscription(
        'nativeNotificationsListChanged',
        (notifications: Record<string, NativeNotification>) => {
          // The cache is replaced before the event goes out, so a listener that calls
          // getNativeNotifications() already gets the new list. The cached array itself is handed
          // to notify(), so listeners must not change it.
          this.cachedNotifications = Object.values(notifications);
          this.notify(NativeNotificationEvent.nativeNotificationsListChanged, this.cachedNotifications);
        },
      );
    }
    this.addSubscription('lowMemoryStateDetected', () =>
      this.notify(NativeNotificationEvent.lowMemoryStateDetected),
    );
    // Nobody waits for the promise of this handler; SystemSearch() catches the failures of the
    // search and of the sending itself.
    if (isATV) {
      this.addSubscription('search', (request: SystemSearchRequest | undefined) => SystemSearch(request));
    }
  }

  private requireLauncher(operation: string): void {
    if (mw.configuration.isLauncher) return;
    throw new Error(ErrorType.NotSupported, `System: ${operation}() can not be called in non launcher mode`);
  }

  private reportOpening(target: string): void {
    // Without a reporting manager nothing is reported, and the opening goes on.
    boProxy.reportingManager?.handleUIEvent(UIEvent.ExternalAppOpenTry, target);
  }
}
