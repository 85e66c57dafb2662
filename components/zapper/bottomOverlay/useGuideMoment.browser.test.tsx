/*
 * Runs the hook on fake timers through midnight, a chosen day, a return to the present and a clock
 * that leaps ten days. A stub plays the time bar: it answers scrollToTime with onTimebarScroll,
 * which closes the loop through which the tracked moment advances.
 */
import {NavigationContext} from '@react-navigation/native';
import {act} from 'react';
import {afterEach, expect, it, vi} from 'vitest';
import {focusedNavigation} from '@/components/epg/testing/focusedNavigation';
import {minute} from '@/components/epg/testing/guide';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {installMw} from '@/testing/installMw';
import {createTimebarScale} from './timebarScale';
import {useGuideMoment} from './useGuideMoment';

afterEach(() => void vi.useRealTimers());

it('follows the clock over midnight until a day is chosen, again after "Now", and after days of sleep', async () => {
  vi.useFakeTimers({now: new Date(2026, 4, 20, 23, 59)});
  installMw({configuration: {epgPastRange: 1, epgFutureRange: 2}});
  const hook = renderHook(useGuideMoment, undefined, {
    wrap: children => <NavigationContext value={focusedNavigation}>{children}</NavigationContext>,
  });
  hook.current.timebar.current = {
    scrollToTime: time => {
      const {positionOf, timeAt} = createTimebarScale(hook.current.dates);
      // The answer waits for a microtask, so the caller's own state updates come first, and it
      // passes through the scale's rounding.
      queueMicrotask(() => hook.current.onTimebarScroll(timeAt(positionOf(time))));
    },
  };
  const wait = async (minutes: number) => {
    // Five seconds a step, each in its own act, so that React can render between ticks.
    for (let step = 0; step < 12 * minutes; step++) await act(() => vi.advanceTimersByTimeAsync(minute / 12));
  };
  const shown = () => [
    hook.current.dates[hook.current.dayIndex]?.getDate(),
    hook.current.moment.toTimeString().slice(0, 5),
  ];

  await wait(2.5);
  expect(shown()).toEqual([21, '00:01']);
  await act(async () => hook.current.onDayChosen(0));
  await wait(2);
  // Two more minutes change nothing, since choosing a day ended the tracking; the time of day is
  // kept.
  expect([...shown(), hook.current.moment.getDate()]).toEqual([20, '00:01', 20]);
  // A day outside the list, which the hook ignores.
  act(() => hook.current.onTimebarScroll(new Date(2026, 4, 30)));
  await act(async () => hook.current.scrollToNow());
  await wait(2.25);
  expect(shown()).toEqual([21, '00:05']);

  await act(async () => hook.current.onDayChosen(0));
  // The clock leaps, and the chosen 20th drops out of the new list, so the hook returns to the
  // present.
  vi.setSystemTime(new Date(2026, 4, 30, 12));
  await wait(1);
  expect(hook.current.dates.map(date => date.getDate())).toEqual([29, 30, 31, 1]);
  expect(shown()).toEqual([30, '12:00']);
  hook.unmount();
});
