import {delay} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {
  NetInfoConnectionType,
  NetworkConnectionEvent,
  networkInfo,
  type NetworkInfo,
  type NetworkState,
} from '@/foundation/device';
import {EventEmitter} from '@/foundation/events';

const TAG = 'NetworkConnectionEventNotifier';

interface NetworkConnectionEvents {
  /** Whether the device is now on Wi-Fi. */
  [NetworkConnectionEvent.WifiStateChanged]: boolean;
  [NetworkConnectionEvent.NetworkConnected]: void;
  [NetworkConnectionEvent.NetworkDisconnected]: void;
}

const {Wifi, None} = NetInfoConnectionType;

const isOnline = ({isConnected, isInternetReachable}: NetworkState) => isConnected && isInternetReachable;

export class NetworkConnectionEventNotifier extends EventEmitter<NetworkConnectionEvents> {
  private state: NetworkState = {isConnected: false, isInternetReachable: false, type: None};
  private removeListener: (() => void) | undefined;
  /** Steps that listen anew run one after another, so that no listener is lost. */
  private following: Promise<void>;
  private readonly networkStateRefreshDelayInMS: number;

  constructor(
    {networkStateRefreshDelayInMS}: {networkStateRefreshDelayInMS: number},
    private readonly network: NetworkInfo = networkInfo,
  ) {
    super();
    this.networkStateRefreshDelayInMS = networkStateRefreshDelayInMS;
    this.following = this.follow(() => this.network.fetch());
  }

  get networkConnected(): boolean {
    return isOnline(this.state);
  }

  async refreshNetworkState(): Promise<void> {
    if (this.networkStateRefreshDelayInMS > 0) {
      Log.info(TAG, 'refreshNetworkState: refresh delayed by', this.networkStateRefreshDelayInMS);
      await delay(this.networkStateRefreshDelayInMS);
    }
    Log.info(TAG, 'refreshNetworkState: refreshing network connection state');
    this.following = this.following.then(() => this.follow(() => this.network.refresh()));
    await this.following;
  }

  private async follow(readState: () => Promise<NetworkState>): Promise<void> {
    try {
      const state = await readState();
      this.removeListener?.();
      this.removeListener = undefined;
      this.update(state);
    } catch (error) {
      Log.error(TAG, 'Reading the network connection state failed', error);
    }
    try {
      this.removeListener ??= await this.network.addEventListener(this.update);
    } catch (error) {
      Log.error(TAG, 'Following the network connection state failed', error);
    }
  }

  private readonly update = (state: NetworkState): void => {
    Log.debug(TAG, 'connection state changed', state);
    const typeChanged = state.type !== this.state.type;
    if (typeChanged && (state.type === Wifi || this.state.type === Wifi)) {
      this.send(NetworkConnectionEvent.WifiStateChanged, state.isConnected && state.type === Wifi);
    }
    if (isOnline(state) && (!this.networkConnected || typeChanged)) {
      this.send(NetworkConnectionEvent.NetworkConnected);
    }
    if (this.networkConnected && !isOnline(state)) this.send(NetworkConnectionEvent.NetworkDisconnected);
    this.state = state;
  };

  private send(event: NetworkConnectionEvent, payload?: boolean): void {
    Log.debug(TAG, `event: NetworkConnectionEvent.${event}`);
    this.notify(event, payload);
  }
}
