import {debounce, type Debounced} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {NetworkConnectionEvent} from '@/foundation/device';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {MW} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import type {LoginRenewal} from '@/mw/sso/SSOAdapter';

const TAG = 'MW';
const wifiQuietPeriod = 30_000;

/** What a logged-in session does when the application, the network or the allowed location changes. */
export class SessionReactions {
  private renewOnNetworkConnected: Debounced<[], LoginRenewal> | undefined;
  private renewOnActivation: ((() => Promise<void>) & {abort?: () => void}) | undefined;

  constructor(private readonly mw: MW) {}

  /** At each login; a further login of the same session replaces what the one before had armed. */
  arm(): void {
    const {configuration, networkConnectionManager, bo} = this.mw;
    const {NetworkConnectionStateChangeDelay, ApplicationStateChangeDelay} = configuration.environment;
    if (configuration.isRefreshingOnNetworkChangeEnabled) {
      networkConnectionManager.on(NetworkConnectionEvent.WifiStateChanged, this.onWifiStateChanged);
    }
    this.stopRenewingOnNetworkConnected();
    this.stopRenewingOnActivation();
    if (configuration.isLoginSessionRenewEnabled) {
      this.renewOnNetworkConnected = debounce(
        this.renewLoginSession,
        NetworkConnectionStateChangeDelay * 1000,
      );
      networkConnectionManager.on(NetworkConnectionEvent.NetworkConnected, this.renewOnNetworkConnected);
      this.renewOnActivation = ApplicationStateChangeDelay
        ? debounce(this.renewAfterActivation, ApplicationStateChangeDelay * 1000)
        : this.renewAfterActivation;
    }
    bo.on(BackOfficeEvent.playbackLocationForbidden, this.onPlaybackLocationForbidden);
  }

  disarm(): void {
    this.mw.bo.off(BackOfficeEvent.playbackLocationForbidden, this.onPlaybackLocationForbidden);
    this.stopRenewingOnNetworkConnected();
    this.mw.networkConnectionManager.clear();
    this.stopRenewingOnActivation();
  }

  readonly onAppStateChanged = (state: string): void => {
    Log.info(TAG, 'onAppStateChanged', state);
    if (state === 'active') {
      boProxy.notificationsManager?.start();
      void this.renewOnActivation?.();
    } else {
      boProxy.notificationsManager?.stop();
      this.renewOnActivation?.abort?.();
    }
  };

  private readonly onWifiStateChanged = debounce((isConnected: boolean) => {
    Log.info(TAG, 'onWifiStateChanged', isConnected);
    return this.mw.refreshCatalogCacheAndValidatePlayingMedia();
  }, wifiQuietPeriod);

  private readonly onPlaybackLocationForbidden = (): void => {
    this.onWifiStateChanged.abort();
    void this.mw.refreshCatalogCacheAndValidatePlayingMedia();
  };

  private readonly renewLoginSession = async (): Promise<LoginRenewal> => {
    Log.info(TAG, 'renewLoginSession');
    try {
      return await this.mw.bo.relogin();
    } catch (error) {
      Log.error(TAG, 'Renew login session failed', error);
      return {renewed: false};
    }
  };

  private readonly renewAfterActivation = async (): Promise<void> => {
    this.mw.notify(MWEvent.appStateActiveHandled, await this.renewLoginSession());
  };

  private stopRenewingOnNetworkConnected(): void {
    if (!this.renewOnNetworkConnected) return;
    this.renewOnNetworkConnected.abort();
    this.mw.networkConnectionManager.off(
      NetworkConnectionEvent.NetworkConnected,
      this.renewOnNetworkConnected,
    );
    this.renewOnNetworkConnected = undefined;
  }

  private stopRenewingOnActivation(): void {
    this.renewOnActivation?.abort?.();
    this.renewOnActivation = undefined;
  }
}
