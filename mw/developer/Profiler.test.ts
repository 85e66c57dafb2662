import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {Profiler} from './Profiler';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

it('writes the time since the start and since the previous mark', () => {
  const write = vi.spyOn(Log, 'profiler').mockImplementation(() => {});
  Profiler.entry('chain', 'too early');
  Profiler.start('chain', 'a', 'b');
  vi.advanceTimersByTime(30);
  Profiler.entry('chain', 'first');
  vi.advanceTimersByTime(12);
  Profiler.entry('chain', 'second');
  const sinceLoad = expect.any(Number);
  expect(write.mock.calls).toEqual([
    ['Profiler', 'end: no such profile', 'chain', ['too early'], sinceLoad],
    ['Profiler', 'start', 'chain', ['a', 'b'], sinceLoad],
    ['Profiler', 'chain', ['first'], sinceLoad, 30, ''],
    ['Profiler', 'chain', ['second'], sinceLoad, 42, 12],
  ]);
});
