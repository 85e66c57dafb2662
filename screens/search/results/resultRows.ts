/*
 * Turns a map of search answers into rows for big screens. Each map key is matched to an entry of
 * rowKinds, which supplies the tab, the source and the sorting. Kinds whose tab is not configured
 * are left out, and a key without a kind is logged and skipped.
 */
import {Log} from '@/foundation/core/log';
import {SearchSource} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {sortEpgSearchResults, sortSearchResults, type SearchSortings} from '@/mw/system/searchSortings';
import type {SearchResultMap} from '../CancelableSearch';

interface RowKind {
  tab: string;
  searchSource: SearchSource;
  keys: readonly string[];
  sort: (list: MediaObject[], sortings: SearchSortings) => MediaObject[];
}

const rowKinds: readonly RowKind[] = [
  {
    tab: 'channels',
    searchSource: SearchSource.Channel,
    keys: ['channel'],
    sort: (list, {channel}) => sortSearchResults(list, channel),
  },
  {
    tab: 'tv',
    searchSource: SearchSource.EpgSummary,
    keys: ['epgSummary', 'epgPvr'],
    sort: (list, {epg}) => sortEpgSearchResults(list, epg),
  },
  {
    tab: 'movies',
    searchSource: SearchSource.Vod,
    keys: ['vod'],
    sort: (list, {vod}) => sortSearchResults(list, vod),
  },
];

/** The rows of big screens, in the order in which their answers came. */
export function getResultRows(map: SearchResultMap, sortings: SearchSortings, tabs: readonly string[]) {
  // A Set keeps insertion order and holds a kind once, so two keys of one kind share the place of
  // whichever came first.
  const kinds = new Set<RowKind>();
  for (const key of map.keys()) {
    const kind = rowKinds.find(({keys}) => keys.includes(key));
    if (!kind) Log.error('SearchResultsGrosso', `SearchResultType ${key} does not exist`);
    else if (tabs.includes(kind.tab)) kinds.add(kind);
  }
  // Lists are sorted key by key and then joined, so sorting never mixes 'epgSummary' items with
  // 'epgPvr' ones.
  return [...kinds].map(({tab, searchSource, keys, sort}) => ({
    tab,
    searchSource,
    items: keys.flatMap(key => sort(map.get(key) ?? [], sortings)),
  }));
}
