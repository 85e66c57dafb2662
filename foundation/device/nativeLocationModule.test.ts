/*
 * Runs the location module against a fake host and a fake network whose listeners sit in plain
 * sets. A test plays an event by calling the listeners of a set, and reads the size of the set to
 * learn what the module still follows. Several tests hold the permission question open to check
 * what happens when the service ends or Wi-Fi returns before the answer.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {LocationPermission, type GeoPosition, type LocationHost} from '@/platform/location';
import {NetInfoConnectionType, type NetworkInfo, type NetworkState} from '@/platform/network';
import {installMw} from '@/testing/installMw';
import {NativeLocationModule} from './nativeLocationModule';

const {Cellular, Wifi} = NetInfoConnectionType;
const here = {latitude: 1, longitude: 2};
const there = {latitude: 3, longitude: 4};

const device = (type: NetInfoConnectionType, granted = true) => {
  const listeners = {
    location: new Set<(positions: GeoPosition[]) => void>(),
    permission: new Set<(permission: LocationPermission) => void>(),
    network: new Set<(state: NetworkState) => void>(),
  };
  // Returns the unsubscriber, so a set shrinks only when the module really gives its subscription
  // back.
  const follow = <T>(set: Set<T>, listener: T) => {
    set.add(listener);
    return () => void set.delete(listener);
  };
  const host = {
    configure: vi.fn(),
    checkPermission: async () => granted,
    requestPermission: vi.fn(async () => granted),
    getLatestLocation: async () => here,
    subscribeToLocationUpdates: listener => follow(listeners.location, listener),
    subscribeToPermissionUpdates: listener => follow(listeners.permission, listener),
  } satisfies LocationHost;
  const state = (now: NetInfoConnectionType) => ({isConnected: true, isInternetReachable: true, type: now});
  const network: NetworkInfo = {
    fetch: async () => state(type),
    refresh: async () => state(type),
    addEventListener: async listener => follow(listeners.network, listener),
  };
  // The module's network listener starts its work without returning a promise. Awaiting here gives
  // that work turns to run before the caller checks the outcome.
  const connect = async (now: NetInfoConnectionType) => {
    listeners.network.forEach(listener => listener(state(now)));
    await vi.waitFor(() => {});
  };
  return {host, network, listeners, connect};
};

const onPhone = {isBigScreen: false, isMobile: true};
const configure = (locationReportingEnabled: boolean) =>
  installMw({
    configuration: {locationReportingEnabled, locationDistanceFilter: 100, locationCheckingInterval: 5},
  });

beforeEach(() => {
  vi.spyOn(Log, 'info').mockImplementation(() => {});
  configure(true);
});

describe('location reporting', () => {
  it('follows the position away from Wi-Fi only', async () => {
    const {host, network, listeners, connect} = device(Cellular);
    const module = new NativeLocationModule(host, network, onPhone);
    await module.initialize();
    // The configured interval of 5 reaches the host as 5000, because the module multiplies it by
    // 1000.
    expect(host.configure).toHaveBeenCalledWith({distanceFilter: 100, interval: 5000});
    expect([module.isReportingAllowed(), module.getLastLocation()]).toEqual([true, here]);
    // An empty update leaves the last position as it was; of several positions the first one
    // counts.
    listeners.location.forEach(listener => listener([]));
    listeners.location.forEach(listener => listener([there, here]));
    expect(module.getLastLocation()).toEqual(there);

    await connect(Wifi);
    expect([module.isReportingAllowed(), listeners.location.size]).toEqual([false, 0]);
    await connect(Cellular);
    expect([module.isReportingAllowed(), listeners.location.size]).toEqual([true, 1]);
    // Asked once while starting on Cellular and once on the return from Wi-Fi; the change to Wi-Fi
    // itself asks nothing.
    expect(host.requestPermission).toHaveBeenCalledTimes(2);

    // A denial only turns reporting off. The location listener stays, hence the size of 1.
    listeners.permission.forEach(listener => listener(LocationPermission.Denied));
    expect([module.isReportingAllowed(), listeners.location.size]).toEqual([false, 1]);
    // Allowed again, the position still followed is reported at once.
    listeners.permission.forEach(listener => listener(LocationPermission.AuthorizedFine));
    expect([module.isReportingAllowed(), listeners.location.size]).toEqual([true, 1]);

    // Starting again replaces the permission and network listeners and keeps the location
    // listener, so no set grows to 2.
    await module.initialize();
    expect(Object.values(listeners).map(({size}) => size)).toEqual([1, 1, 1]);
    module.uninitialize();
    expect(Object.values(listeners).map(({size}) => size)).toEqual([0, 0, 0]);
  });

  it('reports nothing when the user refuses', async () => {
    const {host, network, listeners} = device(Cellular, false);
    const module = new NativeLocationModule(host, network, onPhone);
    await module.initialize();
    expect([module.isReportingAllowed(), module.getLastLocation(), listeners.location.size]).toEqual([
      false,
      null,
      0,
    ]);
    // During `initialize` the same refusal is caught and logged; a direct caller gets it as a
    // rejection.
    await expect(module.startLocationTracking()).rejects.toThrow('Permission denied');
  });

  // The numbers are the followers left for location, permission and network, in that order. Ending
  // the service clears all three, while Wi-Fi ends only the location updates.
  it.each([
    ['the service ends', [0, 0, 0]],
    ['Wi-Fi comes back', [0, 1, 1]],
  ])('starts no tracking when %s before the user has answered', async (event, followers) => {
    const {host, network, listeners, connect} = device(Cellular);
    const question = createPromise<boolean>();
    const module = new NativeLocationModule(host, network, onPhone);
    await module.initialize();
    await connect(Wifi);
    // From here on the answer stays open until `question.resolve`, so the event below falls
    // between question and answer.
    host.requestPermission.mockReturnValue(question.promise);
    await connect(Cellular);
    if (event === 'the service ends') module.uninitialize();
    else await connect(Wifi);
    question.resolve(true);
    await vi.waitFor(() => {});
    expect(Object.values(listeners).map(({size}) => size)).toEqual(followers);
  });

  it('follows nothing when it ends while it still starts', async () => {
    const {host, network, listeners} = device(Cellular);
    const question = createPromise<boolean>();
    host.requestPermission.mockReturnValue(question.promise);
    const module = new NativeLocationModule(host, network, onPhone);
    const start = module.initialize();
    // Waits until the start is held up at the question; ending the module earlier would test a
    // different moment.
    await vi.waitFor(() => expect(host.requestPermission).toHaveBeenCalled());
    module.uninitialize();
    question.resolve(true);
    await start;
    expect(Object.values(listeners).map(({size}) => size)).toEqual([0, 0, 0]);
  });

  it('leaves big screens alone, and says so where it is switched off', async () => {
    const {host, network} = device(Cellular);
    const module = new NativeLocationModule(host, network, {isBigScreen: true, isMobile: false});
    await module.initialize();
    expect(host.configure).not.toHaveBeenCalled();
    // The fake host would grant it, but the module answers false for a device that is not mobile.
    expect(await module.isPermissionGranted()).toBe(false);
    // The switch is checked before the screen size, so a big screen is rejected too, with a plain
    // string as the reason.
    configure(false);
    await expect(module.initialize()).rejects.toBe('Location reporting is disabled');
  });
});
