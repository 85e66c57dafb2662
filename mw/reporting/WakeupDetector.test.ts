/*
 * Drives the detector with fake timers. Advancing them lets the checks run on time, while setting
 * the system time moves only the clock, which is what a sleep looks like. With the default
 * interval of 60 seconds the limit is 300,000 ms.
 */
import {expect, it, vi} from 'vitest';
import {WakeupDetector, WakeupDetectorState} from './WakeupDetector';

it('tells of a sleep of more than five intervals, once', () => {
  vi.useFakeTimers({now: 0});
  const detector = new WakeupDetector();
  const onWakeup = vi.fn();
  detector.on(WakeupDetectorState.Wakeup, onWakeup);
  vi.advanceTimersByTime(600_000);
  // The last check was at 600,000 and the next comes at 900,000: exactly five intervals, which is
  // not yet a sleep. The one after comes at 1,201,000, a gap of 301,000.
  vi.setSystemTime(840_000);
  vi.advanceTimersByTime(60_000);
  expect(onWakeup).not.toHaveBeenCalled();
  vi.setSystemTime(1_141_000);
  vi.advanceTimersByTime(60_000);
  expect(onWakeup).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(60_000);
  expect(onWakeup).toHaveBeenCalledTimes(1);
});

it('tells at once who asks, and since when the device has slept', () => {
  vi.useFakeTimers({now: 0});
  const detector = new WakeupDetector();
  const onWakeup = vi.fn();
  detector.on(WakeupDetectorState.Wakeup, onWakeup);
  vi.advanceTimersByTime(90_000);
  // Makes 90,000 the last sign of life instead of the timer's 60,000. At 390,001 the gap is
  // 300,001, just over the limit.
  detector.check();
  vi.setSystemTime(390_001);
  detector.check();
  vi.advanceTimersByTime(60_000);
  expect(onWakeup.mock.calls).toEqual([[{asleepSince: 90_000}]]);
});

it('takes no time without listeners for a sleep', () => {
  vi.useFakeTimers({now: 0});
  const detector = new WakeupDetector();
  vi.advanceTimersByTime(600_000);
  const onWakeup = vi.fn();
  // Listening restarts the count, so the first check sees a gap of 60,000, not 660,000.
  detector.on(WakeupDetectorState.Wakeup, onWakeup);
  vi.advanceTimersByTime(60_000);
  expect(onWakeup).not.toHaveBeenCalled();
});

it('runs while anybody listens', () => {
  vi.useFakeTimers();
  const detector = new WakeupDetector();
  const [first, second] = [vi.fn(), vi.fn()];
  expect(detector.started).toBe(false);
  detector.on(WakeupDetectorState.Wakeup, first);
  detector.on(WakeupDetectorState.Wakeup, second);
  detector.off(WakeupDetectorState.Wakeup, first);
  expect(detector.started).toBe(true);
  detector.off(WakeupDetectorState.Wakeup, second);
  expect([detector.started, vi.getTimerCount()]).toEqual([false, 0]);
});
