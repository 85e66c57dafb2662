import type {DataFetcherFactory} from '@/components/kit/data';
import {createLimitedAsyncIterator, type VisibilityLimit} from '@/components/kit/data/VisibilityLimit';
import type {ContentQueryFlags} from '@/foundation/domain';
import {defaultPageSize} from '@/foundation/ui/constants';
import {isDataSourceFilterBased, type Component} from '@/mw/cms/model/Component';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {createEmptyAsyncIterator} from '@/mw/model/pageIterators';
import {mw} from '@/mw/mw';

/** Each fetcher asks anew for the content of a row, and cuts it at the limit that applies. */
export const createContentFetcherFactory =
  (
    component: Component,
    limits: readonly VisibilityLimit<unknown>[] | undefined,
    contentQueryFlags?: ContentQueryFlags,
  ): DataFetcherFactory<MediaObject> =>
  () => {
    const {dataSource, settings = {}} = component;
    if (!isDataSourceFilterBased(dataSource)) return createEmptyAsyncIterator<MediaObject>();
    const {requestedSwimlaneLimit, index} = dataSource.filters[0] ?? {};
    const {filterParameters, itemsLimit, osSdkParameters, sorting} = settings;
    const content = mw.catalog.getContent(dataSource.filters, {
      contentQueryFlags,
      filterParameters,
      osSdkParameters,
      sorting,
      pageSize: defaultPageSize,
      swimlaneLimits: {requestedSwimlaneLimit, index, mediaLimit: itemsLimit},
    });
    const rules = limits?.map(rule => ({...rule, limit: itemsLimit}));
    return createLimitedAsyncIterator(content, rules, component);
  };
