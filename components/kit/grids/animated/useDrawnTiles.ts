/*
 * Decides which tiles and placeholders are rendered for the present offset. The layout turns the
 * offset into a range of indexes, and the items in it form a batch. An effect compares what is in
 * view with what was drawn last and puts the batch into state, now or after a delay. On a
 * television that state passes through one more hook, which hands the tiles on in steps.
 */
import {startTransition, useMemo, useState} from 'react';
import type {FetchedItem} from '@/components/kit/data';
import {useDrawnItems} from '@/components/kit/swimlanes/animated/useDrawnItems';
import {useDebouncedRender, useFunction, useLazyEffect, usePlaceholdersData} from '@/foundation/hooks';
import {isDesktopBrowser, isTV} from '@/foundation/platform';
import type {Direction} from '@/foundation/ui/constants';
import {range} from '@/foundation/utils';
import type {GridLayout} from './gridLayout';

const renderDelay = isDesktopBrowser ? 0 : 300;

// A television gets to them a few at a time, so that keys come in between.
const useSteps: typeof useDrawnItems = isTV ? useDrawnItems : content => content;

interface Drawn<Item> {
  items: readonly FetchedItem<Item>[];
  placeholders: readonly number[];
}

interface Options<Item> {
  layout: GridLayout;
  itemsData: readonly FetchedItem<Item>[];
  focusedIndex: number;
  scrollOffset: number;
  direction: Direction;
  placeholdersSupported: boolean;
  isFinished: boolean;
  getLastRenderIndex: () => number;
  getNumberOfPages: () => number;
}

/**
 * The tiles around the view. While they cover it, others are drawn only once the grid has come to rest; what is
 * missing in the view is drawn as soon as there is time between two keys, and the focused tile at once.
 */
export const useDrawnTiles = <Item>({
  layout,
  itemsData,
  focusedIndex,
  scrollOffset,
  direction,
  placeholdersSupported,
  isFinished,
  getLastRenderIndex,
  getNumberOfPages,
}: Options<Item>): Drawn<Item> => {
  const [drawn, setDrawn] = useState<Drawn<Item>>({items: [], placeholders: []});
  const {begin, end} = layout.getDrawnRange(scrollOffset, itemsData.length);
  // Keeps its identity while the range does. The effect below depends on it, so movement within a
  // row starts no new drawing.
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
  // Items are compared by identity, so a focused tile whose item was replaced counts as missing
  // too. A focus outside the batch does not.
  const isFocusMissing = batch.some(item => item.renderIndex === focusedIndex && !drawn.items.includes(item));
  const draw = useFunction((): void => {
    updatePlaceholdersData();
    const {beginIndex, endIndex} = getPlaceholdersIndexRange() ?? {beginIndex: 0, endIndex: 0};
    const placeholders = range(endIndex - beginIndex, beginIndex);
    const show = () => setDrawn({items: batch, placeholders});
    // The focused tile is an urgent update; the rest is a transition, which React may interrupt
    // for a key.
    if (isFocusMissing) show();
    else startTransition(show);
  });

  const inView = layout.getRangeInView(scrollOffset, itemsData.length);
  const {scheduleRender, cancelRender} = useDebouncedRender({render: draw, timeout: renderDelay});
  useLazyEffect(() => {
    // A drawing still waiting from an earlier run gives way to the decision made here.
    cancelRender();
    // An empty view counts as covered, hence the check of the length below: with no items yet,
    // placeholders are drawn without delay.
    const isCovered = itemsData.slice(inView.begin, inView.end).every(item => drawn.items.includes(item));
    if (itemsData.length > 0 && isCovered) void scheduleRender();
    else draw();
  }, [batch, isFocusMissing, direction, screenful, isFinished, placeholdersSupported]);

  // New placeholders alone leave this object as it is.
  const content = useMemo(() => ({items: drawn.items, revision: 0}), [drawn.items]);
  // The hook is chosen once when the module loads, so the order of hooks cannot change between
  // renders.
  const {items} = useSteps(content, index => index >= inView.begin && index < inView.end, focusedIndex);
  return {items, placeholders: drawn.placeholders};
};
