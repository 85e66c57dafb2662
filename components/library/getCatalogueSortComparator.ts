/*
 * Finds the comparison function for a catalogue sort order. The table must have an entry for each
 * catalogue sort type, or it does not compile.
 */
import type {SortOptionValue} from '@/components/kit/selectors/SortOrderSelect';
import type {SortCatalogueBy, SortWatchListBy} from '@/foundation/domain';
import * as lists from '@/foundation/media/lists';
import type {MediaObject} from '@/mw/model/media/MediaObject';

type Compare = (one: MediaObject, other: MediaObject) => number;

/**
 * Ascending comes first and descending second, as the lookup by index 0 or 1 expects: title with
 * ascending false gives compareByTitleDescending.
 */
const comparators: Record<`${SortCatalogueBy}`, [ascending: Compare, descending: Compare]> = {
  lastViewDate: [lists.compareByLastViewDateAscending, lists.compareByLastViewDateDescending],
  title: [lists.compareByTitleAscending, lists.compareByTitleDescending],
  productionYear: [lists.compareByProductionYearAscending, lists.compareByProductionYearDescending],
};

export const getCatalogueSortComparator = ({
  type,
  ascending,
}: SortOptionValue<SortCatalogueBy | SortWatchListBy>): Compare => comparators[type][ascending ? 0 : 1];
