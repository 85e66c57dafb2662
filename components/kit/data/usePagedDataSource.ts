/*
 * Turns the pages of a data source into the mapped items of a window around the viewer's current
 * item. A new source, a change of pending, page length or hidden items, or a move to another page
 * leads to fetchWindow, which reads, maps and stores the items and then reports the state. Refs
 * hold the viewer's place, the newest fetch and the newest revision, so that asynchronous work can
 * see what has changed since it began. A fetch that was overtaken shows nothing and hands on the
 * promise of the newer one.
 */
import {useRef, useState} from 'react';
import {createVoidPromise} from '@/foundation/core/async';
import {
  useChangeEffect,
  useEffectOnce,
  useFunction,
  useLazyRef,
  useLeadingPassDebounce,
  useSafeAwait,
} from '@/foundation/hooks';
import {awaitInteractions} from '@/foundation/hooks/interactions';
import {DataFetcherState, type DataFetcherFactory} from './DataFetcher';
import {useHeaderActions, type HeaderAction} from './HeaderAction';
import type {DataEvents} from './MetaEvent';
import * as pages from './pageWindow';
import {defaultDataRefreshDebounceDelay} from './useDataEvents';
import {useDataFetcherState} from './useDataFetcherState';
import {useDataSource} from './useDataSource';

/** What a row or list takes from its owner to get its items. */
export type PagedDataProps<Item> = {[Key in keyof DataEvents]?: DataEvents[Key] | undefined} & {
  dataFetcherFactory?: DataFetcherFactory<Item> | undefined;
  /** While true nothing is fetched. */
  pending?: boolean | undefined;
  /** With each change the items are drawn again. */
  extraData?: unknown;
  staticHeaderActions?: readonly HeaderAction[] | undefined;
};

type Options<Item, ItemData> = PagedDataProps<Item> & {
  /** Of the list; the fetcher's pages have a length of their own. */
  itemsPerPage: number;
  /**
   * Counts at the first render; a later change does not move the viewer.
   */
  initialItemIndex?: number | undefined;
  dataSourceCacheTag?: string | undefined;
  /** The list's number among the rows of its page. */
  dataSourceId?: number | undefined;
  calculatePagesRange?: ((page: number) => pages.PagesRange) | undefined;
  /** Stands in the list until the first items come. */
  createInitialItemsData?: (() => readonly ItemData[]) | undefined;
  /**
   * A result of undefined leaves the item out. The render indexes of the others do not move up, as
   * they are set before mapping.
   */
  mapItem: (item: Item, originalIndex: number, renderIndex: number) => ItemData | undefined;
  /**
   * Gets the mapped items just before they are stored, also when there are none.
   */
  processItemsData?: ((itemsData: readonly ItemData[]) => void) | undefined;
  /** Items that the list does not show. */
  hiddenIndexes?: readonly number[] | undefined;
  /**
   * Called when the source or pending changes, since the indexes refer to the items that were
   * there before.
   */
  clearHiddenIndexes?: (() => void) | undefined;
  dataEventsActive?: boolean | undefined;
  dataRefreshDebounceDelay?: number | undefined;
  /**
   * May hear the same state twice in a row, when a renewed source has replaced the content.
   */
  onDataFetcherStateChanged?: ((state: DataFetcherState, dataSourceId: number) => void) | undefined;
  onEmpty?: (() => void) | undefined;
};

/**
 * Both values sit in one state, so that a new revision is drawn together with the items that were
 * read for it.
 */
type Shown<ItemData> = {
  itemsData: readonly ItemData[];
  /** Another number: the same items may look different now. */
  revision: number;
};

