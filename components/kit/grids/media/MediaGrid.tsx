/*
 * Turns a list of filters or of ready items into a data fetcher factory and hands it to the grid
 * that suits the screen. Filters are asked of the catalogue, and items are served from the array.
 * Two kinds of change are kept apart: a new source or new options make a new factory, while a
 * refresh event merely raises `revision`, which has the same items drawn again.
 */
import {memo, useCallback, useMemo, type FunctionComponent} from 'react';
import {createDataFetcherFactoryFromArray, MetaEventsEmitter, type DataFetcher} from '@/components/kit/data';
import {useIntId, useLazyEffect, useLazyValue} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {defaultPageSize} from '@/foundation/ui/constants';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentOptions} from '@/mw/catalog/Catalog';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import {mw} from '@/mw/mw';
import {MediaGridGrosso} from './MediaGridGrosso';
import {MediaGridPiccolo} from './MediaGridPiccolo';
import type {MediaGridGrossoProps, MediaGridPiccoloProps} from './MediaGridProps';

type DataSource = readonly CMSFilter[] | readonly MediaObject[];

/**
 * Judges by the first entry alone, so a list must not mix both kinds. An empty list counts as
 * items, which gives an empty grid without asking the catalogue.
 */
const isFilterList = (source: DataSource): source is readonly CMSFilter[] => {
  const [first] = source;
  return (
    first !== undefined &&
    'isSpecial' in first &&
    'isPersonal' in first &&
    'value' in first &&
    typeof first.isSpecial === 'boolean' &&
    typeof first.isPersonal === 'boolean' &&
    typeof first.value === 'string'
  );
};

type GridProps = MediaGridGrossoProps & MediaGridPiccoloProps;
/**
 * Chosen once while the module loads, so the component type stays the same between renders.
 */
const ScreenGrid: FunctionComponent<GridProps> = isBigScreen ? MediaGridGrosso : MediaGridPiccolo;

export interface MediaGridProps extends Omit<GridProps, 'dataFetcherFactory' | 'dataEvents' | 'revision'> {
  /** What a category lists, or the items themselves. Another list starts the grid anew, as other options do. */
  dataSource: DataSource;
  queryOptions?: ContentOptions | undefined;
}

/**
 * Kept outside the component: a new object at each render would make a new factory, and so start
 * the grid anew.
 */
const defaultQueryOptions: ContentOptions = {pageSize: defaultPageSize};

/** A page full of media tiles. */
export const MediaGrid = memo(function MediaGrid({
  dataSource,
  queryOptions = defaultQueryOptions,
  ...gridProps
}: MediaGridProps) {
  const dataFetcherFactory = useCallback((): DataFetcher<MediaObject> => {
    if (!isFilterList(dataSource)) return createDataFetcherFactoryFromArray(dataSource)();
    // The limits come from the first filter, even when there are several, and replace any
    // `swimlaneLimits` in `queryOptions`.
    const {requestedSwimlaneLimit, index} = dataSource[0] ?? {};
    const swimlaneLimits = {requestedSwimlaneLimit, index};
    return mw.catalog.getContent([...dataSource], {...queryOptions, swimlaneLimits});
  }, [dataSource, queryOptions]);
  const {id: revision, increment: drawAgain} = useIntId();

  const emitter = useLazyValue(() => new MetaEventsEmitter());
  const hasFilters = isFilterList(dataSource);
  // Listeners are held just for filters, and are removed when the source changes or the grid goes.
  useLazyEffect(() => {
    if (!hasFilters) return undefined;
    emitter.addListeners();
    return () => emitter.removeListeners();
  }, [dataSource]);
  // `onRefresh` comes after the spread so that it wins over one from the emitter. The events too
  // are those of the first filter.
  const dataEvents = useMemo(
    () =>
      isFilterList(dataSource)
        ? {...emitter.getDataEventsForFilter(dataSource[0]), onRefresh: drawAgain}
        : undefined,
    [emitter, dataSource, drawAgain],
  );

  return <ScreenGrid {...gridProps} {...{dataFetcherFactory, dataEvents, revision}} />;
});
MediaGrid.displayName = 'MediaGrid';
