/*
 * Checks that an unusable interval is replaced by the shortest one.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {doNothing} from '@/foundation/core/functions';
import {ScheduledInterval} from './ScheduledInterval';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([0, -1, Number.NaN])('an interval of %d makes no storm', async interval => {
  const onIntervalTick = vi.fn();
  const scheduled = new ScheduledInterval({
    startDate: new Date(),
    interval,
    onIntervalStarted: doNothing,
    onIntervalTick,
  });
  await vi.advanceTimersByTimeAsync(60_000);
  // Sixty seconds at ten seconds each make six ticks. `NaN` gets there too, since a comparison
  // with it is false.
  expect(onIntervalTick).toHaveBeenCalledTimes(6);
  scheduled.clear();
});
