/*
 * Checks the timer hooks against a fake clock, so that waits of days pass at once and each limit
 * can be tested to the millisecond. Each test mounts a hook through renderHook, moves time with
 * advance and reads the latest answer from hook.current. The first group runs in plain and in
 * strict mode; the later tests run once. Several tests end by counting the timers still pending,
 * which shows that nothing outlives its component or starts without need.
 */
import {act} from 'react';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {maxSafeTimeout} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {EventEmitter} from '@/foundation/events';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {installMw} from '@/testing/installMw';
import {
  invalidInterval,
  useCountdown,
  useCurrentTime,
  useDateTimeFormatter,
  useDebounce,
  useDelayedFocus,
  useDelayedLoading,
  useInterval,
  useLeadingPassDebounce,
  useLodashDebounce,
  useNowDate,
  useThrottle,
  useTimeLeft,
  useTimer,
  useTimestamp,
  useVerticalScrollStale,
} from '.';
import {modes, renderHook} from './testing/renderHook';

const {msInDay, msInHour, msInMin} = DateUtils;
/**
 * Inside act, so that state set by a timer is rendered before the next expectation reads it.
 */
const advance = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

// A fixed local time, 03:04 on 2 January 2030, which the test of the formats relies on.
beforeEach(() => void vi.useFakeTimers({now: new Date(2030, 0, 2, 3, 4)}));
afterEach(() => void vi.useRealTimers());

