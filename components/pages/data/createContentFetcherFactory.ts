import type {DataFetcherFactory} from '@/components/kit/data';
import {createLimitedAsyncIterator, type VisibilityLimit} from '@/components/kit/data/VisibilityLimit';
import {defaultPageSize} from '@/foundation/ui/constants';
import type {ContentOptions} from '@/mw/catalog/Catalog';
import {isDataSourceFilterBased, type Component} from '@/mw/cms/model/Component';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {createEmptyAsyncIterator} from '@/mw/model/pageIterators';
import {mw} from '@/mw/mw';

/** Each fetcher asks anew for the content of a row, and cuts it at the limit that applies. */
export const createContentFetcherFactory =
  (
    component: Component,
    limits: readonly VisibilityLimit<unknown>[] | undefined,
    options: Omit<ContentOptions, 'pageSize'> = {},
  ): DataFetcherFactory<MediaObject> =>
  () => {
    const {dataSource, settings} = component;
    if (!isDataSourceFilterBased(dataSource)) return createEmptyAsyncIterator<MediaObject>();
    const {requestedSwimlaneLimit, index} = dataSource.filters[0] ?? {};
    const content = mw.catalog.getContent(dataSource.filters, {
      ...options,
      pageSize: defaultPageSize,
      swimlaneLimits: {requestedSwimlaneLimit, index, mediaLimit: settings?.itemsLimit},
    });
    return createLimitedAsyncIterator(content, limits, component);
  };
