export {
  createDataFetcherFactoryFromArray,
  createDataFetcherFactoryFromIterator,
  createDataFetcherFactoryFromPromise,
  createEmptyDataFetcherFactory,
  DataFetcherState,
  hasPlace,
  useDataFetcherFactoryFromArray,
  type DataFetcher,
  type DataFetcherFactory,
} from './DataFetcher';
export {DataSource} from './DataSource';
export {useHeaderActions, type HeaderAction} from './HeaderAction';
export {
  getSpecialFilterTypeFromMetaEvent,
  MetaEvent,
  MetaEventAction,
  MetaEventType,
  type AutoRefreshComponent,
  type DataEvents,
  type MetaEventActions,
  type MetaEventPayload,
} from './MetaEvent';
export {autoRefreshEventEmitter, AutoRefreshEvent, MetaEventsEmitter} from './MetaEventsEmitter';
export {defaultNumPagesAfter, defaultNumPagesBefore, toRenderIndex, type PagesRange} from './pageWindow';
export {useCachedDataSource} from './useCachedDataSource';
export {defaultDataRefreshDebounceDelay, useDataEvents} from './useDataEvents';
export {useDataFetcherState} from './useDataFetcherState';
export {usePagedDataSource, type PagedDataProps} from './usePagedDataSource';
export {useWhenScreenFocused} from './useWhenScreenFocused';