// Strict mode runs effects, their cleanup and the effects again on mounting; a timer left over
// from the first run would show up as a doubled count.
describe.each(modes)('$mode', ({strict}) => {
  it('keeps one timer of any length', () => {
    const [replaced, callback] = [vi.fn(), vi.fn()];
    const hook = renderHook(() => useTimer(), null, {strict});
    hook.current.setTimer(replaced, 10);
    // Longer than two of the longest safe timeouts, and set while another timer waits: the earlier
    // callback must never run, this one exactly at its last millisecond.
    hook.current.setTimer(callback, 2 * maxSafeTimeout + 5);
    advance(2 * maxSafeTimeout + 4);
    expect(callback).not.toHaveBeenCalled();
    advance(1);
    expect(callback).toHaveBeenCalledTimes(1);
    hook.current.setTimer(callback, 2 * maxSafeTimeout);
    // Past the first maxSafeTimeout but before the end, so that clearing is tested in the middle
    // of a long wait. The short timer set next is then left for the unmount to end.
    advance(maxSafeTimeout + 1);
    hook.current.clearTimer();
    hook.current.setTimer(callback, 10);
    hook.unmount();
    expect([replaced.mock.calls.length, callback.mock.calls.length, vi.getTimerCount()]).toEqual([0, 1, 0]);
  });

  it('repeats while started, and follows its period', () => {
    const callback = vi.fn();
    const hook = renderHook((period: number) => useInterval(callback, period), 100, {strict});
    // With a period of 100, ticks come at 100 and 200. The new period starts from zero at the
    // rerender, so the 50 ms already waited are lost and 1999 ms bring just one more tick.
    advance(250);
    expect(callback).toHaveBeenCalledTimes(2);
    hook.rerender(1000);
    advance(1999);
    expect(callback).toHaveBeenCalledTimes(3);
    hook.current.stopInterval();
    advance(5000);
    expect(callback).toHaveBeenCalledTimes(3);
    hook.current.startInterval();
    hook.unmount();
    expect(vi.getTimerCount()).toBe(0);

    // Neither an interval that waits for startInterval nor one with a period of 0 may set a timer.
    renderHook(() => useInterval(callback, 100, {runOnMount: false}), null, {strict});
    renderHook(() => useInterval(callback, 0), null, {strict});
    expect(vi.getTimerCount()).toBe(0);
  });

  it('counts down while active', () => {
    const onFinish = vi.fn();
    const hook = renderHook((active: boolean) => useCountdown({initialValue: 3, onFinish, active}), true, {
      strict,
    });
    act(hook.current.startCounting);
    const shown = [hook.current.count];
    for (let second = 0; second < 2; second++) {
      advance(1000);
      shown.push(hook.current.count);
    }
    expect(shown).toEqual([3, 2, 1]);
    expect(onFinish).not.toHaveBeenCalled();
    // The third second takes the count from 1 to 0, and the effect then resets it within the same
    // act: the test sees 3 again, never 0.
    advance(1000);
    expect([onFinish.mock.calls.length, hook.current.count, hook.current.counting]).toEqual([1, 3, false]);

    act(hook.current.startCounting);
    advance(1000);
    // Turning inactive at 2 stops the countdown and restores 3, without a further call of
    // onFinish. A start while inactive is ignored.
    hook.rerender(false);
    expect([onFinish.mock.calls.length, hook.current.count, hook.current.counting]).toEqual([1, 3, false]);
    act(hook.current.startCounting);
    expect(hook.current.counting).toBe(false);
  });

  it('shows loads that last', () => {
    const hook = renderHook((delay: number) => useDelayedLoading(delay), 300, {strict});
    act(hook.current.startLoading);
    // Stopped after 100 of 300 ms, the load must not show later either: stopLoading has to cancel
    // the waiting timer, not just reset the flag.
    advance(100);
    act(hook.current.stopLoading);
    advance(1000);
    expect(hook.current.loading).toBe(false);
    act(hook.current.startLoading);
    advance(299);
    expect(hook.current.loading).toBe(false);
    advance(1);
    expect(hook.current.loading).toBe(true);
    act(hook.current.stopLoading);
    // With a delay of 0 the load shows without any timer, so no time is advanced here.
    hook.rerender(0);
    act(hook.current.startLoading);
    expect(hook.current.loading).toBe(true);
  });

  it('reports focus that rests', () => {
    const hook = renderHook(
      ({focused, shouldDelay}: {focused: boolean; shouldDelay: boolean}) =>
        useDelayedFocus(focused, {shouldDelay}),
      {focused: true, shouldDelay: true},
      {strict},
    );
    // Focus lost after 90 of 100 ms must not count towards the next one: after the return, 99 ms
    // are still too few and the hundredth reports it.
    advance(90);
    hook.rerender({focused: false, shouldDelay: true});
    advance(500);
    hook.rerender({focused: true, shouldDelay: true});
    advance(99);
    expect(hook.current.obtainedFocus).toBe(false);
    advance(1);
    expect(hook.current.obtainedFocus).toBe(true);
    hook.rerender({focused: false, shouldDelay: true});
    expect(hook.current.obtainedFocus).toBe(false);
    // Focus that comes back has to rest anew, even though the previous one had already been
    // reported.
    hook.rerender({focused: true, shouldDelay: true});
    expect(hook.current.obtainedFocus).toBe(false);
    hook.rerender({focused: true, shouldDelay: false});
    expect(hook.current.obtainedFocus).toBe(true);
  });

  it('limits the rate of calls to the latest callback', () => {
    const calls: string[] = [];
    const hook = renderHook(
      (name: string) => {
        // Each entry names the render its callback came from and the value passed, so a stale
        // callback shows as an a where a b is due.
        const log = (kind: string) => (value: number) => void calls.push(`${kind} ${name}${value}`);
        return {
          debounced: useDebounce(log('debounce'), 100),
          throttled: useThrottle(log('throttle'), 100),
          leading: useLeadingPassDebounce(log('leading'), {delay: 100}),
          lodash: useLodashDebounce(log('lodash'), 100),
        };
      },
      'a',
      {strict},
    );
    const limited = Object.values(hook.current);
    for (const call of limited) void call(1);
    hook.rerender('b');
    for (const call of limited) void call(2);
    advance(100);
    // The first call of the throttled and the leading function runs at once, still with a. Call 2
    // is dropped by the throttle, while the other three run it at the end of the period with the
    // callback of the later render.
    expect(calls.toSorted()).toEqual(['debounce b2', 'leading a1', 'leading b2', 'lodash b2', 'throttle a1']);
    calls.length = 0;
    hook.current.leading(3);
    hook.current.leading(4);
    hook.current.lodash(3);
    // Call 3 of the leading function has already gone through; its call 4 and the lodash call
    // still wait and must be dropped with the component.
    hook.unmount();
    advance(1000);
    expect(calls).toEqual(['leading b3']);
  });
});

