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
export {haveSameIds} from './haveSameIds';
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
export {defaultDataRefreshDebounceDelay, useDataEvents} from './useDataEvents';
export {useDataSource} from './useDataSource';
export {useDataFetcherState} from './useDataFetcherState';
export {useFetchedItems, type FetchedItem} from './useFetchedItems';
export {usePagedDataSource, type PagedDataProps} from './usePagedDataSource';
export {useScreenData, type ScreenData} from './useScreenData';
