/*
 * Maps tab names to the sources queried while typing, and tells the result limit of a source where
 * it has one.
 */
import {isReelsSupported, SearchSource} from '@/foundation/domain';
import {mw} from '@/mw/mw';

const {Channel, Epg, EpgSummary, Reel, Vod} = SearchSource;

export const searchResultsLimits = {epg: 33, vod: 100, reel: 100};

const sourcesByTab = new Map([
  ['tv', EpgSummary],
  ['movies', Vod],
  ['channels', Channel],
  ['reels', Reel],
]);

/** What is searched while the user types. */
export function getSearchSources(tabs: readonly string[]): SearchSource[] {
  // 'all' takes the whole map in its insertion order. Otherwise the order of the tabs holds and an
  // unknown name adds nothing: ['movies', 'x'] gives [Vod].
  const sources = tabs.includes('all')
    ? [...sourcesByTab.values()]
    : tabs.flatMap(tab => sourcesByTab.get(tab) ?? []);
  return sources.filter(source => source !== Reel || isReelsSupported);
}

export function getSearchResultLimitForSource(source: SearchSource): number | undefined {
  if (source === Epg) return searchResultsLimits.epg;
  if (source === EpgSummary) return mw.configuration.searchAsYouTypeResultsLimit;
  return source === Vod ? searchResultsLimits.vod : undefined;
}
