/*
 * Drives the hook with fake timers through several inputs to show that it waits, ignores a late
 * answer and recovers from a failure.
 */
import {act} from 'react';
import {afterEach, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {useSettledLoad} from './useSettledLoad';

afterEach(() => void vi.useRealTimers());

it('loads once its input rests, shows only the latest answer, and asks again after a failure', async () => {
  vi.useFakeTimers();
  const wait = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));
  const slow = createPromise<string[]>();
  const load = vi.fn(async (day: string) => (day === 'slow' ? slow.promise : [day]));
  const onError = vi.fn();
  // 'skipped' is replaced before its 250 ms are over, so it is never loaded.
  const hook = renderHook((day: string) => useSettledLoad(() => load(day), onError, [day]), 'skipped');
  for (const day of ['slow', 'quick']) {
    hook.rerender(day);
    await wait(250);
  }
  // The older request answers after the newer one, and its items must not replace ['quick'].
  slow.resolve(['slow']);
  await wait(0);
  expect([load.mock.calls.flat(), hook.current]).toEqual([
    ['slow', 'quick'],
    {items: ['quick'], isLoading: false},
  ]);

  load.mockRejectedValueOnce('offline');
  hook.rerender('failing');
  await wait(250);
  expect([onError.mock.calls, hook.current]).toEqual([[['offline']], {items: [], isLoading: true}]);
  // The rejection was for one call only, so the repeat gets ['failing'].
  await wait(3000);
  expect(hook.current).toEqual({items: ['failing'], isLoading: false});
  hook.unmount();
});
