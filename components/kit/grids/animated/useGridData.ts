import {Log} from '@/foundation/core/log';
import {useLazyEffect} from '@/foundation/hooks';
import type {DataFetcher} from '@/components/kit/data';
import {useFetchedItems} from '../useFetchedItems';
import type {GridLayout} from './gridLayout';

const TAG = 'UseGridData';

interface Options<Item> {
  dataFetcher: DataFetcher<Item>;
  scrollOffset: number;
  gridHeight: number;
  layout: GridLayout;
  onNewData: ((items: readonly Item[]) => void) | undefined;
  onFailure: (() => void) | undefined;
}

/** Fetches a page whenever the end of what is shown comes near. */
export const useGridData = <Item>({
  dataFetcher,
  scrollOffset,
  gridHeight,
  layout,
  onNewData,
  onFailure,
}: Options<Item>) => {
  const {itemsPerRow, rowsPerScreen, rowHeight, getNumberOfRows} = layout;
  const {
    shown: itemsData,
    fetching,
    isFinished,
    isStarting,
    fetchNextPage,
    hideItem,
  } = useFetchedItems({tag: TAG, dataFetcher, onNewData, onFailure});

  useLazyEffect(() => {
    if (gridHeight === 0 || itemsPerRow === 0 || isStarting || isFinished) return;
    const contentHeight = getNumberOfRows(itemsData.length) * rowHeight;
    const distance = contentHeight - (scrollOffset + gridHeight);
    Log.debug(
      TAG,
      `contentHeight: ${contentHeight}, scrollOffset: ${scrollOffset}, gridHeight: ${gridHeight}, distanceToEndOfContent: ${distance}`,
    );
    if (distance >= rowHeight) return;
    Log.debug(TAG, 'Distance to end of content less than item height, fetching next page...');
    void fetchNextPage();
  }, [scrollOffset, gridHeight, rowHeight, itemsPerRow, itemsData]);

  return {
    itemsData,
    fetching,
    isFinished,
    hideItem,
    getNumberOfPages: (): number =>
      rowsPerScreen > 0 ? Math.ceil(getNumberOfRows(itemsData.length) / rowsPerScreen) : 0,
    getLastRenderIndex: (): number => itemsData.length - 1,
  };
};
