/**
 * Fixes the values that tell apart search sources, catalog events, caches and recommendation
 * origins. Cache kinds are numbers, and the query flags are bits that can be joined with a bitwise
 * or.
 */
export enum SearchSource {
  Vod = 'vod',
  Channel = 'channel',
  Epg = 'epg',
  EpgSummary = 'epgSummary',
  Reel = 'reel',
}

export enum CatalogEvent {
  ChannelsListRefreshed = 'ChannelsListRefreshed',
  /**
   * The text is shorter than the member name, so raw comparisons need `PartiallyInitialized`; the
   * fully initialized event works the same way.
   */
  EPGPartiallyInitialized = 'PartiallyInitialized',
  EPGFullyInitialized = 'FullyInitialized',
  EPGRefreshed = 'EPGRefreshed',
  PPVEventsStateRefreshedInEPG = 'PPVEventsStateRefreshedInEPG',
  EventsIsRecordedUpdated = 'EventsIsRecordedUpdated',
  ChannelListRefreshError = 'ChannelListRefreshError',
  PCSettingsChanged = 'PCSettingsChanged',
  /** Something was bought or rented. */
  OwnedChanged = 'OwnedChanged',
}

export enum CacheType {
  /**
   * Zero is a valid kind, so test for undefined rather than for truthiness.
   */
  Channels = 0,
  EPG = 1,
  Content = 2,
  Products = 3,
}

/** Bit set: a cached entry serves a request only when it holds every requested flag. */
export enum ContentQueryFlags {
  None = 0,
  /**
   * Joined with `IsRadio` this gives 1 | 2 = 3: an entry holding 3 serves a request for 1, but an
   * entry holding 1 does not serve a request for 3.
   */
  ShortSynopsis = 1,
  IsRadio = 2,
}

export enum TransactionReferenceType {
  Order = 'ORDER',
}

export enum RecommendationsSource {
  Vod = 'vod',
  Epg = 'epg',
  WatchedMovies = 'watchedMovies',
  WatchedGenre = 'watchedGenre',
}

export enum AssetAccessStatus {
  Unavailable = 'unavailable',
  Purchasing = 'purchasing',
  Available = 'available',
}

/** Language of the Hyp payment page. */
export enum HypLanguage {
  English = 'en',
  Hebrew = 'he',
}

export enum ChannelListType {
  All = 'all',
  Favorites = 'favorites',
  Genres = 'genres',
}

export const clientMetadataName = 'ZelvoX';
