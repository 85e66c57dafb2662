/*
 * Keeps page size, order and filter in one state and hands out, beside it, the props of the
 * controls that edit it. Choosing an order or a filter replaces that field alone, so the two
 * choices combine.
 */
import {useState} from 'react';
import {createVodFilterOptions} from '@/components/kit/selectors/FilterSelect';
import type {SortOptionValue} from '@/components/kit/selectors/SortOrderSelect';
import type {SortVodBy, VodFilter} from '@/foundation/domain';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {defaultPageSize} from '@/foundation/ui/constants';
import {mw} from '@/mw/mw';

export interface QueryOptions {
  pageSize: number;
  sorting?: SortOptionValue<SortVodBy> | undefined;
  filter?: VodFilter | undefined;
}

/** The order and the filter of a grid, and the props of the controls that change them. */
export function useQueryOptions(initial?: Partial<QueryOptions>) {
  // The initial values are spread last, so a given pageSize wins over the default. They count on
  // the first render only; a later change of the argument does not reach the state.
  const [queryOptions, setOptions] = useState<QueryOptions>({pageSize: defaultPageSize, ...initial});
  return {
    queryOptions,
    controls: {
      supportedSortOptions: useLazyValue(() => mw.catalog.getAvailableVODSortOptions()),
      filterOptions: useLazyValue(createVodFilterOptions),
      currentSortOrder: queryOptions.sorting,
      currentFilter: queryOptions.filter,
      onSortOrderSelected: useFunction((sorting: QueryOptions['sorting']) =>
        setOptions({...queryOptions, sorting}),
      ),
      onFilterSelected: useFunction((filter: VodFilter) => setOptions({...queryOptions, filter})),
    },
  };
}

export type QueryControls = ReturnType<typeof useQueryOptions>['controls'];
