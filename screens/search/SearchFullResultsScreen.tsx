/*
 * Shows the results of one kind, such as channels or movies, for a phrase taken from the route.
 * The search is sent once on mounting; its answers are held back until all have settled, then
 * merged into one list for the grid. A spinner, a failure page with a retry or a note about
 * missing results takes the place of the grid while there is nothing to show.
 */
import {useMemo, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {STBMenuState} from '@/components/kit/contexts';
import {FocusParent} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {BigScreenTitlePosition} from '@/components/header/BigScreenHeaderProps';
import {PageFailure} from '@/components/pages/PageFailure';
import {PageSpinner} from '@/components/pages/PageSpinner';
import {ScreenMediaGrid} from '@/components/pages/ScreenMediaGrid';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {SearchSource} from '@/foundation/domain';
import {useEffectOnce, useRouteParams, useRtl} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import {unique} from '@/foundation/utils';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {SearchSorting} from '@/mw/system/searchSortings';
import {getSearchFieldsFromFilter, type SearchFilterKey} from './SearchFilterKey';
import {NoResults} from './results/NoResults';
import {getSearchResultLimitForSource} from './searchSources';
import {useCancelableSearch} from './useCancelableSearch';

type Params = {
  searchSource: SearchSource;
  searchPhrase: string;
  searchFilter: SearchFilterKey | undefined;
  channelSorting: SearchSorting;
};

/**
 * The keys are those of the search result, and their order is the order in the grid: current
 * programmes first, whichever answer arrives first.
 */
const tv = {source: SearchSource.Epg, label: 'search.tv', keys: ['epgNow', 'epgPast', 'epgPvr', 'epgFuture']};
/**
 * Both programme sources lead to the same entry, so a route with EpgSummary searches Epg. A source
 * that is not listed has no kind, and nothing is searched.
 */
const kinds = new Map([
  [SearchSource.Epg, tv],
  [SearchSource.EpgSummary, tv],
  [SearchSource.Channel, {source: SearchSource.Channel, label: 'search.channels', keys: ['channel']}],
  [SearchSource.Vod, {source: SearchSource.Vod, label: 'search.movies', keys: ['vod']}],
]);

const stylesUpdater = new StylesUpdater(({searchScreen, vodScreen}) =>
  createStyles({
    screen: {backgroundColor: searchScreen.background},
    fill: {flex: 1},
    trail: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: dimensions.screen.container.paddingHorizontal,
      marginBottom: dimensions.margins.small,
    },
    crumb: {color: searchScreen.subcategory},
    last: {textDecorationLine: 'underline'},
    separator: {
      color: vodScreen.navigator.separator,
      marginHorizontal: getValue({mobile: 11, defaultValue: 22}),
    },
    // A sign that stands alone counts as text from left to right.
    mirrored: {transform: [{scaleX: -1}]},
  }),
);

/**
 * The label is a translation key such as 'search.movies', not the text itself.
 */
function Breadcrumbs({label}: {label: string}) {
  const {t} = useTranslation();
  const isRtl = useRtl();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.trail}>
      <ZelvoText textType={TextType.Headline} style={styles.crumb}>
        {t('search.search')}
      </ZelvoText>
      <ZelvoText textType={TextType.Headline} style={[styles.separator, isRtl && styles.mirrored]}>
        {'>'}
      </ZelvoText>
      <ZelvoText textType={TextType.Headline} style={[styles.crumb, styles.last]}>
        {t(label)}
      </ZelvoText>
    </View>
  );
}

/** All results of one kind. */
export function SearchFullResultsScreen() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // A route without a phrase is treated like an empty one, which is not searched.
  const {searchSource, searchPhrase: phrase = '', searchFilter, channelSorting} = useRouteParams<Params>();
  const kind = searchSource && kinds.get(searchSource);
  const {search, searchResultMap, searching, retry} = useCancelableSearch();
  useEffectOnce(() => {
    if (!kind || !phrase) return;
    const [fields, limit] = [
      getSearchFieldsFromFilter(searchFilter),
      getSearchResultLimitForSource(kind.source),
    ];
    // Asks for the one source of the kind, with the limit that belongs to it. The filter All gives
    // no fields.
    search({phrase, sources: [kind.source], fields, channelSorting, limit});
  });
  // Each new list would start the grid anew, so it waits for the last answer.
  const [shown, setShown] = useState(searchResultMap);
  // Setting state during rendering makes React render again before the children see the old value.
  // The comparison ends this after one round, as both maps are then the same. If epgNow answers
  // with 10 items and epgPast later with 5, the grid gets them together.
  if (!searching && shown !== searchResultMap) setShown(searchResultMap);
  // A programme can come under several keys, for instance as current and as recorded, so each id
  // is kept once. The memo keeps the same array until a new map is shown, and the grid is not
  // handed new data by other renders.
  const results = useMemo(
    () => unique(kind?.keys.flatMap(key => shown?.get(key) ?? []) ?? [], 'id'),
    [shown, kind],
  );

  // Mirrors the condition for sending the search on mounting; the two have to change together.
  const isAsked = kind !== undefined && phrase !== '';
  // Before the search starts nothing is running and the list is empty, just as after a vain
  // search. Only the map tells them apart: it is undefined until something has answered. Where
  // nothing was asked no answer will come, so the note appears at once. A failure with a retry
  // shows its own page instead.
  const hasNothing =
    !retry && !searching && results.length === 0 && (!isAsked || searchResultMap !== undefined);

  const title = t('search.resultsFor', {searchText: phrase});
  return (
    <FocusParent holdFocus rememberLastFocused style={styles.fill}>
      <ZelvoScreen
        popStackOnBack
        showBigScreenHeader
        testID="screen_search_results"
        style={styles.screen}
        menuState={isDesktopBrowser ? STBMenuState.Above : STBMenuState.Hidden}
        mobileHeaderProps={{title}}
        bigScreenHeaderProps={{title, showBackButton: true, titlePosition: BigScreenTitlePosition.Left}}
      >
        {kind && <Breadcrumbs label={kind.label} />}
        {searching && results.length === 0 && <PageSpinner />}
        {retry && <PageFailure onRetry={retry} />}
        {results.length > 0 && (
          <ScreenMediaGrid dataSource={results} contentLocation={ContentLocation.Search} />
        )}
        {hasNothing && <NoResults />}
      </ZelvoScreen>
    </FocusParent>
  );
}

export default SearchFullResultsScreen;
