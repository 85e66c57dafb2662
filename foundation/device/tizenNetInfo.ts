/*
 * Offers the television's web API as a `NetworkInfo`. Both reading and listening first go through
 * `prepare`, which checks the platform, waits for the initialization and then looks up the API.
 * Failures are logged and not thrown: reading falls back to a connected default, and listening
 * returns a function that does nothing.
 */
import {Log} from '@/foundation/core/log';
import {isTizen} from '@/foundation/platform';
import {NetInfoConnectionType, type NetworkInfo, type NetworkState} from '@/platform/network';

enum TizenNetworkState {
  GatewayConnected = 4,
  GatewayDisconnected = 5,
}

/** The network part of the television's own web API. */
type TizenNetwork = {
  isConnectedToGateway(): boolean;
  getActiveConnectionType(): number;
  addNetworkStateChangeListener(listener: (state: number) => void): number;
  removeNetworkStateChangeListener(id: number): void;
};

const TAG = 'tizenNetInfo';

/**
 * The position is the code the API returns, so the order must stay: 1 is Wifi, 3 is Ethernet, and
 * a code beyond 3 gives undefined.
 */
const connectionTypes: (NetInfoConnectionType | undefined)[] = [
  NetInfoConnectionType.None,
  NetInfoConnectionType.Wifi,
  NetInfoConnectionType.Cellular,
  NetInfoConnectionType.Ethernet,
];

/**
 * A device whose state cannot be read counts as online.
 */
const defaultState: NetworkState = {
  isConnected: true,
  isInternetReachable: true,
  type: NetInfoConnectionType.Unknown,
};

const findWebApi = (): TizenNetwork | undefined =>
  (globalThis as {webapis?: {network?: TizenNetwork}}).webapis?.network;

/**
 * Being reachable is not measured; it repeats the gateway's state. The type lookup may throw, so
 * callers wrap this in a `try`.
 */
const stateOf = (network: TizenNetwork, connected: boolean): NetworkState => ({
  isConnected: connected,
  isInternetReachable: connected,
  type: connectionTypes[network.getActiveConnectionType()],
});

export const makeTizenNetInfo = (
  initialization: () => Promise<void>,
  onTizen = isTizen,
  findNetwork = findWebApi,
): NetworkInfo => {
  const prepare = async (operation: string): Promise<TizenNetwork | undefined> => {
    if (!onTizen) {
      Log.error(TAG, `${operation}: called on a platform other than Tizen`);
      return undefined;
    }
    try {
      await initialization();
    } catch (error) {
      Log.error(TAG, `${operation}: deviceInfo initialization error`, error);
      return undefined;
    }
    // Looked up on each operation, after the initialization, so the API need not exist when this
    // module loads.
    const network = findNetwork();
    if (!network) Log.error(TAG, `${operation}: webapis is not defined`);
    return network;
  };

  const fetch = async (): Promise<NetworkState> => {
    const network = await prepare('fetch');
    if (!network) return defaultState;
    try {
      return stateOf(network, network.isConnectedToGateway());
    } catch (error) {
      Log.error(TAG, 'fetch: webapis error', error);
      return defaultState;
    }
  };

  return {
    fetch,
    refresh: fetch,

    async addEventListener(listener) {
      const network = await prepare('addEventListener');
      if (!network) return () => {};
      const handle = (state: number): void => {
        if (state !== TizenNetworkState.GatewayConnected && state !== TizenNetworkState.GatewayDisconnected)
          return;
        // Stays in place when the lookup below throws, so the listener hears of the change even
        // then.
        let current = defaultState;
        try {
          current = stateOf(network, state === TizenNetworkState.GatewayConnected);
        } catch (error) {
          Log.error(TAG, 'addEventListener: webapis error while handling network state change', error);
        }
        // Outside the `try`, so an error of the listener itself is not logged as one of the web
        // API.
        listener(current);
      };
      try {
        const id = network.addNetworkStateChangeListener(handle);
        // Holds the id of this one registration, so removing it leaves other listeners alone.
        return () => {
          try {
            network.removeNetworkStateChangeListener(id);
          } catch (error) {
            Log.error(
              TAG,
              'addEventListener: webapis error while removing network state change listener',
              error,
            );
          }
        };
      } catch (error) {
        Log.error(TAG, 'addEventListener: webapis error while adding network state change listener', error);
        return () => {};
      }
    },
  };
};
