import type {DataFetcherFactory} from '@/components/kit/data';
import {createLimitedAsyncIterator, type VisibilityLimit} from '@/components/kit/data/VisibilityLimit';
import {doNothing} from '@/foundation/core/functions';
import type {ContentQueryFlags} from '@/foundation/domain';
import {defaultPageSize} from '@/foundation/ui/constants';
import {isDataSourceFilterBased, type Component} from '@/mw/cms/model/Component';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {createEmptyAsyncIterator, type LastingPages} from '@/mw/model/pageIterators';
import {mw} from '@/mw/mw';

const openContent = ({dataSource, settings = {}}: Component, contentQueryFlags?: ContentQueryFlags) => {
  if (!isDataSourceFilterBased(dataSource)) return undefined;
  const {requestedSwimlaneLimit, index} = dataSource.filters[0] ?? {};
  const {filterParameters, itemsLimit, osSdkParameters, sorting} = settings;
  return mw.catalog.getContent(dataSource.filters, {
    contentQueryFlags,
    filterParameters,
    osSdkParameters,
    sorting,
    pageSize: defaultPageSize,
    swimlaneLimits: {requestedSwimlaneLimit, index, mediaLimit: itemsLimit},
  });
};

const askedAhead = new Map<Component, LastingPages<MediaObject>>();

const askForFirstPage = (content: LastingPages<MediaObject>): LastingPages<MediaObject> => {
  let first: ReturnType<typeof content.next> | undefined = content.next();
  // A row that asks hears of the failure, and asks again.
  first.catch(doNothing);
  const next = () => {
    const page = first ?? content.next();
    first = undefined;
    return page;
  };
  return {canGoOn: true, next};
};

/** Asks for rows that cannot be drawn yet; each hands out the answer once. Returns what forgets those that were not. */
export const askAhead = (rows: readonly Component[], contentQueryFlags?: ContentQueryFlags): (() => void) => {
  for (const row of rows) {
    const content = openContent(row, contentQueryFlags);
    if (content) askedAhead.set(row, askForFirstPage(content));
  }
  return () => rows.forEach(row => askedAhead.delete(row));
};

/** Each fetcher asks anew for the content of a row, and cuts it at the limit that applies. */
export const createContentFetcherFactory =
  (
    component: Component,
    limits: readonly VisibilityLimit<unknown>[] | undefined,
    contentQueryFlags?: ContentQueryFlags,
  ): DataFetcherFactory<MediaObject> =>
  () => {
    const content = askedAhead.get(component) ?? openContent(component, contentQueryFlags);
    askedAhead.delete(component);
    if (!content) return createEmptyAsyncIterator<MediaObject>();
    const rules = limits?.map(rule => ({...rule, limit: component.settings?.itemsLimit}));
    return createLimitedAsyncIterator(content, rules, component);
  };
