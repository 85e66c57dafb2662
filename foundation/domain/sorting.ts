/**
 * Defines sort directions, sort keys and the seen filter for VOD as strings. Some key sets carry a
 * prefix such as `epg-` or `vod-`, which keeps similar keys apart: title is `vod-title` for VOD
 * but plain `title` for reels.
 */
export enum SortingOrder {
  ascending = 'asc',
  descending = 'desc',
}

export enum SortAllResultsBy {
  relevance = 'relevance',
  name = 'name',
}

export enum SortEpgBy {
  relevance = 'epg-relevance',
  airingTime = 'epg-airingTime',
}

export enum SortCatalogueBy {
  LastViewDate = 'lastViewDate',
  Title = 'title',
  ProductionYear = 'productionYear',
}

export enum SortChannelBy {
  name = 'name',
}

export enum SortReelBy {
  title = 'title',
}

export enum SortLiveEventsBy {
  startTime = 'live-startTime',
  title = 'live-title',
}

export enum SortRecordingsBy {
  create = 'create',
  name = 'name',
  start = 'start',
  lastViewDate = 'lastViewDate',
}

/**
 * `vod-relevance` is not the plain `relevance` of `SortAllResultsBy`, so the keys cannot be
 * swapped.
 */
export enum SortVodBy {
  relevance = 'vod-relevance',
  default = 'vod-default',
  title = 'vod-title',
  productionYear = 'vod-productionYear',
}

export enum SortWatchListBy {
  title = 'title',
  productionYear = 'productionYear',
}

export enum SortOwnedBy {
  availableFrom = 'availableFrom',
}

export enum SortOrdersBy {
  creationDate = 'creationDate',
}

export enum VodFilter {
  seen = 'seen',
  notSeen = 'notSeen',
  all = 'all',
}
