/*
 * Shows search results on smaller screens as tabs, each with sorting controls and a list. Two
 * result sets are in play: the caller's searchResultMap feeds the 'all' tab and decides whether
 * there are results, while own, a second search run from here, feeds the other tabs. Opening a tab
 * asks getFollowUp for a request and, if there is one, starts it on own; TabContent then reads the
 * list under the tab's key.
 */
import {useMemo, useState, type ComponentProps} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Tab, Tabs} from '@/components/kit/tabs/Tabs';
import {TextType, ZelvoText} from '@/components/kit/text';
import {PageFailure} from '@/components/pages/PageFailure';
import {PageSpinner} from '@/components/pages/PageSpinner';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useLazyEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import type {SearchResultMap, SearchState} from '../CancelableSearch';
import {getSearchFieldsFromFilter} from '../SearchFilterKey';
import {useCancelableSearch} from '../useCancelableSearch';
import {NoResults} from './NoResults';
import {ResultList} from './ResultList';
import type {SearchResultsProps} from './SearchResultsProps';
import {getFollowUp, getTabKey, isSearchTab, joinAllResults, SearchEpgFilter, sortTab} from './searchTabs';
import {TabControls} from './TabControls';

const TAG = 'SearchResultsPiccolo';

const stylesUpdater = new StylesUpdater(({searchScreen}) =>
  createStyles({
    fill: {flex: 1},
    tabBar: {marginHorizontal: dimensions.screen.container.paddingHorizontal},
    spinner: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
    headline: {color: searchScreen.header, padding: dimensions.screen.container.paddingHorizontal},
  }),
);

type ContentProps = ComponentProps<typeof TabControls> & {all: SearchResultMap; own: SearchState};

function TabContent({all, own, ...controls}: ContentProps) {
  const styles = useStyles(stylesUpdater);
  const {tab, epgFilter, sortings} = controls;
  // The 'all' tab has no key, so it neither reads from own nor shows the spinner. The key also
  // identifies ResultList: when it changes, say from 'epgNow' to 'epgPast', the list is mounted
  // afresh and loses its scroll position and open popup.
  const key = tab === 'all' ? undefined : getTabKey(tab, epgFilter);
  const list = key && own.searchResultMap?.get(key);
  const items = useMemo(
    () => (tab === 'all' ? joinAllResults(all, sortings.allResults) : sortTab(tab, list ?? [], sortings)),
    [tab, all, list, sortings],
  );
  // The spinner lies over the list only while that is empty and a request for this key is pending
  // or own.repeat is set. Its pointerEvents of 'none' lets touches through.
  return (
    <View style={styles.fill}>
      <TabControls {...controls} />
      <ResultList key={key} items={items} />
      {key && items.length === 0 && (own.searchPendingPromises[key] ?? own.repeat) && (
        <View style={styles.spinner}>
          <PageSpinner />
        </View>
      )}
    </View>
  );
}

/** Tabs of lists, each of which asks for more than was found while typing. */
export function SearchResultsPiccolo(props: SearchResultsProps) {
  const {searchResultMap, searching, searchPhrase, searchFilter, sortings, onSortingSelected} = props;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const own = useCancelableSearch();
  const [epgFilter, onEpgFilterSelected] = useState(SearchEpgFilter.current);
  const [selectedIndex, setSelectedIndex] = useState(0);
  const tabs: readonly string[] = mw.configuration.searchTabs;

  const openTab = (index: number) => {
    const tab = tabs[index] ?? '';
    setSelectedIndex(index);
    // An unknown name is logged but still selected. It has no follow-up, so no request goes out,
    // and content below is false.
    if (!isSearchTab(tab)) Log.error(TAG, `SearchTab of type ${tab} does not exist`);
    const followUp = getFollowUp(tab, own.searchResultMap);
    if (!followUp) return Log.info(TAG, `No need for additional search request for tab ${tab}`);
    const fields = getSearchFieldsFromFilter(searchFilter);
    return own.search({...followUp, phrase: searchPhrase, fields, channelSorting: sortings.channel}, false);
  };
  const hasResults = Boolean(searchResultMap?.size);
  // Answers to the old phrase or filter would otherwise make getFollowUp hold back the request for
  // the new one.
  useChangeEffect(own.clearSearch, [searchPhrase, searchFilter]);
  useLazyEffect(() => {
    if (hasResults) openTab(0);
  }, [hasResults]);

  if (props.retry) return <PageFailure onRetry={props.retry} />;
  // An empty map during a search draws nothing; the message for no results waits until searching
  // is false.
  if (!searchResultMap || (searching && !hasResults)) return null;
  if (!hasResults)
    return (
      <>
        <ZelvoText textType={TextType.Headline} numberOfLines={2} style={styles.headline}>
          {t('search.resultsFor', {searchText: searchPhrase})}
        </ZelvoText>
        <NoResults />
      </>
    );

  const tab = tabs[selectedIndex] ?? '';
  const content = isSearchTab(tab) && (
    <TabContent
      {...{tab, own, sortings, onSortingSelected, epgFilter, onEpgFilterSelected}}
      all={searchResultMap}
    />
  );
  // A single tab is drawn without a tab bar. Nothing calls onTabChange then, so its request comes
  // from the effect that opens tab 0.
  if (tabs.length === 1) return content;
  return (
    <Tabs activeUnderscore tabBarStyle={styles.tabBar} onTabChange={openTab}>
      {tabs.map(name => (
        <Tab key={name} title={t(`search.${name}`)}>
          {name === tab && content}
        </Tab>
      ))}
    </Tabs>
  );
}
