/*
 * Turns a source that grows in place into React state: the shown items, a list state and the
 * callbacks for new data. A page that arrives or a refresh raises a counter, which rebuilds
 * `content`; effects on `content` then report fresh items, settle the state and, while nothing is
 * shown and the source can bring more, fetch the next page. Hidden items, the told count and the
 * running fetch are stored with their source, so they lapse when another takes over.
 */
import {useMemo, useRef, useState} from 'react';
import {useFunction, useIntId, useLazyEffect, useSafeAwait} from '@/foundation/hooks';
import {DataFetcherState} from './DataFetcher';
import {useDataFetcherState} from './useDataFetcherState';
import {useDataSource, type DataSourceOptions} from './useDataSource';

export interface FetchedItem<Item> {
  data: Item;
  /** Among all fetched items. */
  originalIndex: number;
  /** Among those that are shown. */
  renderIndex: number;
}

const noIndexes: readonly number[] = [];

type Options<Item> = DataSourceOptions<Item> & {
  onDataFetcherStateChanged?: ((state: DataFetcherState) => void) | undefined;
  onNewData?: ((items: readonly Item[]) => void) | undefined;
  /** A page came after another source had taken the place of its own. */
  onOvertaken?: (() => void) | undefined;
};

/** All that has been fetched of a list which grows as the viewer comes to its end. */
export const useFetchedItems = <Item>({
  onDataFetcherStateChanged,
  onNewData,
  onOvertaken,
  ...options
}: Options<Item>) => {
  const {id: arrivals, increment: noteArrival} = useIntId();
  const {source, latest, renew, refresh} = useDataSource({
    ...options,
    onRefresh: () => {
      noteArrival();
      options.onRefresh();
    },
  });
  const safeAwait = useSafeAwait();
  const [state, changeState] = useDataFetcherState(next => onDataFetcherStateChanged?.(next));
  const [hidden, setHidden] = useState({of: source, indexes: noIndexes});
  const hiddenIndexes = hidden.of === source ? hidden.indexes : noIndexes;

  // With index 1 of three items hidden, 0 and 2 stay and get the render indexes 0 and 1.
  const content = useMemo(() => {
    const items: FetchedItem<Item>[] = [];
    for (const [originalIndex, data] of source?.items.entries() ?? [])
      if (!hiddenIndexes.includes(originalIndex))
        items.push({data, originalIndex, renderIndex: items.length});
    return {
      items,
      loadedCount: source?.getDataLength() ?? 0,
      isStarting: source?.getDataLength() === 0 && !source.isFinished(),
      isFinished: source?.isFinished() ?? true,
      hasFailed: source?.failed ?? false,
      action: source?.getAction(),
    };
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- the source grows with each arrival
  }, [source, arrivals, hiddenIndexes]);
  const {items, loadedCount, isFinished, hasFailed} = content;

  const told = useRef({of: source, count: 0});
  useLazyEffect(() => {
    if (told.current.of !== source) told.current = {of: source, count: 0};
    // After 10 items were told, a source grown to 20 hands over the last 10; a new source begins
    // at 0 and is told in full.
    const fresh = source?.items.slice(told.current.count) ?? [];
    told.current.count += fresh.length;
    if (fresh.length > 0) onNewData?.(fresh);
  }, [content]);

  /** At least one item more than there are now, if there is one. */
  const fetching = useRef<typeof source>(undefined);
  const fetchNextPage = useFunction(async (): Promise<void> => {
    if (!source || isFinished || fetching.current === source) return;
    // Holds the source, not a flag: a new source may fetch while the request of the old one still
    // runs.
    fetching.current = source;
    await safeAwait(source.getItemForIndex(loadedCount));
    // The mark in `fetching` is left alone here, as it may already belong to the newer source.
    if (latest.current !== source) {
      onOvertaken?.();
      return;
    }
    fetching.current = undefined;
    noteArrival();
  });

  // Must stand before the next effect, or a source that already has items would be left in
  // FetchingFirstPage.
  useLazyEffect(() => changeState(DataFetcherState.FetchingFirstPage), [source]);
  useLazyEffect(() => {
    // Items come first, so a further page that fails leaves the list at HasData. If everything
    // fetched so far is hidden, the last branch reads on.
    if (items.length > 0) changeState(DataFetcherState.HasData);
    else if (hasFailed) changeState(DataFetcherState.Failed);
    else if (isFinished) changeState(DataFetcherState.NoData);
    else void fetchNextPage();
  }, [content]);

  const hideItem = useFunction((originalIndex: number): void =>
    setHidden(({of, indexes}) => ({
      of: source,
      indexes: [...new Set(of === source ? indexes : noIndexes).add(originalIndex)],
    })),
  );
  return {
    ...content,
    source,
    state,
    fetchNextPage,
    hideItem,
    renew,
    refresh,
  };
};
