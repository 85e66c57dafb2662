/*
 * Loads pages from a fetcher one at a time and keeps three views of them: what is loaded, which
 * indexes are hidden and what is shown. Each change of the first two that should be visible
 * recomputes the third. Scrolling asks for pages through the returned function, and a new fetcher
 * cancels the running request and starts over.
 */
import type {DataFetcher} from '@/components/kit/data';
import {isCancelResponse} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useCancelable, useFunction, useLazyEffect, useSynchronizedState} from '@/foundation/hooks';
import {filterOutIndexes} from '@/foundation/utils';

export interface FetchedItem<Item> {
  data: Item;
  /** Among all loaded items. */
  originalIndex: number;
  /** Among those that are shown. */
  renderIndex: number;
}

interface Content<Item> {
  loaded: readonly Item[];
  /** Their original indexes. */
  hidden: readonly number[];
  shown: readonly FetchedItem<Item>[];
  fetching: boolean;
  isFinished: boolean;
}

/**
 * Render indexes count without gaps: with index 3 hidden, the item with original index 4 is shown
 * at 3.
 */
const getShown = <Item>(loaded: readonly Item[], hidden: readonly number[]): FetchedItem<Item>[] =>
  filterOutIndexes(loaded, hidden).map((item, renderIndex) => ({...item, renderIndex}));

interface Options<Item> {
  tag: string;
  dataFetcher: DataFetcher<Item>;
  onNewData?: ((items: readonly Item[]) => void) | undefined;
  /** A page did not come. */
  onFailure?: (() => void) | undefined;
}

/** The items of a grid, which begin anew with another fetcher. What was shown then stays until others are there. */
export const useFetchedItems = <Item>({tag, dataFetcher, onNewData, onFailure}: Options<Item>) => {
  const [{state: content, getStateSync: getContent}, setContent] = useSynchronizedState<Content<Item>>({
    loaded: [],
    hidden: [],
    shown: [],
    fetching: false,
    isFinished: false,
  });
  const update = (changes: Partial<Content<Item>>): void => setContent({...getContent(), ...changes});
  const getPage = useCancelable(() => dataFetcher.next());

  const fetchNextPage = useFunction(async (): Promise<void> => {
    // Read from the synchronous state, not from the last render, so two calls in a row start one
    // request.
    if (getContent().fetching || getContent().isFinished) return;
    Log.debug(tag, 'Fetching next page');
    update({fetching: true});
    try {
      const {value, done} = await getPage();
      const items = value ?? [];
      const loaded = [...getContent().loaded, ...items];
      const isFinished = Boolean(done) || items.length === 0;
      // The hidden indexes are read anew, as an item may have been hidden while the page was on
      // its way.
      update({loaded, isFinished, fetching: false, shown: getShown(loaded, getContent().hidden)});
      Log.debug(tag, `Fetched ${items.length} new items`);
      onNewData?.(items);
    } catch (failure) {
      // The page was for another content, which is being fetched by now.
      if (isCancelResponse(failure)) return;
      Log.error(tag, 'Error fetching page:', failure);
      // Frees the lock but leaves the end open, so a later call can try again.
      update({fetching: false});
      onFailure?.();
    }
  });

  useLazyEffect(() => {
    // Leaves out the shown items on purpose; they are replaced with the first page. Fetching must
    // be reset, or the call below would return at once.
    update({loaded: [], hidden: [], fetching: false, isFinished: false});
    void fetchNextPage();
    return () => getPage.cancel('Fetching next page cancelled! Changed data fetcher!');
  }, [dataFetcher]);

  const hideItem = useFunction((originalIndex: number): void => {
    const {loaded, hidden: before} = getContent();
    if (before.includes(originalIndex) || originalIndex >= loaded.length) return;
    const hidden = [...before, originalIndex];
    const shown = getShown(loaded, hidden);
    update({hidden, shown});
    // An empty grid cannot be scrolled to its end, so nothing else would ask for more.
    if (shown.length === 0) void fetchNextPage();
  });

  const {loaded, shown, fetching, isFinished} = content;
  return {shown, fetching, isFinished, isStarting: loaded.length === 0, fetchNextPage, hideItem};
};
