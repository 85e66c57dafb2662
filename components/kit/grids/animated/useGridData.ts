/*
 * Supplies the grid with its items and asks for more as the offset nears their end. Items come
 * from useFetchedItems; while it starts anew, the former ones are handed out in their place. The
 * layout turns their number into a height, from which the need for another page follows.
 */
import {useState} from 'react';
import {useFetchedItems} from '@/components/kit/data';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useLazyEffect} from '@/foundation/hooks';
import type {GridLayout} from './gridLayout';
import type {ReanimatedGridProps} from './ReanimatedGridProps';

const TAG = 'UseGridData';

type Options<Item> = Pick<
  ReanimatedGridProps<Item>,
  'dataFetcherFactory' | 'dataEvents' | 'onNewData' | 'onDataFetcherStateChanged'
> & {
  scrollOffset: number;
  gridHeight: number;
  layout: GridLayout;
};

/** Fetches a page whenever the end of what is shown comes near. */
export const useGridData = <Item>({scrollOffset, gridHeight, layout, dataEvents, ...data}: Options<Item>) => {
  const {itemsPerRow, rowsPerScreen, rowHeight, getNumberOfRows} = layout;
  const {items, isStarting, isFinished, fetchNextPage, hideItem} = useFetchedItems({
    ...data,
    tag: TAG,
    row: 0,
    onRefresh: doNothing,
    ...dataEvents,
  });
  // What was shown stays until something else is there.
  const [last, setLast] = useState(items);
  // Set while rendering, so React renders again before anything outdated is shown. The comparison
  // keeps this from repeating.
  if (!isStarting && last !== items) setLast(items);
  const itemsData = isStarting ? last : items;

  const end = getNumberOfRows(itemsData.length) * rowHeight;
  // With rows of 200 and a height of 620, 40 tiles in fives end at 1600, and the next page is due
  // once the offset passes 780. An empty list is near its end as soon as the grid has a size.
  const isNearEnd = gridHeight > 0 && itemsPerRow > 0 && end - scrollOffset - gridHeight < rowHeight;
  // A short page can leave the end still near; the new items then run this again.
  useLazyEffect(() => {
    if (!isNearEnd) return;
    Log.debug(TAG, 'Distance to end of content less than item height, fetching next page...');
    void fetchNextPage();
  }, [isNearEnd, items]);

  return {
    itemsData,
    fetching: isStarting || (isNearEnd && !isFinished),
    isFinished,
    hideItem,
    getNumberOfPages: (): number =>
      rowsPerScreen > 0 ? Math.ceil(getNumberOfRows(itemsData.length) / rowsPerScreen) : 0,
    getLastRenderIndex: (): number => itemsData.length - 1,
  };
};
