/*
 * Picks the result screen by screen size and imports only that one, inside the function given to
 * loadPlace.
 */
import {loadPlace} from '@/components/pages/loadPlace';
import {isBigScreen} from '@/foundation/platform';
import type {SearchResultsProps} from './SearchResultsProps';

export const SearchResults = loadPlace<SearchResultsProps>(async () =>
  isBigScreen
    ? (await import('./SearchResultsGrosso')).SearchResultsGrosso
    : (await import('./SearchResultsPiccolo')).SearchResultsPiccolo,
);
