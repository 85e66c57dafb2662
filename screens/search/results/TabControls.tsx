/*
 * Draws the row above a result list: a sort selector that depends on the tab and, for 'tv', a
 * filter by time. It keeps no state of its own: the current sortings and filter come in through
 * props, and a choice goes back out through onSortingSelected or onEpgFilterSelected. The first of
 * these also gets the kind, such as 'channel' or 'vod', which tells the owner which sorting to
 * change.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {FilterSelect, VodSortOrderSelect} from '@/components/kit/selectors';
import {createOption, SortOrderSelect} from '@/components/kit/selectors/SortOrderSelect';
import {createStyles} from '@/components/kit/styling';
import {SortAllResultsBy, SortChannelBy, SortEpgBy, SortReelBy, SortVodBy} from '@/foundation/domain';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import type {SearchResultsProps} from './SearchResultsProps';
import {SearchEpgFilter, type SearchTab} from './searchTabs';

const vodSortOptions = [SortVodBy.relevance, SortVodBy.title, SortVodBy.productionYear];
/**
 * The filter offers its options in this order. With "as const" each pair stays a tuple, so the
 * filter and label taken from it below keep their exact types.
 */
const epgFilterLabels = [
  [SearchEpgFilter.current, 'filter.current'],
  [SearchEpgFilter.recorded, 'filter.recordings'],
  [SearchEpgFilter.past, 'filter.past'],
  [SearchEpgFilter.future, 'filter.future'],
] as const;

/**
 * The automatic start margin of the filter takes up the free space, which pushes the filter to the
 * far end of the row.
 */
const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: dimensions.margins.small,
    paddingHorizontal: dimensions.screen.container.paddingHorizontal,
  },
  filter: {marginStart: 'auto'},
});

interface Props extends Pick<SearchResultsProps, 'sortings' | 'onSortingSelected'> {
  tab: SearchTab;
  epgFilter: SearchEpgFilter;
  onEpgFilterSelected: (filter: SearchEpgFilter) => void;
}

function SearchEpgFilterSelect({epgFilter, onEpgFilterSelected}: Props) {
  const {t} = useTranslation();
  // The recorded option is left out unless isNPVRPossible is set, leaving three of the four.
  const options = epgFilterLabels
    .filter(([filter]) => filter !== SearchEpgFilter.recorded || mw.configuration.isNPVRPossible)
    .map(([filter, label]) => ({key: filter, filter, label: t(label)}));
  return (
    <FilterSelect
      filterOptions={options}
      currentFilter={epgFilter}
      onFilterSelected={onEpgFilterSelected}
      style={styles.filter}
    />
  );
}

function TabSorting({tab, sortings, onSortingSelected}: Props) {
  const {t} = useTranslation();
  const hasRelevance = mw.configuration.enabledRelevanceSorting;
  // The type parameter carries the enum of the caller into the option, so a selector is given
  // options of its own kind of sorting.
  const ascending = <Type extends string>(type: Type, label: string) =>
    createOption({type, ascending: true}, t(label));
  // Makes two options of one type: ascending true labelled a-z, then ascending false labelled z-a.
  const alphabetical = <Type extends string>(type: Type) => [
    ascending(type, 'sorting.a-z'),
    createOption({type, ascending: false}, t('sorting.z-a')),
  ];

  // Each SearchTab has its case; a name added to that type needs one here too, or its tab gets no
  // sort selector.
  switch (tab) {
    case 'all':
      return (
        <SortOrderSelect<SortAllResultsBy>
          options={[
            ...(hasRelevance ? [ascending(SortAllResultsBy.relevance, 'sorting.relevance')] : []),
            ...alphabetical(SortAllResultsBy.name),
          ]}
          currentSortOrder={sortings.allResults}
          onSortOrderSelected={sorting => onSortingSelected('allResults', sorting)}
        />
      );
    case 'channels':
      return (
        <SortOrderSelect
          options={alphabetical(SortChannelBy.name)}
          currentSortOrder={sortings.channel}
          onSortOrderSelected={sorting => onSortingSelected('channel', sorting)}
        />
      );
    case 'movies':
      return (
        <VodSortOrderSelect
          supportedSortOptions={vodSortOptions}
          currentSortOrder={sortings.vod}
          onSortOrderSelected={sorting => onSortingSelected('vod', sorting)}
        />
      );
    case 'reels':
      return (
        <SortOrderSelect
          options={alphabetical(SortReelBy.title)}
          currentSortOrder={sortings.reel}
          onSortOrderSelected={sorting => onSortingSelected('reel', sorting)}
        />
      );
    case 'tv':
      // With relevance off, airing time would be the only option, so the selector is left out and
      // the row holds just the filter. The 'all' tab still has its two options by name in that
      // case.
      return (
        hasRelevance && (
          <SortOrderSelect<SortEpgBy>
            options={[
              ascending(SortEpgBy.relevance, 'sorting.relevance'),
              ascending(SortEpgBy.airingTime, 'sorting.airingTime'),
            ]}
            currentSortOrder={sortings.epg}
            onSortOrderSelected={sorting => onSortingSelected('epg', sorting)}
          />
        )
      );
  }
}

/** The sort order of a tab, and for programmes the time. */
export const TabControls = (props: Props) => (
  <View style={styles.row}>
    <TabSorting {...props} />
    {props.tab === 'tv' && <SearchEpgFilterSelect {...props} />}
  </View>
);
