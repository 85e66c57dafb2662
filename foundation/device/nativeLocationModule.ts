/*
 * Keeps the last known position of the device and decides whether it may be reported. `initialize`
 * configures the host, listens for permission and network changes, and passes the current
 * connection type to `setConnectionType`, which starts tracking away from Wi-Fi and stops it on
 * Wi-Fi. Since starting waits for the user, two counters are compared after the waits to discover
 * that the run or the tracking was ended meanwhile. `uninitialize` releases all three
 * subscriptions.
 */
import {Log} from '@/foundation/core/log';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {i18n} from '@/i18n';
import {mw} from '@/mw/mw';
import {locationHost, LocationPermission, type GeoPosition, type LocationHost} from '@/platform/location';
import {NetInfoConnectionType, type NetworkInfo} from '@/platform/network';
import {networkInfo} from './networkInfo';

const TAG = 'NativeLocation.native';

const authorized = new Set([
  LocationPermission.AuthorizedAlways,
  LocationPermission.AuthorizedWhenInUse,
  LocationPermission.AuthorizedFine,
  LocationPermission.AuthorizedCoarse,
]);

type End = () => void;

/** Follows the device's position while it is away from Wi-Fi, for as long as the user allows it. */
export class NativeLocationModule {
  private location: GeoPosition | null = null;
  private locationSubscription: End | null = null;
  private permissionSubscription: End | null = null;
  private connectionSubscription: End | null = null;
  private permissionGranted = false;
  /**
   * Only Wifi blocks reporting; None and undefined both count as being away from it.
   */
  private connectionType: NetInfoConnectionType | undefined = NetInfoConnectionType.None;
  /** The user may take long over a question: each counts what ended meanwhile. */
  private sessions = 0;
  private stops = 0;

  public constructor(
    private readonly host: LocationHost = locationHost,
    private readonly network: NetworkInfo = networkInfo,
    private readonly device = {isBigScreen, isMobile},
  ) {}

  public async initialize(): Promise<void> {
    const {configuration} = mw;
    if (!configuration.locationReportingEnabled) {
      const reason = 'Location reporting is disabled';
      Log.info(TAG, reason);
      return Promise.reject(reason);
    }
    if (this.device.isBigScreen) return;
    Log.debug(TAG, 'Configuring GPS localization');
    this.host.configure({
      distanceFilter: configuration.locationDistanceFilter,
      interval: configuration.locationCheckingInterval * 1000,
    });
    // Must come before `sessions` is copied: it raises the counter, so an earlier start that is
    // still waiting finds itself outdated.
    this.endSubscriptions();
    const session = this.sessions;
    this.permissionSubscription = this.host.subscribeToPermissionUpdates(permission => {
      this.permissionGranted = authorized.has(permission);
      if (this.permissionGranted) this.subscribe();
    });
    const {type: initialType} = await this.network.fetch();
    if (session !== this.sessions) return;
    await this.setConnectionType(initialType);
    // The promise can be dropped here because `setConnectionType` catches a refusal itself.
    const unsubscribe = await this.network.addEventListener(({type}) => void this.setConnectionType(type));
    // The listener was added during the wait, when `endSubscriptions` had no handle to it yet, so
    // an outdated start has to remove it itself.
    if (session !== this.sessions) {
      unsubscribe();
      return;
    }
    this.connectionSubscription = unsubscribe;
    if (this.isReportingAllowed()) {
      const location = await this.host.getLatestLocation();
      Log.debug(TAG, 'Initial location:', location);
      this.location = location;
    }
  }

  public uninitialize(): void {
    this.endSubscriptions();
    this.stopLocationTracking();
  }

  public async isPermissionGranted(): Promise<boolean> {
    return this.device.isMobile && mw.configuration.locationReportingEnabled && this.host.checkPermission();
  }

  public async startLocationTracking(): Promise<void> {
    Log.info(TAG, 'Starting location tracking');
    // Copied before the question. If it was 3 and Wi-Fi came back meanwhile, `stops` is now 4 and
    // the late consent starts no tracking.
    const {stops} = this;
    const granted = await this.host.requestPermission({
      title: i18n.t('location.title'),
      message: i18n.t('location.message'),
      buttonPositive: i18n.t('common.ok'),
      buttonNegative: i18n.t('common.cancel'),
    });
    if (!granted) throw new globalThis.Error('Permission denied');
    this.permissionGranted = true;
    if (stops === this.stops) this.subscribe();
  }

  public stopLocationTracking(): void {
    Log.info(TAG, 'Location tracking is stopped');
    this.stops++;
    this.locationSubscription?.();
    this.locationSubscription = null;
  }

  public getLastLocation(): GeoPosition | null {
    // Null while no position is known, otherwise a new object with the two coordinates alone.
    return this.location && {longitude: this.location.longitude, latitude: this.location.latitude};
  }

  public isReportingAllowed(): boolean {
    return (
      this.permissionGranted &&
      mw.configuration.locationReportingEnabled &&
      this.connectionType !== NetInfoConnectionType.Wifi
    );
  }

  public subscribe(): void {
    // Repeated calls keep the existing subscription, so permission updates and restarts cannot add
    // a second one.
    this.locationSubscription ??= this.host.subscribeToLocationUpdates(([first]) => {
      if (first) this.location = first;
    });
  }

  public async setConnectionType(type: NetInfoConnectionType | undefined): Promise<void> {
    // Stored before the question is asked, so `isReportingAllowed` follows the new connection at
    // once.
    this.connectionType = type;
    if (type === NetInfoConnectionType.Wifi) {
      this.stopLocationTracking();
      return;
    }
    // A refusal ends here, which lets `initialize` go on and listen for later network changes.
    try {
      await this.startLocationTracking();
    } catch (error) {
      Log.info(TAG, 'Unable to start location tracking', error);
    }
  }

  private endSubscriptions(): void {
    this.sessions++;
    this.connectionSubscription?.();
    this.connectionSubscription = null;
    this.permissionSubscription?.();
    this.permissionSubscription = null;
  }
}

export const nativeLocationModule = new NativeLocationModule();
