import type {RefObject} from 'react';
import {usePropsDependentRef} from '@/foundation/hooks';
import type {DataFetcher} from './DataFetcher';
import {DataSource} from './DataSource';

const dataSources = new WeakMap<object, unknown>();

/** One for each fetcher: a row that comes back finds what it had. */
const getDataSource = <Item>(dataFetcher: DataFetcher<Item>, tag: string | undefined): DataSource<Item> => {
  // Only a source over this very fetcher is kept under it.
  const known = dataSources.get(dataFetcher) as DataSource<Item> | undefined;
  if (!known) {
    const made = new DataSource(dataFetcher, tag);
    dataSources.set(dataFetcher, made);
    return made;
  }
  if (tag) known.setTag(tag);
  return known;
};

export const useCachedDataSource = <Item>(
  dataFetcher: DataFetcher<Item> | undefined,
  tag?: string,
): RefObject<DataSource<Item> | undefined> =>
  usePropsDependentRef(dataFetcher && getDataSource(dataFetcher, tag));
