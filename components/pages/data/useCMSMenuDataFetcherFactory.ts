/*
 * Gives a component's menu to a list through a fetcher whose first answer is already its last. The
 * returned factory keeps its identity while tag, slug and limit stay the same, and next asks for
 * page 1 of the menu.
 */
import {useCallback} from 'react';
import type {DataFetcher} from '@/components/kit/data';
import {logFailure} from '@/components/kit/data/logFailure';
import type {Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import {mw} from '@/mw/mw';
import {isComponentDataSourceMenuBased} from './componentKinds';

/** The items of the component's menu, as one page. */
export const useCMSMenuDataFetcherFactory = (
  tag: string,
  component: Component,
): (() => DataFetcher<Menu>) => {
  const slug = isComponentDataSourceMenuBased(component) ? component.dataSource.menuSlug : undefined;
  const limit = component.settings?.itemsLimit;
  return useCallback(
    () => ({
      next: async () => {
        // Without a menu slug there is nothing to request, and the answer has no value.
        if (!slug) return {done: true};
        const {items} = await mw.cms
          .getMenu(slug, 1)
          .catch(logFailure(tag, 'Failed to fetch the menu - got error'));
        return {value: items.slice(0, limit), done: true};
      },
    }),
    [tag, slug, limit],
  );
};
