import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {isBigScreen} from '@/foundation/platform';
import type {SearchResultsProps} from './SearchResultsProps';

export const SearchResults = loadOnDemand<SearchResultsProps>(async () =>
  isBigScreen
    ? (await import('./SearchResultsGrosso')).SearchResultsGrosso
    : (await import('./SearchResultsPiccolo')).SearchResultsPiccolo,
);
