/*
 * Checks the order and lifetime of listeners in `EventEmitter`, the return values of
 * `CallbackRegistry` and the restarting of `Timer`. Emitter cases register listeners, notify and
 * compare the calls made. Timer cases run on a fake clock that moves only when a test advances it.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {CallbackRegistry, EventEmitter, Timer} from '.';

describe('EventEmitter', () => {
  it('calls the lasting listeners before the one-time ones, in order of registration', () => {
    const emitter = new EventEmitter();
    const calls: string[] = [];
    emitter.once('a', (payload: number) => calls.push(`once ${payload}`));
    const listener = (payload: number) => calls.push(`on ${payload}`);
    emitter.on('a', listener);
    // Registering the same function twice has no effect, so `on 1` appears once below.
    emitter.on('a', listener);
    emitter.on('a', () => calls.push('second'));
    emitter.notify('a', 1);
    emitter.notify('a', 2);
    expect(calls).toEqual(['on 1', 'second', 'once 1', 'on 2', 'second']);
  });

  it('lets a one-time listener register again for the next notification only', () => {
    const emitter = new EventEmitter();
    // The emitter drops a one-time listener before calling it; otherwise this registration would
    // be refused as a duplicate and then lost. It waits for the next notification because the run
    // goes through a copy of the list.
    const listener = vi.fn(() => emitter.once('a', listener));
    emitter.once('a', listener);
    emitter.notify('a');
    expect(listener).toHaveBeenCalledTimes(1);
    emitter.notify('a');
    expect(listener).toHaveBeenCalledTimes(2);
  });

  it('leaves out a listener that an earlier one removed, and passes a failure on', () => {
    const emitter = new EventEmitter();
    const removed = vi.fn();
    emitter.on('a', () => emitter.off('a', removed));
    emitter.on('a', removed);
    emitter.notify('a');
    expect(removed).not.toHaveBeenCalled();

    emitter.on('a', () => {
      throw new RangeError('no');
    });
    const later = vi.fn();
    emitter.on('a', later);
    expect(() => emitter.notify('a')).toThrow(RangeError);
    expect(later).not.toHaveBeenCalled();
  });

  it('tells when the number of events with listeners becomes one or none', () => {
    const onAnyListeners = vi.fn();
    const onNoListeners = vi.fn();
    const emitter = new EventEmitter({onAnyListeners, onNoListeners});
    const [f, g, h] = [vi.fn(), vi.fn(), vi.fn()];
    const counts = () => [onAnyListeners.mock.calls.length, onNoListeners.mock.calls.length];
    // Each step stands with the expected totals of calls to `onAnyListeners` and `onNoListeners`.
    // What counts is event names, not listeners: a second listener for `a` changes nothing, while
    // removing `b` brings the count from 2 back to 1 and reports again. The last step reaches none
    // because notifying uses up the one-time listener.
    const steps: [() => void, number[]][] = [
      [() => emitter.on('a', f), [1, 0]],
      [() => emitter.on('a', g), [1, 0]],
      [() => emitter.on('b', h), [1, 0]],
      [() => emitter.off('b', h), [2, 0]],
      [() => emitter.off('a', f), [2, 0]],
      [() => emitter.off('a', g), [2, 1]],
      [() => emitter.once('a', f), [3, 1]],
      [() => emitter.notify('a'), [3, 2]],
    ];
    for (const [step, expected] of steps) {
      step();
      expect(counts()).toEqual(expected);
    }
  });
});

it('CallbackRegistry answers what it holds', () => {
  const registry = new CallbackRegistry<number, string>();
  const callback = vi.fn();
  expect([registry.set(1, callback), registry.set(1, callback), registry.size]).toEqual([true, false, 1]);
  expect([registry.has(1), registry.has(1, callback), registry.has(1, vi.fn()), registry.has(2)]).toEqual([
    true,
    true,
    false,
    false,
  ]);
  registry.getCallbacksRunner(1)('x');
  expect(callback).toHaveBeenCalledExactlyOnceWith('x');
  // The second removal finds nothing, and the size is 0 because the event left with its last
  // callback.
  expect([registry.delete(1, callback), registry.delete(1, callback), registry.size]).toEqual([
    true,
    false,
    0,
  ]);
});

describe('Timer', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('runs once, still counts as running during its callback, and can be started from there', () => {
    const timer = new Timer();
    const running: boolean[] = [];
    const callback = vi.fn(() => void running.push(timer.isRunning()));
    // Replaced by the next start before its 10 ms are over.
    timer.start(vi.fn(), 10);
    timer.start(callback, 100);
    vi.advanceTimersByTime(99);
    expect(callback).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect([running, timer.isRunning()]).toEqual([[true], false]);

    // The inner start falls at 10 ms and would run `callback` at 60, so stopping at 59 comes just
    // in time and the total stays at one call.
    timer.start(() => timer.start(callback, 50), 10);
    vi.advanceTimersByTime(59);
    timer.stop();
    vi.advanceTimersByTime(1000);
    expect(callback).toHaveBeenCalledTimes(1);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('repeats with a fresh period each time until stopped', () => {
    // Takes the place of the period of 1 passed to `start`: runs fall at 10, 10 + 30 = 40 and 40 +
    // 20 = 60.
    const periods = [10, 30, 20];
    class Jittered extends Timer {
      public override computeTimeout = () => periods.shift() ?? 0;
    }
    const timer = new Jittered(true);
    const times: number[] = [];
    const start = Date.now();
    timer.start(() => {
      times.push(Date.now() - start);
      // The failure reaches whoever advances the clock, yet the third run is still scheduled.
      if (times.length === 2) throw new RangeError('one bad run');
      if (times.length === 3) timer.stop();
    }, 1);
    expect(() => vi.advanceTimersByTime(1000)).toThrow(RangeError);
    vi.advanceTimersByTime(1000);
    expect(times).toEqual([10, 40, 60]);
  });
});
