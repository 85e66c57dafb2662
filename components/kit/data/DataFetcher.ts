import {doNothing} from '@/foundation/core/functions';
import {useMemo} from 'react';
import {
  createAsyncIteratorFromArray,
  createAsyncIteratorFromPromise,
  createEmptyAsyncIterator,
} from '@/mw/model/pageIterators';

/** Hands out pages of items, one after another and never again. The last one may come together with `done`. */
export interface DataFetcher<Item> {
  next(): Promise<{value?: readonly Item[] | undefined | void; done?: boolean | undefined}>;
  /** After a failure `next` asks for the same page again. Others have ended with it. */
  readonly canGoOn?: boolean | undefined;
}

/** Each call may answer a new fetcher, which starts from the first page, or the same one. */
export type DataFetcherFactory<Item> = () => DataFetcher<Item>;

export enum DataFetcherState {
  /** Nothing was fetched for this list yet. */
  Initializing = 0,
  /** A new fetcher has not answered yet. */
  FetchingFirstPage = 1,
  HasData = 2,
  NoData = 3,
  /** Nothing could be read, and it is asked for again: what was there stays, or its placeholders. */
  Failed = 4,
}

/** Whether the list has settled with a place of its own on the page. */
export const hasPlace = (state: DataFetcherState): boolean =>
  state === DataFetcherState.HasData || state === DataFetcherState.Failed;

export const createDataFetcherFactoryFromArray =
  <Item>(items: readonly Item[]): DataFetcherFactory<Item> =>
  () =>
    createAsyncIteratorFromArray([...items]);

export const createDataFetcherFactoryFromPromise = <Item>(
  promise: Promise<readonly Item[]>,
): DataFetcherFactory<Item> => {
  // Who fetches hears of the failure; that nobody has fetched yet is no failure of its own.
  promise.catch(doNothing);
  return () => createAsyncIteratorFromPromise(promise.then(items => [...items]));
};

export const createDataFetcherFactoryFromIterator =
  <Item>(iterator: DataFetcher<Item>): DataFetcherFactory<Item> =>
  () =>
    iterator;

export const createEmptyDataFetcherFactory =
  <Item>(): DataFetcherFactory<Item> =>
  () =>
    createEmptyAsyncIterator<Item>();

export const useDataFetcherFactoryFromArray = <Item>(items: readonly Item[]): DataFetcherFactory<Item> =>
  useMemo(() => createDataFetcherFactoryFromArray(items), [items]);
