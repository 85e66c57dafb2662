/*
 * Checks `System` against a fake device, with timers faked and the volatile storage replaced by a
 * map. `create` builds a system as the launcher or as an ordinary application, and `start` carries
 * it through its initialization. Tests then call it directly or emit on `deviceEvents`, and look
 * at results, heard events and what the map holds. Several tests skip `start` on purpose, as the
 * methods they call work without it.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {NativeApplication, NativeNotification, NativeSystemModule} from '@/foundation/device';
import {UIEvent} from '@/foundation/domain';
import {asyncStorage, AsyncStorageType} from '@/foundation/storage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {deviceEvents} from '@/platform/deviceEvents';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {FirstBootAction, NativeNotificationEvent, newStylingNotificationId, System} from './System';

type Device = typeof NativeSystemModule;

/**
 * Matches by type alone, whatever the message says.
 */
const notSupported = expect.objectContaining({type: ErrorType.NotSupported});
const notification = (id: string) => fake<NativeNotification>({id});
const application = (packageName: string) => fake<NativeApplication>({packageName});

/**
 * Takes the place of the volatile storage. It is new for each test, but two systems created within
 * one test share it, as two runs of the application would.
 */
let saved: Map<string, string>;
const handleUIEvent = vi.fn();

/**
 * The configuration is installed before the system is constructed. By default the device is empty
 * and the system is not the launcher.
 */
const create = (device: Parameters<typeof fake<Device>>[0] = {}, isLauncher = false) => {
  installMw({configuration: {isLauncher, firstBootAction: {DelayStartupInSeconds: 5}}});
  return new System(fake<Device>(device));
};
const start = async (system: System) => {
  // The promise is awaited only after the timers have run: with a faked clock, awaiting it first
  // would hang as soon as the initialization waits for a timer.
  const started = system.initialize();
  await vi.runAllTimersAsync();
  await started;
};

