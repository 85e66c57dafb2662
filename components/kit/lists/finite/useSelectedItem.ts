/*
 * Keeps the index of the selected item and moves the focus to it when the selecting function
 * changes. It tries the focused item first, then the items already known, and at last a cancelable
 * search through further pages. The viewer has priority: a move during the search keeps the focus
 * where the viewer took it.
 */
import {useState} from 'react';
import {toRenderIndex, type usePagedDataSource} from '@/components/kit/data';
import {isCancelResponse} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useCancelable, useLazyEffect, useSafeAwait, useUnmountEffect} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import type {FocusIndex} from './FiniteListProps';

type Data = ReturnType<typeof usePagedDataSource>;

interface Options<Item> extends Pick<Data, 'initializeItemsData' | 'getFirstPagePromise'> {
  isItemSelected: ((item: Item) => boolean) | undefined;
  hiddenIndexes: readonly number[] | undefined;
  getFocusedItem: () => Item | undefined;
  getFocusedIndex: () => number;
  /** Grows with everything that the viewer does. */
  getMovesCount: () => number;
  canFocus: (index: number) => boolean;
  focusIndex: FocusIndex;
  findItemIndex: (isWanted: (item: Item) => boolean) => number;
  fetchAndFindItemIndex: (isWanted: (item: Item) => boolean) => Promise<number>;
}

/** Goes to the selected item whenever another one is selected, and fetches pages until it has come. */
export const useSelectedItem = <Item>({
  isItemSelected,
  hiddenIndexes,
  getFocusedItem,
  getFocusedIndex,
  getMovesCount,
  canFocus,
  focusIndex,
  findItemIndex,
  fetchAndFindItemIndex,
  initializeItemsData,
  getFirstPagePromise,
}: Options<Item>): number => {
  const safeAwait = useSafeAwait();
  const [selectedIndex, setSelectedIndex] = useState(-1);
  const search = useCancelable(async (isSelected: (item: Item) => boolean) => {
    await safeAwait(getFirstPagePromise());
    return fetchAndFindItemIndex(isSelected);
  });
  useUnmountEffect(search.cancel);

  const select = async (isSelected: (item: Item) => boolean): Promise<void> => {
    const focusedItem = getFocusedItem();
    // Where this holds the focus is already right, so only the index is recorded and nothing
    // scrolls.
    if (!isDesktopBrowser && focusedItem !== undefined && isSelected(focusedItem)) {
      setSelectedIndex(getFocusedIndex());
      return;
    }
    const known = toRenderIndex(findItemIndex(isSelected), hiddenIndexes);
    if (canFocus(known)) {
      await focusIndex(known);
      setSelectedIndex(known);
      return;
    }
    initializeItemsData();
    // Taken before the wait and compared after it. If the count goes from 4 to 5 meanwhile, the
    // found item is still recorded as selected, but the focus stays on the current index, without
    // animation.
    const movesCount = getMovesCount();
    const found = toRenderIndex(await search(isSelected), hiddenIndexes);
    const isFree = found >= 0 && movesCount === getMovesCount();
    // In any case the items come back in the place of the placeholders.
    await focusIndex(isFree ? found : getFocusedIndex(), {animated: isFree, force: true});
    // An unsuccessful search leaves the former selected index in place.
    if (found >= 0) setSelectedIndex(found);
  };
  useLazyEffect(() => {
    // The older search must end before the next begins, or its late result could move the focus to
    // an item no longer selected. This comes before the check for undefined, so dropping the
    // selection also stops the search.
    search.cancel();
    if (!isItemSelected) return;
    select(isItemSelected).catch((failure: unknown) => {
      if (!isCancelResponse(failure))
        Log.info('FiniteList', 'The search for the selected item ended', failure);
    });
  }, [isItemSelected]);
  return selectedIndex;
};
