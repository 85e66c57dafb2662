import type {SearchSortings} from '@/mw/system/searchSortings';
import type {SearchResultMap} from '../CancelableSearch';
import type {SearchFilterKey} from '../SearchFilterKey';

export interface SearchResultsProps {
  searchResultMap: SearchResultMap | undefined;
  searching: boolean;
  /** In place of results that could not be read. */
  retry?: (() => void) | undefined;
  searchPhrase: string;
  searchFilter: SearchFilterKey | undefined;
  sortings: SearchSortings;
  /** Without a sorting that kind returns to its default. */
  onSortingSelected: <Kind extends keyof SearchSortings>(
    kind: Kind,
    sorting: SearchSortings[Kind] | undefined,
  ) => void;
  /** Both on big screens. */
  onBack: () => void;
  focusOnAppear?: boolean | undefined;
}