// The cases lie on both sides of the points where the rounding changes. At 100 minutes hours are
// rounded, so the wording holds for (100 + 30) % 60 = 10 minutes; at 89 minutes it holds for 89 %
// 60 = 29.
it.each([
  {left: 2.25 * msInDay, wait: 0.75 * msInDay},
  {left: 1.25 * msInDay, wait: 0.25 * msInDay},
  {left: 100 * msInMin, wait: 10 * msInMin},
  {left: 89 * msInMin, wait: 29 * msInMin},
  {left: 61 * msInMin, wait: msInMin},
  {left: msInHour, wait: 0},
  {left: 59.5 * msInMin, wait: 0.5 * msInMin},
])('renders $left ms before the end again after $wait ms', ({left, wait}) => {
  const end = Date.now() + left;
  // Computed from the clock in each render, so that a render caused by the timer gets the time
  // then left.
  const hook = renderHook(() => useTimeLeft(end - Date.now()), null);
  const {renders} = hook;
  // One millisecond early nothing may have rendered. A wait of 0 skips this step, as the clock
  // cannot go back by 1.
  if (wait > 0) advance(wait - 1);
  expect(hook.renders).toBe(renders);
  advance(1);
  expect(hook.renders).toBeGreaterThan(renders);
});

it('sets no timer when no time is left', () => {
  renderHook(() => useTimeLeft(0), null);
  expect(vi.getTimerCount()).toBe(0);
});

it('lets one vertical scroll through in each period', () => {
  const hook = renderHook((timeout: number) => useVerticalScrollStale(timeout), 400);
  // The calls fall at 0, 100, 399, 400 and 500 ms. The first passes and opens a period of 400; the
  // one at 400 passes and opens the next, so the one at 500 is ignored.
  const ignored = [0, 100, 299, 1, 100].map(ms => {
    advance(ms);
    return hook.current.shouldIgnoreVerticalScroll();
  });
  expect(ignored).toEqual([false, true, true, false, true]);
  hook.rerender(0);
  expect(hook.current.shouldIgnoreVerticalScroll()).toBe(false);
});

it('measures from a moment', () => {
  const hook = renderHook(() => useTimestamp(5), null);
  expect(hook.current.timestamp()).toBe(5);
  hook.current.capture();
  // The elapsed time is exactly 70 because the fake clock moves performance.now as well.
  advance(70);
  expect(hook.current.elapsed()).toBe(70);
});

it('shows the time in the formats of the user', () => {
  const customer = new EventEmitter();
  const configuration = {timeFormat: 'HH:mm', dateFormat: 'DD/MM/YYYY'};
  installMw({configuration, customer});
  const hook = renderHook(
    (interval: number) => ({
      time: useCurrentTime(interval),
      now: useNowDate(invalidInterval),
      ...useDateTimeFormatter(),
    }),
    10,
  );
  // Kept to show that invalidInterval leaves the date as it was, although the time beside it
  // renders anew.
  const {now} = hook.current;
  expect(hook.current.time).toBe('03:04');
  expect(hook.current.formatDateTime('2031-05-06T07:08:00')).toBe('06/05/2031 07:08');
  advance(60_000);
  expect([hook.current.time, hook.current.now]).toEqual(['03:05', now]);
  // The same emitter is installed again, since the mounted hook hears of the new formats through
  // it. No time passes, so the new text comes from the events alone.
  installMw({configuration: {timeFormat: 'h:mm A', dateFormat: 'YYYY-MM-DD'}, customer});
  act(() => {
    customer.notify(CustomerEvent.TimeFormatChanged);
    customer.notify(CustomerEvent.DateFormatChanged);
  });
  expect(hook.current.time).toBe('3:05 AM');
  expect(hook.current.formatDateTime(new Date(2031, 4, 6, 7, 8))).toBe('2031-05-06 7:08 AM');
});
