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
  private onNetworkConnectionStateChanged: Debounced<[], LoginRenewal> | undefined;
  private renewLoginSessionOnAppActivation: ((() => Promise<void>) & {abort?: () => void}) | undefined;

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
      this.onNetworkConnectionStateChanged = debounce(
        this.renewLoginSession,
        NetworkConnectionStateChangeDelay * 1000,
      );
      networkConnectionManager.on(
        NetworkConnectionEvent.NetworkConnected,
        this.onNetworkConnectionStateChanged,
      );
      this.renewLoginSessionOnAppActivation = ApplicationStateChangeDelay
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
      void this.renewLoginSessionOnAppActivation?.();
    } else {
      boProxy.notificationsManager?.stop();
      this.renewLoginSessionOnAppActivation?.abort?.();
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
    if (!this.onNetworkConnectionStateChanged) return;
    this.onNetworkConnectionStateChanged.abort();
    this.mw.networkConnectionManager.off(
      NetworkConnectionEvent.NetworkConnected,
      this.onNetworkConnectionStateChanged,
    );
    this.onNetworkConnectionStateChanged = undefined;
  }

  private stopRenewingOnActivation(): void {
    this.renewLoginSessionOnAppActivation?.abort?.();
    this.renewLoginSessionOnAppActivation = undefined;
  }
}
