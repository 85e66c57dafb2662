import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {
  NetInfoConnectionType,
  NetworkConnectionEvent,
  type NetworkInfo,
  type NetworkState,
} from '@/foundation/device';
import {NetworkConnectionEventNotifier} from './NetworkConnectionEventNotifier';

const {Cellular, Ethernet, None, Wifi} = NetInfoConnectionType;
const {NetworkConnected, NetworkDisconnected, WifiStateChanged} = NetworkConnectionEvent;

const online = (type: NetInfoConnectionType): NetworkState => ({
  type,
  isConnected: true,
  isInternetReachable: true,
});
const offline: NetworkState = {type: None, isConnected: false, isInternetReachable: false};
const withoutInternet: NetworkState = {...online(Wifi), isInternetReachable: false};

class FakeNetwork implements NetworkInfo {
  readonly listeners = new Set<(state: NetworkState) => void>();
  state = offline;

  async fetch(): Promise<NetworkState> {
    return this.state;
  }

  async refresh(): Promise<NetworkState> {
    return this.state;
  }

  async addEventListener(listener: (state: NetworkState) => void): Promise<() => void> {
    // Each call counts, also with the same function.
    const registered = (state: NetworkState) => listener(state);
    this.listeners.add(registered);
    return () => this.listeners.delete(registered);
  }

  change(state: NetworkState): void {
    this.state = state;
    for (const listener of this.listeners) listener(state);
  }
}

let network: FakeNetwork;
const create = async (state: NetworkState, networkStateRefreshDelayInMS = 0) => {
  network.state = state;
  const notifier = new NetworkConnectionEventNotifier({networkStateRefreshDelayInMS}, network);
  const events: unknown[][] = [];
  notifier.on(WifiStateChanged, isWifi => events.push([WifiStateChanged, isWifi]));
  notifier.on(NetworkConnected, () => events.push([NetworkConnected]));
  notifier.on(NetworkDisconnected, () => events.push([NetworkDisconnected]));
  await vi.advanceTimersByTimeAsync(0);
  return {notifier, events};
};

beforeEach(() => {
  vi.useFakeTimers();
  network = new FakeNetwork();
});
afterEach(() => void vi.useRealTimers());

it.each([
  [offline, online(Wifi), [[WifiStateChanged, true], [NetworkConnected]]],
  [online(Cellular), online(Wifi), [[WifiStateChanged, true], [NetworkConnected]]],
  [online(Wifi), online(Cellular), [[WifiStateChanged, false], [NetworkConnected]]],
  [online(Cellular), online(Ethernet), [[NetworkConnected]]],
  [online(Wifi), offline, [[WifiStateChanged, false], [NetworkDisconnected]]],
  [online(Wifi), withoutInternet, [[NetworkDisconnected]]],
  [withoutInternet, online(Wifi), [[NetworkConnected]]],
  [online(Wifi), online(Wifi), []],
])('from %j to %j', async (before, after, expected) => {
  const {notifier, events} = await create(before);
  events.length = 0;
  network.change(after);
  expect(events).toEqual(expected);
  expect(notifier.networkConnected).toBe(after.isConnected && after.isInternetReachable);
});

it('refreshes after the delay and keeps one listener, also when refreshed twice at once', async () => {
  const {notifier, events} = await create(offline, 1000);
  network.state = online(Ethernet);
  void notifier.refreshNetworkState();
  void notifier.refreshNetworkState();
  await vi.advanceTimersByTimeAsync(999);
  expect(events).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(events).toEqual([[NetworkConnected]]);
  expect(network.listeners.size).toBe(1);
});

it('follows the network although its first state could not be read', async () => {
  vi.spyOn(network, 'fetch').mockRejectedValue(new TypeError('no answer'));
  vi.spyOn(console, 'error').mockReturnValue();
  const {events} = await create(offline);
  network.change(online(Ethernet));
  expect(events).toEqual([[NetworkConnected]]);
});
