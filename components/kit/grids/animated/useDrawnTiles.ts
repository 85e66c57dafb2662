import {startTransition, useLayoutEffect, useMemo, useRef, useState} from 'react';
import {useDebouncedRender, useFunction, useLazyEffect, usePlaceholdersData} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import type {Direction} from '@/foundation/ui/constants';
import {range} from '@/foundation/utils';
import type {GridLayout} from './gridLayout';
import type {FetchedItem} from '../useFetchedItems';

const renderDelay = isDesktopBrowser ? 0 : 300;

interface Drawn<Item> {
  items: readonly FetchedItem<Item>[];
  placeholders: readonly number[];
}

interface DrawnTiles<Item> extends Drawn<Item> {
  isOnPage: (index: number) => boolean;
  /** For a key that waits for its tile: the grid may not come to rest for long. */
  drawNow: () => void;
}

interface Options<Item> {
  layout: GridLayout;
  itemsData: readonly FetchedItem<Item>[];
  scrollOffset: number;
  direction: Direction;
  placeholdersSupported: boolean;
  isFinished: boolean;
  getLastRenderIndex: () => number;
  getNumberOfPages: () => number;
}

/**
 * The tiles around the view. While they cover it, others are drawn only once the grid has come to rest; what is
 * missing in the view is drawn as soon as there is time between two keys.
 */
export const useDrawnTiles = <Item>({
  layout,
  itemsData,
  scrollOffset,
  direction,
  placeholdersSupported,
  isFinished,
  getLastRenderIndex,
  getNumberOfPages,
}: Options<Item>): DrawnTiles<Item> => {
  const [drawn, setDrawn] = useState<Drawn<Item>>({items: [], placeholders: []});
  const {begin, end} = layout.getDrawnRange(scrollOffset, itemsData.length);
  const batch = useMemo(() => itemsData.slice(begin, end), [itemsData, begin, end]);

  const screenful = layout.itemsPerRow * layout.rowsPerScreen;
  const {updatePlaceholdersData, getPlaceholdersIndexRange} = usePlaceholdersData({
    itemsData,
    itemsDataBatch: batch,
    navigationDirection: direction,
    placeholdersSupported,
    initialPlaceholdersCount: screenful,
    additionalPlaceholdersThreshold: screenful,
    additionalPlaceholdersCount: 2 * screenful,
    isDataSourceFinished: isFinished,
    getLastRenderIndex,
    getNumberOfPages,
  });
  const draw = useFunction((): void => {
    updatePlaceholdersData();
    const {beginIndex, endIndex} = getPlaceholdersIndexRange() ?? {beginIndex: 0, endIndex: 0};
    const placeholders = range(endIndex - beginIndex, beginIndex);
    startTransition(() => setDrawn({items: batch, placeholders}));
  });

  const {scheduleRender, cancelRender} = useDebouncedRender({render: draw, timeout: renderDelay});
  useLazyEffect(() => {
    cancelRender();
    const inView = layout.getRangeInView(scrollOffset, itemsData.length);
    const isCovered = itemsData.slice(inView.begin, inView.end).every(item => drawn.items.includes(item));
    if (itemsData.length > 0 && isCovered) void scheduleRender();
    else draw();
  }, [batch, direction, screenful, isFinished, placeholdersSupported]);

  // Also a drawing that is given up for a newer one passes here; only what has come to the page counts.
  const onPage = useRef(drawn.items);
  useLayoutEffect(() => {
    onPage.current = drawn.items;
  }, [drawn]);
  const isOnPage = (index: number): boolean => onPage.current.some(({renderIndex}) => renderIndex === index);
  const drawNow = (): void => {
    cancelRender();
    draw();
  };
  return {...drawn, isOnPage, drawNow};
};