beforeEach(() => {
  // The odd 900 ms show the rounding: usage is kept in whole seconds, so this moment must be
  // stored as 1700000000.
  vi.useFakeTimers({now: 1_700_000_000_900});
  saved = new Map();
  vi.spyOn(asyncStorage, 'getVolatileItem').mockImplementation(async key => saved.get(key) ?? null);
  vi.spyOn(asyncStorage, 'setVolatileItem').mockImplementation(
    async (key, value) => void saved.set(key, value),
  );
  // By default there is nothing to migrate; the test about the secure tier overrides this.
  vi.spyOn(asyncStorage, 'migrate').mockResolvedValue(null);
  // Keeps expected failures out of the output and lets the first boot cases count the calls by
  // level.
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  handleUIEvent.mockReset();
  setBoProxy(fake<BOProxy>({reportingManager: {handleUIEvent}}));
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('native applications', () => {
  // The host lists the games before the store, the reverse of their built-in weights of 1 and 5,
  // so a list that was not sorted would fail.
  const names = ['a', 'com.google.android.play.games', 'b', 'com.android.vending'];
  const getNativeApplications = async () => names.map(application);
  const openNativeApplication = vi.fn(async () => {});
  const list = async (system: System) =>
    (await system.getNativeApplications()).map(({packageName}) => packageName);

  it('come the last used first, then the well-known, then as the host lists them', async () => {
    const system = create({getNativeApplications, openNativeApplication});
    await start(system);
    const [games, store] = ['com.google.android.play.games', 'com.android.vending'];
    // Weights are 5, 1, 0 and 0. The sort is stable, so `a` and `b` stay in the host's order.
    await expect(list(system)).resolves.toEqual([store, games, 'a', 'b']);
    await system.openNativeApplication('b');
    // One second apart, or both would get the same number and fall back to the host's order. Any
    // real time is far above the built-in weights, so `a` and `b` now lead.
    vi.advanceTimersByTime(1000);
    await system.openNativeApplication('a');
    await expect(list(system)).resolves.toEqual(['a', 'b', store, games]);
    expect(handleUIEvent).toHaveBeenLastCalledWith(UIEvent.ExternalAppOpenTry, 'a');
    expect(saved.get('AppsLastUsageData')).toBe('{"b":1700000000,"a":1700000001}');

    // A second system knows the order only from the storage, which shows that it outlives the
    // first.
    const next = create({getNativeApplications});
    await start(next);
    await expect(list(next)).resolves.toEqual(['a', 'b', store, games]);
  });

  // Nothing is in the map, so loading turns to the migration.
  it('keep their order from an earlier version, which had it in the secure tier', async () => {
    vi.mocked(asyncStorage.migrate).mockResolvedValue({data: '{"b":1600000000}'});
    const system = create({getNativeApplications});
    await start(system);
    expect((await list(system))[0]).toBe('b');
    expect(asyncStorage.migrate).toHaveBeenCalledWith('AppsLastUsageData', {
      from: AsyncStorageType.Secure,
      to: AsyncStorageType.Volatile,
    });
  });

  // The first text does not parse, the next two parse to something other than a usable object, and
  // the last has an entry whose value is no number. The host's null list must also come out as an
  // empty one.
  it.each(['{', 'null', '7', '{"b":"x"}'])('start without an order when %j is stored', async text => {
    saved.set('AppsLastUsageData', text);
    const system = create({getNativeApplications: async () => null});
    await start(system);
    await expect(list(system)).resolves.toEqual([]);
  });
});

describe('as the launcher', () => {
  it('waits for the device, then follows its notifications until it is torn down', async () => {
    const system = create({getNativeNotifications: async () => ({0: notification('old')})}, true);
    const heard = vi.fn();
    system.on(NativeNotificationEvent.nativeNotificationsListChanged, heard);
    const started = system.initialize();
    // The border is at 10,000 ms: an event one millisecond earlier reaches nobody, and the last
    // step lets the initialization end.
    await vi.advanceTimersByTimeAsync(9_999);
    deviceEvents.emit('nativeNotificationsListChanged', {});
    expect(heard).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    await started;

    await expect(system.getNativeNotifications()).resolves.toEqual([notification('old')]);
    const changed = notification('new');
    // The host function still answers with the old notification, so the second reading shows that
    // the list from the event has taken its place.
    deviceEvents.emit('nativeNotificationsListChanged', {0: changed});
    expect(heard).toHaveBeenCalledExactlyOnceWith([changed]);
    await expect(system.getNativeNotifications()).resolves.toEqual([changed]);

    system.uninitialize();
    // Registered anew so that the silence cannot come from a listener dropped by the teardown: it
    // has to come from the system no longer following the device.
    system.on(NativeNotificationEvent.nativeNotificationsListChanged, heard);
    deviceEvents.emit('nativeNotificationsListChanged', {});
    expect(heard).toHaveBeenCalledOnce();
  });

  it('listens to nothing when it is torn down while it waits', async () => {
    const system = create({}, true);
    const started = system.initialize();
    // Torn down before any timer has run. The rest of the wait then plays out and must not attach
    // the listeners after all.
    system.uninitialize();
    await vi.runAllTimersAsync();
    await started;
    const heard = vi.fn();
    system.on(NativeNotificationEvent.lowMemoryStateDetected, heard);
    deviceEvents.emit('lowMemoryStateDetected');
    expect(heard).not.toHaveBeenCalled();
  });

  it('refuses to close', async () => {
    await expect(create({}, true).closeApp()).rejects.toEqual(notSupported);
  });
});

// The name in a row is also part of the expected message, so it has to equal the method's name.
it.each([
  ['openSystemSettings', (system: System) => system.openSystemSettings()],
  ['getNativeNotifications', (system: System) => system.getNativeNotifications()],
  ['dismissNativeNotification', (system: System) => system.dismissNativeNotification('1')],
  ['invokeNativeNotificationsAction', (system: System) => system.invokeNativeNotificationsAction('1')],
  ['setScreenReaderState', (system: System) => system.setScreenReaderState(true)],
])('only the launcher may %s', async (name, operate) => {
  const message = `System: ${name}() can not be called in non launcher mode`;
  const refusal = expect.objectContaining({type: ErrorType.NotSupported, message});
  await expect(operate(create())).rejects.toEqual(refusal);
});

describe('seen notifications', () => {
  const load = () => JSON.parse(saved.get('notificationsSeen') ?? 'null');

  // `x` is no longer on the device and goes, `b` is added at the end, and `a` is not doubled. The
  // notification about the new look is not on the device either, yet it stays until it is reset by
  // itself.
  it('forget what has disappeared, but not the one about a new look', async () => {
    saved.set('notificationsSeen', JSON.stringify(['a', newStylingNotificationId, 'x']));
    const getNativeNotifications = async () => ({0: notification('a'), 1: notification('b')});
    const system = create({getNativeNotifications}, true);
    await system.markNotificationsAsSeen([notification('b'), notification('a')]);
    expect(load()).toEqual(['a', newStylingNotificationId, 'b']);
    await system.resetNewStylingNotificationState();
    expect(load()).toEqual(['a', 'b']);
  });

  it('work for the one about a new look on every device', async () => {
    await create().markNotificationsAsSeen([{id: newStylingNotificationId}]);
    expect(load()).toEqual([newStylingNotificationId]);
  });

  // Covers both directions: a broken text reads as an empty list, and a rejected write is
  // swallowed.
  it('never fail', async () => {
    saved.set('notificationsSeen', '{');
    vi.mocked(asyncStorage.setVolatileItem).mockRejectedValue('full');
    await expect(create().loadStorageNotifications()).resolves.toEqual([]);
    await expect(create().saveStorageNotifications(['a'])).resolves.toBeUndefined();
  });
});

/**
 * Returns a function, so the rejection arises when the system asks the host and not while the
 * table is built, where nobody would handle it.
 */
const fail = (type: ErrorType) => (): Promise<boolean> => Promise.reject(new Error(type));

// The optional last column names the level that must be logged exactly once; without it neither
// level may be used. An unsupported check is merely a warning, another failure an error, and both
// lead to no action.
it.each<[boolean, () => Promise<boolean>, FirstBootAction, ('warn' | 'error')?]>([
  [true, async () => true, FirstBootAction.DelayedStartup],
  [true, async () => false, FirstBootAction.None],
  [false, async () => true, FirstBootAction.None],
  [true, fail(ErrorType.NotSupported), FirstBootAction.None, 'warn'],
  [true, fail(ErrorType.UnknownError), FirstBootAction.None, 'error'],
])('first boot (launcher: %s, host: %s): %s', async (isLauncher, checkFirstBoot, action, level) => {
  await expect(create({checkFirstBoot}, isLauncher).checkFirstBoot()).resolves.toBe(action);
  for (const each of ['warn', 'error'] as const) {
    expect(vi.mocked(Log[each]).mock.calls).toHaveLength(each === level ? 1 : 0);
  }
});

// An id that is missing and one that is not known both give no route instead of an error.
it.each([
  [null, undefined],
  ['unknown', undefined],
])('the start screen %j leads to %s', async (id, route) => {
  const system = create({getStartScreenId: async () => id});
  await expect(system.getStartRouteName()).resolves.toBe(route);
});

it('tells of the virtual keyboard and of low memory', async () => {
  const system = create();
  await start(system);
  const events: unknown[] = [];
  // Listens to every event there is, so the comparison below also fails on an extra event or a
  // wrong order.
  for (const event of Object.values(NativeNotificationEvent)) {
    system.on(event, (payload: unknown) => events.push([event, payload]));
  }
  const size = {width: 10, height: 5};
  system.onKeyboardStateChanged(true, size);
  // Hiding passes no size, and the payload must then be undefined rather than the size from
  // before.
  system.onKeyboardStateChanged(false);
  deviceEvents.emit('lowMemoryStateDetected');
  expect(events).toEqual([
    ['virtualKeyboardShown', size],
    ['virtualKeyboardHidden', undefined],
    ['lowMemoryStateDetected', undefined],
  ]);
});
