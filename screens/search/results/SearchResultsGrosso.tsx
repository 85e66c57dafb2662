/*
 * Shows search results on big screens as a stack of swimlanes, one for each kind that has answered
 * and has a configured tab. The result map goes through getResultRows into rows, each with a title
 * and a data fetcher over its items. The stack then looks these rows up by index for headers, data
 * and the action that shows all. That action navigates to the full list with the same phrase,
 * filter and channel sorting.
 */
import {useMemo, type ComponentProps} from 'react';
import {useTranslation} from 'react-i18next';
import {createDataFetcherFactoryFromArray} from '@/components/kit/data';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {mediaTileMargin, MediaTileType, StaticFocusFrame} from '@/components/kit/tiles';
import {useDefaultMediaSwimlaneTiles} from '@/components/kit/tiles/useDefaultMediaSwimlaneTiles';
import {PageFailure} from '@/components/pages/PageFailure';
import {AnimatedSwimlaneStackBase} from '@/components/swimlanes/stack/AnimatedSwimlaneStackBase';
import type {SearchSource} from '@/foundation/domain';
import {useFunction, useNavigation, useOnAppear} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {PostProcessors} from '@/i18n';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {NoResults} from './NoResults';
import {getResultRows} from './resultRows';
import type {SearchResultsProps} from './SearchResultsProps';

const {itemWidth, itemHeight} = dimensions.swimlane;
const insets = {left: dimensions.screen.container.paddingHorizontal - mediaTileMargin};
const styles = createStyles({results: {flex: 1, overflow: 'hidden'}});

const renderFocusedTileFrame = (frame: Pick<ComponentProps<typeof StaticFocusFrame>, 'enlargementValue'>) => (
  <StaticFocusFrame {...frame} enlargement />
);

/** A row for each kind of result. */
export function SearchResultsGrosso(props: SearchResultsProps) {
  const {searchResultMap, searching, searchPhrase, searchFilter, sortings} = props;
  const {t} = useTranslation();
  const navigation = useNavigation();
  const {createTile} = useDefaultMediaSwimlaneTiles({
    tileType: MediaTileType.Search,
    contentLocation: ContentLocation.Search,
  });
  const [onReady, focus] = useFocusParent();
  // The stack below is told not to take focus on appearing, so the caller's focusOnAppear alone
  // decides whether this call does it.
  useOnAppear(() => props.focusOnAppear && focus());

  // The memo keeps the fetcher factories the same between renders; they are made anew only when
  // the results, the sortings or the translation function change. Before the first answer an empty
  // map gives no rows.
  const rows = useMemo(
    () =>
      getResultRows(searchResultMap ?? new Map(), sortings, mw.configuration.searchTabs).map(row => ({
        searchSource: row.searchSource,
        title: t(`search.${row.tab}`),
        dataFetcherFactory: createDataFetcherFactoryFromArray(row.items),
      })),
    [searchResultMap, sortings, t],
  );
  const showAll = useFunction((searchSource: SearchSource) =>
    navigation?.navigate(AppRoutes.SearchResultFull, {
      searchSource,
      searchPhrase,
      searchFilter,
      channelSorting: sortings.channel,
    }),
  );

  // The early returns stand after the hooks, because React needs the same hooks called in the same
  // order on each render. A retry function wins over results that are also there.
  if (props.retry) return <PageFailure onRetry={props.retry} />;
  if (!searchResultMap) return null;
  // While the search still runs, an empty outcome draws nothing, so the message does not flash up
  // before a later answer.
  if (rows.length === 0) return searching ? null : <NoResults />;
  return (
    <FocusParent
      rememberLastFocused
      debugName="SearchResults"
      focusPriority={2}
      onReady={onReady}
      style={styles.results}
    >
      <AnimatedSwimlaneStackBase<MediaObject>
        {...{createTile, renderFocusedTileFrame}}
        swimlaneComponents={rows}
        swimlaneItemHeight={itemHeight}
        focusOnAppear={false}
        setupSwimlane={index => ({
          insets,
          itemWidth,
          itemHeight,
          header: rows[index]?.title,
          headerInsetLeft: mediaTileMargin,
          showHeaderActions: true,
          headerActionsVisibilityThreshold: 0,
          dataFetcherFactory: rows[index]?.dataFetcherFactory ?? createDataFetcherFactoryFromArray([]),
        })}
        visibilityLimits={rows.map(({searchSource}, index) => ({
          name: 'showAll',
          label: t('search.showAll', {postProcess: PostProcessors.ToUpperCase}),
          alwaysShowAction: true,
          // There is one entry per row, and each applies to its own index only: with three rows,
          // the entry at 1 serves row 1 and opens that row's source.
          shouldApply: row => row === index,
          onPress: () => showAll(searchSource),
        }))}
        onBack={() => {
          props.onBack();
          return true;
        }}
      />
    </FocusParent>
  );
}