/** Holds the pages around the item on which the viewer is, and keeps them up to date. */
export const usePagedDataSource = <Item, ItemData>({
  dataFetcherFactory,
  itemsPerPage,
  initialItemIndex = 0,
  dataSourceCacheTag,
  dataSourceId = 0,
  pending = false,
  extraData,
  calculatePagesRange = pages.calculatePagesRange,
  createInitialItemsData,
  mapItem,
  processItemsData,
  hiddenIndexes,
  clearHiddenIndexes,
  staticHeaderActions,
  dataEventsActive,
  dataRefreshDebounceDelay: delay = defaultDataRefreshDebounceDelay,
  onDataFetcherStateChanged,
  onEmpty,
  ...dataEvents
}: Options<Item, ItemData>) => {
  const [{itemsData, revision}, setShown] = useState<Shown<ItemData>>({itemsData: [], revision: 0});
  const [dataFetcherState, changeState] = useDataFetcherState(state =>
    onDataFetcherStateChanged?.(state, dataSourceId),
  );
  const [headerAction, setHeaderAction] = useState<HeaderAction | undefined>(undefined);
  const headerActions = useHeaderActions(staticHeaderActions, headerAction);
  const safeAwait = useSafeAwait();
  // The held source makes the effects below run, while the ref tells asynchronous code which
  // source counts at this moment.
  const {
    source: heldSource,
    isRenewal,
    latest: dataSource,
  } = useDataSource({
    ...dataEvents,
    dataFetcherFactory,
    tag: dataSourceCacheTag,
    row: dataSourceId,
    active: dataEventsActive,
    delay,
    onRefresh: async () => {
      await safeAwait(awaitInteractions());
      readAgain();
    },
  });

  // An index among the shown items, with hidden ones not counted. As a ref it can change without a
  // new drawing.
  const currentItem = useRef(Math.max(0, initialItemIndex));
  // Goes up when a new reading is asked for, but reaches the state with the items. If that fetch
  // is overtaken, the next one carries the number.
  const newestRevision = useRef(0);
  // Stays true when the viewer goes back to the start, until the source or pending changes.
  const lastPageFetched = useRef(false);
  /** The next window holds the same content, read again: that counts as a change of state. */
  const isReplacing = useRef(false);
  const firstPageRef = useLazyRef(createVoidPromise);
  const newestFetchRef = useLazyRef(() => Promise.resolve());

  const getLastOriginalIndex = useFunction(() => dataSource.current?.getLastItemIndex() ?? -1);
  const getLastRenderIndex = useFunction(() => pages.toRenderIndex(getLastOriginalIndex(), hiddenIndexes));
  const getPage = (index: number): number => Math.floor(index / itemsPerPage);

  const initializeItemsData = useFunction((): void => {
    if (!createInitialItemsData) return;
    const initialData = createInitialItemsData();
    setShown(shown => ({...shown, itemsData: initialData}));
  });

  // Reads the window around currentItem and makes itself the newest fetch. The inner name lets it
  // start over when the list has become shorter.
  const fetchWindow = useFunction(function fetchAround(): Promise<void> {
    const source = dataSource.current;
    if (!source || pending) return Promise.resolve();
    const range = calculatePagesRange(getPage(currentItem.current));
    // Pairs each place in the window with its place in the source: with 0 and 9 hidden, render
    // index 0 belongs to original index 1.
    const indexes = pages.getWindowIndexes(range, itemsPerPage, hiddenIndexes);

    const readItems = async (): Promise<void> => {
      const items = await safeAwait(source.getItems(indexes.map(({originalIndex}) => originalIndex)));
      // Meanwhile the viewer has gone elsewhere, or the items have changed.
      if (newestFetchRef.current !== fetch) return newestFetchRef.current;
      // A fetch for a replaced source ends without showing anything; the effect on heldSource
      // starts the one that counts.
      if (dataSource.current !== source) return undefined;
      // A failure counts as such if there is nothing to show; with some data the window goes on
      // with what has come. The first-page promise resolves here too, or those who wait for it
      // would hang.
      if (source.failed && source.getDataLength() === 0) {
        changeState(DataFetcherState.Failed);
        firstPageRef.current.resolve();
        return undefined;
      }
      const lastIndex = getLastRenderIndex();
      // With 5 items per page, a viewer at 44 is on page 8. If the last index is now 6, on page 1,
      // the window is read again around 6. The page must be a lower one, so this cannot repeat for
      // the same length.
      if (items.length === 0 && lastIndex >= 0 && getPage(lastIndex) < getPage(currentItem.current)) {
        // The list has become shorter than where the viewer was.
        currentItem.current = lastIndex;
        return fetchAround();
      }
      // Items and indexes are matched by position, so the order in which getItems was asked must
      // hold for its answer.
      const itemsData = items.flatMap((item, at) => {
        const index = indexes[at];
        const mapped = index && mapItem(item, index.originalIndex, index.renderIndex);
        return mapped === undefined ? [] : [mapped];
      });
      // The source must be finished and the window must reach past its end: with 5 per page and a
      // last index of 44, an endIndex of 9 gives 45 and passes, while 2 gives 10 and does not.
      if (source.isFinished() && lastIndex >= 0 && range.endIndex * itemsPerPage > lastIndex)
        lastPageFetched.current = true;
      processItemsData?.(itemsData);
      setShown({itemsData, revision: newestRevision.current});
      setHeaderAction(source.getAction());
      const nextState = itemsData.length > 0 ? DataFetcherState.HasData : DataFetcherState.NoData;
      // A renewal skips FetchingFirstPage, so HasData would follow HasData and changeState would
      // report nothing; the owner is told here instead.
      if (isReplacing.current && nextState === dataFetcherState)
        onDataFetcherStateChanged?.(nextState, dataSourceId);
      // Cleared once a window is shown. A fetch that was overtaken or failed leaves the flag for
      // the next.
      isReplacing.current = false;
      changeState(nextState);
      if (itemsData.length === 0) onEmpty?.();
      firstPageRef.current.resolve();
      return undefined;
    };
    // The function runs up to its first await before fetch is assigned. Its comparison with fetch
    // comes after that await, when both lines here are done.
    const fetch = readItems();
    newestFetchRef.current = fetch;
    return fetch;
  });

  const readAgain = useFunction((): void => {
    // Must go up before the fetch, so that the items are stored with the new number.
    newestRevision.current += 1;
    void fetchWindow();
  });
  const readAgainLater = useLeadingPassDebounce(readAgain, {delay});

  // The first window reports no FetchingFirstPage. While pending is true this does nothing, and
  // the effect below fetches when it ends.
  useEffectOnce(() => {
    if (!dataSource.current || pending) return;
    initializeItemsData();
    void fetchWindow();
  });
  // A renewal keeps items, state and header action until the new window is there. Otherwise the
  // list starts over with placeholders and a new first-page promise.
  useChangeEffect(() => {
    lastPageFetched.current = false;
    clearHiddenIndexes?.();
    isReplacing.current = isRenewal;
    if (!isRenewal) {
      // Frees those who wait on the old promise before it is replaced, as the old source's fetch
      // will no longer resolve it.
      firstPageRef.current.resolve();
      firstPageRef.current = createVoidPromise();
      setHeaderAction(undefined);
      initializeItemsData();
      changeState(DataFetcherState.FetchingFirstPage);
    }
    void fetchWindow();
  }, [heldSource, pending]);
  // The joined text compares the indexes by content, so a new array with the same numbers fetches
  // nothing.
  useChangeEffect(() => void fetchWindow(), [itemsPerPage, hiddenIndexes?.join()]);
  useChangeEffect(readAgainLater, [extraData]);
  /** Resolves when the items around the index are there, or those around where the viewer has gone since. */
  const updatePageForItemIndex = useFunction((index: number, force = false): Promise<void> => {
    if (index < 0) return Promise.resolve();
    // With 5 items per page, going from 27 to 29 stays on page 5 and gives back the latest fetch,
    // while 30 is on page 6 and starts another. With force the window is read in either case.
    const isSamePage = getPage(index) === getPage(currentItem.current);
    currentItem.current = index;
    return isSamePage && !force ? newestFetchRef.current : fetchWindow();
  });

  const findItemIndex = useFunction(
    (predicate: (item: Item) => boolean): number => dataSource.current?.findItemIndex(predicate) ?? -1,
  );
  const fetchAndFindItemIndex = useFunction(async (predicate: (item: Item) => boolean): Promise<number> => {
    const source = dataSource.current;
    while (source) {
      // An index found in a replaced source could point to another item, so the search is given up
      // with an error.
      if (dataSource.current !== source) throw new Error('DataSource changed');
      const index = source.findItemIndex(predicate);
      if (index >= 0 || source.isFinished()) return index;
      // oxlint-disable-next-line no-await-in-loop -- the item may be on the page that comes
      await safeAwait(source.getNextPage());
    }
    return -1;
  });

  return {
    itemsData,
    revision,
    headerActions,
    dataFetcherState,
    updatePageForItemIndex,
    findItemIndex,
    fetchAndFindItemIndex,
    initializeItemsData,
    isLastPageFetched: useFunction(() => lastPageFetched.current),
    getFirstPagePromise: useFunction(() => firstPageRef.current.promise),
    isDataSourceFinished: useFunction(() => {
      // A failed source does not count as finished here, even if its isFinished says so.
      const source = dataSource.current;
      return source !== undefined && source.isFinished() && !source.failed;
    }),
    getLastOriginalIndex,
    getLastRenderIndex,
    getNumberOfPages: useFunction(() =>
      itemsPerPage > 0 ? Math.ceil((getLastOriginalIndex() + 1) / itemsPerPage) : 0,
    ),
  };
};
