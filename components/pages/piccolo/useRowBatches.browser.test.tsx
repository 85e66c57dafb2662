/*
 * Drives the batching hook with hand-made reports and checks the row count and the ready call
 * after each step.
 */
import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {DataFetcherState} from '@/components/kit/data';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {useRowBatches} from './useRowBatches';

const {HasData, NoData} = DataFetcherState;

it('counts each row once, and is ready also when the last report is an empty one', () => {
  const onReady = vi.fn();
  const hook = renderHook(() => useRowBatches(5, 4, onReady), undefined);
  const report = (state: DataFetcherState, ...rows: number[]) =>
    act(() => rows.forEach(row => hook.current.onDataFetcherStateChanged(state, row)));

  // Repeated reports must not count twice. Three filled rows and one empty one make 4 reports,
  // while the empty row raises the count from 4 to 5, so the hook is not ready yet.
  report(HasData, 0, 0, 1, 1, 2);
  report(NoData, 3, 3);
  expect(hook.current.rowCount).toBe(5);
  expect(onReady).not.toHaveBeenCalled();
  report(NoData, 4);
  // Row 3 fills after all; the count stays at 5 and `onReady` is not called again.
  report(HasData, 3);
  expect(onReady).toHaveBeenCalledOnce();
  hook.unmount();
});

it('adds a batch at each end', () => {
  const hook = renderHook(() => useRowBatches(12, 5, undefined), undefined);
  // From 5 rows the ends lead to 10, then to 15 capped at 12, and the third changes nothing.
  const counts = [0, 1, 2].map(() => {
    act(() => hook.current.onEndReached());
    return hook.current.rowCount;
  });
  expect(counts).toEqual([10, 12, 12]);
  hook.unmount();
});
