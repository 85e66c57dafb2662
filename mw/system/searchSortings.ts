/*
 * Puts search results in order. getDefaultSearchSortings() picks a sorting for each kind from the
 * configuration, and the two sort functions apply one to a list, each with its own comparison.
 * Sorting makes a new array, while an order by relevance returns the very list that came in.
 */
import {
  isEvent,
  isSeries,
  SortAllResultsBy,
  SortChannelBy,
  SortEpgBy,
  SortReelBy,
  SortVodBy,
} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import {isBigScreen} from '@/foundation/platform';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

export interface SearchSorting<Type extends string = string> {
  type: Type;
  ascending: boolean;
}

export interface SearchSortings {
  allResults: SearchSorting<SortAllResultsBy>;
  channel: SearchSorting<SortChannelBy>;
  vod: SearchSorting<SortVodBy>;
  epg: SearchSorting<SortEpgBy>;
  reel: SearchSorting<SortReelBy>;
}

type Compare = (ascending: boolean, a: MediaObject, b: MediaObject) => number;

export function getDefaultSearchSortings(): SearchSortings {
  const byRelevance = mw.configuration.enabledRelevanceSorting;
  const ascending = true;
  // With relevance switched off, allResults and vod go by name or title, but epg still goes by
  // relevance on a big screen.
  return {
    allResults: {type: byRelevance ? SortAllResultsBy.relevance : SortAllResultsBy.name, ascending},
    channel: {type: SortChannelBy.name, ascending},
    vod: {type: byRelevance ? SortVodBy.relevance : SortVodBy.title, ascending},
    epg: {type: byRelevance || isBigScreen ? SortEpgBy.relevance : SortEpgBy.airingTime, ascending},
    reel: {type: SortReelBy.title, ascending},
  };
}

export const compareNames: Compare = (ascending, a, b) =>
  ascending ? a.name.localeCompare(b.name) : b.name.localeCompare(a.name);

export const compareProductionYear: Compare = (ascending, a, b) => {
  const [first, second] = ascending ? [a, b] : [b, a];
  const getYear = (media: MediaObject) => MediaUtils.getMetadataFromMedia(media).productionYear;
  // A missing year makes the difference NaN; || 0 turns that into a tie.
  return getYear(first) - getYear(second) || 0;
};

/** 0 also when the channel is not in the list. */
export const channelIndex = (id: string, channels: readonly ChannelObject[]): number =>
  Math.max(
    0,
    channels.findIndex(channel => channel.id === id),
  );

const compareBroadcasts: Compare = (ascending, a, b) => {
  // Series come first in both directions, because ascending is not looked at here.
  if (isSeries(a) !== isSeries(b)) return isSeries(a) ? -1 : 1;
  if (!isEvent(a) || !isEvent(b)) return compareNames(ascending, a, b);
  const difference = a.start.getTime() - b.start.getTime();
  if (difference) return ascending ? difference : -difference;
  // Broadcasts with the same start go by the names of their channels. If either channel is
  // unknown, they count as equal.
  const [channelA, channelB] = [a, b].map(({channelId}) => mw.catalog.getChannelById(channelId));
  return channelA && channelB ? compareNames(ascending, channelA, channelB) : 0;
};

/**
 * Holds the string values of the enums, so a member of another enum with the same value counts as
 * named too.
 */
const namedTypes = new Set<string>([SortChannelBy.name, SortVodBy.title, SortReelBy.title]);

const sort = <Media extends MediaObject>(
  list: Media[],
  {type, ascending}: Partial<SearchSorting>,
  compare: Compare,
): Media[] =>
  type && typeof ascending === 'boolean' ? [...list].sort((a, b) => compare(ascending, a, b)) : [];

/** For channels, titles and reels. By relevance the search's own order stays. */
export const sortSearchResults = <Media extends MediaObject>(
  list: Media[],
  sorting: Partial<SearchSorting>,
): Media[] => {
  if (sorting.type === SortVodBy.relevance) return list;
  const isNamed = !!sorting.type && namedTypes.has(sorting.type);
  // A type that is neither relevance nor in namedTypes goes by production year.
  return sort(list, sorting, isNamed ? compareNames : compareProductionYear);
};

/** For programmes, recordings and series, which come first. */
export const sortEpgSearchResults = <Media extends MediaObject>(
  list: Media[],
  sorting: Partial<SearchSorting>,
): Media[] => (sorting.type === SortEpgBy.relevance ? list : sort(list, sorting, compareBroadcasts));
