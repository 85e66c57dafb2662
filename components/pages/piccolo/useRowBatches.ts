import {useMemo, useState} from 'react';
import {DataFetcherState, hasPlace} from '@/components/kit/data';
import {useEffectOnceWhen} from '@/components/kit/focus';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';

const TAG = 'MediaTileSwimlanesStack';

/** How many rows of a page are in its list: a screenful at first, another at each end, and one more for each empty row. */
export const useRowBatches = (total: number, batchSize: number, onReady: (() => void) | undefined) => {
  const [requested, setRequested] = useState(batchSize);
  /** Whether a row has data, once it knows. */
  const [reports, setReports] = useState<ReadonlyMap<number, boolean>>(new Map());
  const emptyRows = useMemo(
    () => [...reports].flatMap(([row, hasData]) => (hasData ? [] : [row])),
    [reports],
  );
  const rowCount = Math.min(total, requested + emptyRows.length);
  useEffectOnceWhen(() => onReady?.(), reports.size >= rowCount);

  return {
    rowCount,
    emptyRows,
    hasData: (row: number) => reports.get(row) === true,
    onDataFetcherStateChanged: useFunction((state: DataFetcherState, row: number) => {
      const hasData = hasPlace(state);
      if (!hasData && state !== DataFetcherState.NoData) return;
      if (!hasData)
        Log.debug(TAG, `onDataFetcherStateChanged: empty row: ${row}. Empty rows:`, [...emptyRows, row]);
      setReports(before => (before.get(row) === hasData ? before : new Map(before).set(row, hasData)));
      // A row that fills after all must not push the last one out of the list.
      if (hasData && emptyRows.includes(row)) setRequested(count => count + 1);
    }),
    onEndReached: useFunction(() => {
      if (rowCount >= total) return;
      Log.debug(TAG, 'onEndReached, increasing loaded swimlanes');
      setRequested(count => count + batchSize);
    }),
  };
};
