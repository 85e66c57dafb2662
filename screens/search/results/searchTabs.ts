/*
 * Holds the rules behind the tabs of smaller screens: which names are tabs, which request a tab
 * still needs, under which key its answers lie and how they are sorted. The 'all' tab stands
 * apart: it has no key or request, and joinAllResults builds its list from the answers of every
 * kind.
 */
import {isEvent, SearchSource, SortAllResultsBy} from '@/foundation/domain';
import {unique} from '@/foundation/utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {
  compareNames,
  sortEpgSearchResults,
  sortSearchResults,
  type SearchSortings,
} from '@/mw/system/searchSortings';
import type {SearchResultKey, SearchResultMap} from '../CancelableSearch';
import {searchResultsLimits} from '../searchSources';

export enum SearchEpgFilter {
  past = 'past',
  current = 'current',
  future = 'future',
  recorded = 'recorded',
}

const epgKeys: Record<SearchEpgFilter, SearchResultKey> = {
  past: 'epgPast',
  current: 'epgNow',
  future: 'epgFuture',
  recorded: 'epgPvr',
};

const tabNames = ['all', 'channels', 'movies', 'tv', 'reels'] as const;
export type SearchTab = (typeof tabNames)[number];

export const isSearchTab = (name: string): name is SearchTab => tabNames.some(tab => tab === name);

/** The longer list that a tab asks for, unless one of the keys has answered. */
const followUps = new Map<string, {source: SearchSource; limit?: number; unless: SearchResultKey[]}>([
  ['channels', {source: SearchSource.Channel, unless: []}],
  ['movies', {source: SearchSource.Vod, limit: searchResultsLimits.vod, unless: ['vod']}],
  ['tv', {source: SearchSource.Epg, limit: searchResultsLimits.epg, unless: Object.values(epgKeys)}],
  ['reels', {source: SearchSource.Reel, limit: searchResultsLimits.reel, unless: ['reel']}],
]);

export function getFollowUp(tab: string, answered: SearchResultMap | undefined) {
  const followUp = followUps.get(tab);
  // For 'tv' one answered key is enough: with only 'epgPast' in the map, no request is made.
  // 'channels' has an empty list of keys, so it is asked for at each opening.
  if (!followUp || followUp.unless.some(key => answered?.has(key))) return undefined;
  return {sources: [followUp.source], limit: followUp.limit};
}

type KindTab = Exclude<SearchTab, 'all'>;

/**
 * Only 'tv' depends on the filter: with past it gives 'epgPast', while 'movies' gives 'vod' under
 * any filter.
 */
export const getTabKey = (tab: KindTab, epgFilter: SearchEpgFilter): SearchResultKey =>
  (({channels: 'channel', movies: 'vod', reels: 'reel', tv: epgKeys[epgFilter]}) as const)[tab];

export const sortTab = (tab: KindTab, list: MediaObject[], {epg, channel, vod, reel}: SearchSortings) =>
  tab === 'tv'
    ? sortEpgSearchResults(list, epg)
    : sortSearchResults(list, {channels: channel, movies: vod, reels: reel}[tab]);

/**
 * An event is compared through its title object, other media directly.
 */
const getNamed = (media: MediaObject): MediaObject => (isEvent(media) ? media.title : media);

/** Each kind sorted by itself, one after the other. */
export function joinAllResults(map: SearchResultMap, {type, ascending}: SearchSortings['allResults']) {
  // Array sort works in place, so a copy is sorted and the lists in the caller's map keep their
  // order. By relevance the received order stays, and ascending has no effect.
  const sort = (list: MediaObject[]) =>
    type === SortAllResultsBy.relevance
      ? list
      : [...list].sort((a, b) => compareNames(ascending, getNamed(a), getNamed(b)));
  return unique([...map.values()].flatMap(sort), 'id');
}
