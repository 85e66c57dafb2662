import {useChangeEffect, useFunction, useSynchronizedState} from '@/foundation/hooks';
import type {VisibleRow} from './useStackRows';

/**
 * The focus is kept by its place among all rows: it stays on its row when one above comes or goes, and passes to the
 * next one when its own goes. Indexes here count the visible rows.
 */
export const useFocusedRow = (visibleRows: readonly VisibleRow[]) => {
  const [{state: wanted, getStateSync}, setWanted] = useSynchronizedState(0);
  const find = (index: number): number => {
    const found = visibleRows.findIndex(row => row.index >= index);
    return found >= 0 ? found : Math.max(0, visibleRows.length - 1);
  };
  const focusedIndex = find(wanted);
  const shown = visibleRows[focusedIndex]?.index ?? 0;
  // Else a row that comes back would draw the focus to itself.
  useChangeEffect(() => {
    if (getStateSync() === wanted) setWanted(shown);
  }, [shown]);

  return {
    focusedIndex,
    getFocusedIndex: useFunction(() => find(getStateSync())),
    focusRow: useFunction((visibleIndex: number): void => {
      const row = visibleRows[visibleIndex];
      if (row) setWanted(row.index);
    }),
  };
};
