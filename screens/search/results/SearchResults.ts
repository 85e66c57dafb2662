import {loadOnDemand} from '@/components/screen/loadOnDemand';
import {isBigScreen} from '@/foundation/platform';
import type {SearchResultsProps} from './SearchResultsProps';

export const SearchResults = loadOnDemand<SearchResultsProps>(async () =>
  isBigScreen
    ? (await import('./SearchResultsGrosso')).SearchResultsGrosso
    : (await import('./SearchResultsPiccolo')).SearchResultsPiccolo,
);
