import {useRef} from 'react';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useFunction, useLazyEffect, useLazyValue} from '@/foundation/hooks';
import type {RenderWindow} from './stackGeometry';
import type {VisibleRow} from './useStackRows';
import type {VerticalStackProps} from './VerticalStackProps';

/** Tells the host of a stack how the loading goes on. Answers the way in for the first item of each row. */
export const useStackReports = <Item>(
  {rows, onReady, onRowsHeightsChange, onFirstRowDataAvailable}: VerticalStackProps<Item>,
  visibleRows: readonly VisibleRow[],
  {beginIndex, endIndex}: RenderWindow,
) => {
  const readyRows = useRef<unknown>(undefined);
  const isLoaded = visibleRows
    .slice(beginIndex, Math.max(endIndex, beginIndex + 1))
    .every(row => row.isLoaded);
  useLazyEffect(() => {
    if (!isLoaded || readyRows.current === rows) return;
    readyRows.current = rows;
    onReady?.();
  }, [isLoaded, rows]);

  const heights = visibleRows.map(row => row.height);
  useLazyEffect(() => {
    onRowsHeightsChange?.(heights);
  }, [heights.join(), rows]);

  useLazyEffect(() => {
    Log.debug(
      'AnimatedVerticalStack',
      'Rendered rows:',
      visibleRows.slice(beginIndex, endIndex + 1).map(row => row.id),
    );
  }, [beginIndex, endIndex, visibleRows.length]);

  // A row may become the first one after its data have come.
  const firstItems = useLazyValue(() => new Map<string | undefined, Item>());
  const firstId = visibleRows[0]?.id;
  useChangeEffect(() => {
    const item = firstItems.get(firstId);
    if (item !== undefined) onFirstRowDataAvailable?.(item);
  }, [firstId]);
  return useFunction((index: number, item: Item): void => {
    const id = rows[index]?.id;
    firstItems.set(id, item);
    if (id === firstId) onFirstRowDataAvailable?.(item);
  });
};
