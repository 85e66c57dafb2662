/** The field that a phrase is matched against. */
export enum SearchFilterKey {
  All = 'all',
  Title = 'title',
  CastAndCrew = 'castAndCrew',
  Description = 'description',
}

export const SearchFilterOptionsKeys: Record<SearchFilterKey, string> = {
  [SearchFilterKey.All]: 'filter.all',
  [SearchFilterKey.Title]: 'filter.title',
  [SearchFilterKey.CastAndCrew]: 'filter.cast',
  [SearchFilterKey.Description]: 'filter.synopsis',
};

export const searchFilters = Object.values(SearchFilterKey);

/**
 * All is a valid filter but names no single field, so it is refused like undefined or an unknown
 * string.
 */
export const isSearchField = (value: unknown): value is SearchFilterKey =>
  value !== SearchFilterKey.All && searchFilters.some(filter => filter === value);

/**
 * Title gives ['title'], while All gives undefined, which leaves the search without a list of
 * fields.
 */
export const getSearchFieldsFromFilter = (filter: SearchFilterKey | undefined): string[] | undefined =>
  isSearchField(filter) ? [filter] : undefined;
