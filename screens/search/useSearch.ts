/*
 * Holds the state of a search screen and starts its searches. Typed text goes through onTextChange
 * to start, which stores the phrase and then either searches or clears; a change of filter runs
 * start again with the stored phrase. Results come back from useCancelableSearch and are handed on
 * together with the sort orders. The history lives in component state, so it begins empty with
 * each mount.
 */
import {useState} from 'react';
import {UIEvent} from '@/foundation/domain';
import {useChangeEffect, useFunction, useLazyValue} from '@/foundation/hooks';
import {isTVOS} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {getDefaultSearchSortings, type SearchSortings} from '@/mw/system/searchSortings';
import {addToHistory} from './history/addToHistory';
import {getSearchFieldsFromFilter, SearchFilterKey} from './SearchFilterKey';
import {getSearchSources} from './searchSources';
import {useCancelableSearch} from './useCancelableSearch';

function getFirstFilter(): SearchFilterKey | undefined {
  if (isTVOS) return SearchFilterKey.All;
  return mw.configuration.areSearchFiltersEnabled ? SearchFilterKey.Title : undefined;
}

/** What the search screen holds: the phrase, the field, the history, the sort orders and the results. */
export function useSearch() {
  const {search, clearSearch, searchResultMap, searching, retry} = useCancelableSearch();
  const sources = useLazyValue(() => getSearchSources(mw.configuration.searchTabs));
  const [searchPhrase, setPhrase] = useState('');
  const [searchFilter, setSearchFilter] = useState(getFirstFilter);
  const [history, setHistory] = useState<readonly string[]>([]);
  const [sortings, setSortings] = useState(getDefaultSearchSortings);

  const start = useFunction((phrase: string, event?: UIEvent) => {
    setPhrase(phrase);
    // A phrase below the minimum is still stored, but the results go: with a minimum of 3, 'ab'
    // clears and 'abc' searches.
    if (phrase.length < mw.configuration.searchMinimumLength) return clearSearch();
    const fields = getSearchFieldsFromFilter(searchFilter);
    // The channel order is part of the request itself; the other orders are only handed on with
    // the results.
    return search({phrase, sources, fields, channelSorting: sortings.channel}, true, event);
  });
  useChangeEffect(() => start(searchPhrase), [searchFilter]);

  const onSortingSelected = useFunction(
    <Kind extends keyof SearchSortings>(kind: Kind, sorting: SearchSortings[Kind] | undefined) =>
      setSortings(current => ({...current, [kind]: sorting ?? getDefaultSearchSortings()[kind]})),
  );

  return {
    results: {searchResultMap, searching, retry, searchPhrase, searchFilter, sortings, onSortingSelected},
    history,
    start,
    setSearchFilter,
    onTextChange: useFunction((text: string) => {
      // An input that reports the same text again starts no second search.
      if (text !== searchPhrase) start(text, UIEvent.SearchPhraseChanged);
    }),
    remember: useFunction((phrase: string) => setHistory(current => addToHistory(current, phrase))),
    clearHistory: useFunction(() => setHistory([])),
  };
}
