/*
 * Follows the network state and answers whether the device is online. `initialize` starts one
 * reading and, once that has succeeded, a subscription to changes; `isConnected` waits for the
 * first reading and later answers from the stored state. Starting and ending raise the number in
 * `use`, and whatever arrives with an older number is dropped. An uninitialized listener and an
 * unreadable network both count as online.
 */
import {Log} from '@/foundation/core/log';
import {networkInfo} from '@/foundation/device';
import type {NetworkInfo, NetworkState} from '@/platform/network';

const TAG = 'NetworkConnectionStateListener';

enum ConnectionState {
  Uninitialized = 0,
  Initializing = 1,
  Connected = 2,
  NotConnected = 3,
}

/** Knows, while a controller is in use, whether the device is online. */
export class NetworkConnectionStateListener {
  connectionState = ConnectionState.Uninitialized;
  private pendingReading: Promise<void> | undefined;
  private unsubscribe: (() => void) | undefined;
  /** Tells the subscriptions and readings of an earlier use from the current ones. */
  private use = 0;

  constructor(private readonly network: Pick<NetworkInfo, 'fetch' | 'addEventListener'> = networkInfo) {}

  initialize(): void {
    if (this.connectionState !== ConnectionState.Uninitialized) {
      Log.debug(TAG, 'initialize: already initialized');
      return;
    }
    this.connectionState = ConnectionState.Initializing;
    // A reading from an earlier use may end late; the comparison keeps it from clearing the
    // promise of the current one.
    const reading = this.read(++this.use).finally(() => {
      if (this.pendingReading === reading) this.pendingReading = undefined;
    });
    this.pendingReading = reading;
  }

  uninitialize(): void {
    this.connectionState = ConnectionState.Uninitialized;
    this.use++;
    this.unsubscribe?.();
    this.unsubscribe = undefined;
  }

  async isConnected(): Promise<boolean> {
    if (this.connectionState === ConnectionState.Uninitialized) {
      Log.debug(TAG, 'isConnected: not initialized');
      return true;
    }
    // If the use ends during this wait, the state is Uninitialized again, which also gives true
    // below.
    if (this.connectionState === ConnectionState.Initializing) await this.pendingReading;
    return this.connectionState !== ConnectionState.NotConnected;
  }

  updateConnectionState({isConnected, isInternetReachable}: NetworkState): void {
    // Both are needed: a connection without reach to the internet gives NotConnected.
    const online = isConnected && isInternetReachable;
    this.connectionState = online ? ConnectionState.Connected : ConnectionState.NotConnected;
  }

  private async read(use: number): Promise<void> {
    try {
      const state = await this.network.fetch();
      if (use !== this.use) return;
      this.updateConnectionState(state);
      // Not awaited, so that `isConnected` waits for the reading alone. `subscribe` catches its
      // own failures.
      void this.subscribe(use);
    } catch (error) {
      Log.error(TAG, 'initialize: error while fetching net info', error);
      // No subscription follows a failed reading, so nothing in this class corrects the state
      // until the next use.
      if (use === this.use) this.connectionState = ConnectionState.Connected;
    }
  }

  private async subscribe(use: number): Promise<void> {
    try {
      const unsubscribe = await this.network.addEventListener(state => {
        if (use === this.use) this.updateConnectionState(state);
      });
      // When the use ended before the subscription was ready, `uninitialize` had nothing to call,
      // so the late subscription is ended here.
      if (use === this.use) this.unsubscribe = unsubscribe;
      else unsubscribe();
    } catch (error) {
      Log.error(TAG, 'Could not follow the network state', error);
    }
  }
}
