/** Rows whose content does not come from the catalogue's filters. */
export enum SpecialFilter {
  EPGRecommendations = 'EPGRecommendations',
  VODRecommendations = 'VODRecommendations',
  ContinueWatching = 'ContinueWatching',
  WatchList = 'Watchlist',
  RentedAssets = 'RentedAssets',
  BoughtAssets = 'BoughtAssets',
  BoughtAndRentedAssets = 'BoughtAndRentedAssets',
  RecommendationsForWatchedMovie = 'RecommendationsForWatchedMovie',
  RecommendationsForWatchedGenre = 'RecommendationsForWatchedGenre',
  /** Titles that the operating system's content SDK offers. */
  OsSdk = 'OsSdk',
}

/** What the customer has paid for. */
export const ownedFilters: readonly SpecialFilter[] = [
  SpecialFilter.BoughtAndRentedAssets,
  SpecialFilter.BoughtAssets,
  SpecialFilter.RentedAssets,
];

/** Those offered to anonymous customers. */
export const AnonymousSpecialFilters: readonly SpecialFilter[] = [
  SpecialFilter.EPGRecommendations,
  SpecialFilter.VODRecommendations,
  SpecialFilter.ContinueWatching,
  SpecialFilter.RecommendationsForWatchedMovie,
  SpecialFilter.RecommendationsForWatchedGenre,
  SpecialFilter.OsSdk,
];

/** What a category or a row lists. */
export interface CMSFilter {
  /** Id of a filter or node, or a `SpecialFilter`. */
  value: string;
  aliasType?: string | undefined;
  /** How long fetched content stays valid; without it nothing is cached. */
  cacheTimeInMinutes: number;
  isPersonal: boolean;
  isSpecial: boolean;
  /** Recommendations by what was watched: the row's position among the page's rows of its kind. */
  index?: number | undefined;
  /** How many rows of its kind the page holds. */
  requestedSwimlaneLimit?: number | undefined;
}

type Valued = Pick<CMSFilter, 'value'>;

const watchedRecommendations: readonly string[] = [
  SpecialFilter.RecommendationsForWatchedMovie,
  SpecialFilter.RecommendationsForWatchedGenre,
];

/** The back office names such rows by what was watched. */
export const requiresSwimlaneDynamicTitle = ({value}: Valued): boolean =>
  watchedRecommendations.includes(value);

/** Whether the viewer may narrow the list to what was seen or not seen. */
export const isSeenFilterAvailableForFilter = (filter: Valued): boolean =>
  filter.value !== SpecialFilter.ContinueWatching && !requiresSwimlaneDynamicTitle(filter);

export const isSpecialFilter = (value: unknown): value is SpecialFilter =>
  Object.values<unknown>(SpecialFilter).includes(value);
