/*
 * Reads the items of a component's menu, either through fetchers or as plain state. A factory
 * holds one promise that its fetchers share; useCMSMenuItems takes a fetcher from such a factory,
 * stores the outcome together with the factory it came from, and schedules another read after a
 * passing error. A change of tag, slug or limit makes a new factory, which starts the reading
 * again.
 */
import {useMemo, useState} from 'react';
import type {DataFetcherFactory} from '@/components/kit/data';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {useLazyEffect} from '@/foundation/hooks';
import {useReattempts} from '@/foundation/hooks/useReattempts';
import type {Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import {createAsyncIteratorFromPromise} from '@/mw/model/pageIterators';
import {mw} from '@/mw/mw';
import {isComponentDataSourceMenuBased} from './componentKinds';

interface Options {
  tag: string;
  component: Component;
  itemsLimit?: number | undefined;
}

async function fetchItems(tag: string, slug: string | undefined, limit: number | undefined): Promise<Menu[]> {
  if (!slug) return [];
  try {
    return (await mw.cms.getMenu(slug, 1)).items.slice(0, limit);
  } catch (error) {
    Log.error(tag, 'Failed to fetch the menu - got error', error);
    throw error;
  }
}

/**
 * All its fetchers share one request, or after a failure the next one, and answer the items of the component's menu as
 * one page.
 */
export const useCMSMenuDataFetcherFactory = ({
  tag,
  component,
  itemsLimit,
}: Options): DataFetcherFactory<Menu> => {
  const slug = isComponentDataSourceMenuBased(component) ? component.dataSource.menuSlug : undefined;
  // The option wins over the component's own setting, even when it is 0; with neither, slice keeps
  // all items.
  const limit = itemsLimit ?? component.settings?.itemsLimit;
  return useMemo(() => createFactory(() => fetchItems(tag, slug, limit)), [tag, slug, limit]);
};

function createFactory(fetch: () => Promise<Menu[]>): DataFetcherFactory<Menu> {
  let items: Promise<Menu[]> | undefined;
  const read = () => {
    const reading = fetch();
    // Forgetting the failed promise lets the next fetcher ask again. The caller still sees the
    // failure, because it holds `reading` and not the result of this catch.
    reading.catch(() => {
      items = undefined;
    });
    return reading;
  };
  return () => createAsyncIteratorFromPromise((items ??= read()));
}

const noItems: readonly Menu[] = [];

export const useCMSMenuItems = (options: Options): {fetching: boolean; items: readonly Menu[]} => {
  const factory = useCMSMenuDataFetcherFactory(options);
  const [result, setResult] = useState<{of?: DataFetcherFactory<Menu>; items: readonly Menu[]}>({
    items: noItems,
  });
  const {current: reattempts} = useReattempts();
  useLazyEffect(() => {
    let isLatest = true;
    const read = async () => {
      let items = noItems;
      try {
        items = (await factory().next()).value ?? noItems;
      } catch (error) {
        if (isLatest && isPassingError(error)) reattempts.schedule(() => void read());
      }
      if (isLatest) setResult({of: factory, items});
    };
    void read();
    return () => {
      isLatest = false;
      reattempts.end();
    };
  }, [factory]);
  // Comparing factories makes this true in the very render that brings a new one, before the
  // effect has run; the old items remain until the new result is in.
  return {fetching: result.of !== factory, items: result.items};
};
