/*
 * Puts the sort order select and the filter select of a category side by side under one focus
 * parent. Separate flags decide whether the whole row, the sorting and the filter show, while the
 * values and the callbacks pass straight through to the selects. The component holds no state;
 * besides drawing, it tells its parent through onLoaded whether there is anything to choose.
 */
import {memo, useEffect, type ComponentProps} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {FilterSelect} from '@/components/kit/selectors';
import type {FilterOption} from '@/components/kit/selectors/FilterSelect';
import {VodSortOrderSelect} from '@/components/kit/selectors/VodSortOrderSelect';
import {createStyles} from '@/components/kit/styling';
import type {VodFilter} from '@/foundation/domain';
import type {FocusParentProps} from '@/foundation/focus';
import {vodCategoryScreenMargin} from '../data/vodCategory';

const styles = createStyles({
  row: {width: '100%', flexDirection: 'row', alignItems: 'center'},
  sorting: {marginStart: vodCategoryScreenMargin},
  filter: {marginHorizontal: vodCategoryScreenMargin},
});

export interface VodScreenQueryParametersProps
  extends
    Pick<
      ComponentProps<typeof VodSortOrderSelect>,
      'supportedSortOptions' | 'currentSortOrder' | 'onSortOrderSelected'
    >,
    Pick<FocusParentProps, 'enterStrategy' | 'onFocusEnter' | 'onFocusEscape' | 'style'> {
  /**
   * Overrides the other two flags: when false, nothing is drawn and the row reports itself as
   * empty.
   */
  shouldDisplayQueryParameters: boolean;
  shouldDisplaySortOptions: boolean;
  /**
   * Decides whether the filter select shows at all, whatever filterOptions holds.
   */
  isSeenFilterAvailable: boolean;
  filterOptions: readonly FilterOption<VodFilter>[];
  currentFilter?: VodFilter | undefined;
  onFilterSelected: (filter: VodFilter) => void;
  sortingContainerStyle?: StyleProp<ViewStyle>;
  filterContainerStyle?: StyleProp<ViewStyle>;
  /**
   * Receives true when there is nothing to choose, and is called again when that answer changes.
   */
  onLoaded?: ((empty: boolean) => void) | undefined;
}

/** The sort order and the filter of a category. */
export const VodScreenQueryParameters = memo(function VodScreenQueryParameters(
  props: VodScreenQueryParametersProps,
) {
  const {shouldDisplayQueryParameters, shouldDisplaySortOptions, isSeenFilterAvailable, onLoaded} = props;
  const {
    supportedSortOptions,
    currentSortOrder,
    onSortOrderSelected,
    filterOptions,
    currentFilter,
    onFilterSelected,
  } = props;
  const {enterStrategy, onFocusEnter, onFocusEscape} = props;
  // One of three reasons is enough: the row is switched off, neither select is wanted, or both
  // lists are empty. No sort options and three filter options make 0 + 3 = 3, so that the last
  // reason does not apply.
  const isEmpty =
    !shouldDisplayQueryParameters ||
    !(shouldDisplaySortOptions || isSeenFilterAvailable) ||
    supportedSortOptions.length + filterOptions.length === 0;
  // Runs before the early return below, so a hidden row reports too and a parent waiting for it is
  // not left without an answer. A callback with a new identity is also called again.
  useEffect(() => onLoaded?.(isEmpty), [onLoaded, isEmpty]);
  // Tests the one flag and not isEmpty: a row that is empty for another reason still renders its
  // focus parent.
  if (!shouldDisplayQueryParameters) return null;

  return (
    <FocusParent
      debugName="SortNFilter"
      {...{enterStrategy, onFocusEnter, onFocusEscape}}
      style={[styles.row, props.style]}
    >
      {shouldDisplaySortOptions && (
        <VodSortOrderSelect
          {...{supportedSortOptions, currentSortOrder, onSortOrderSelected}}
          style={[styles.sorting, props.sortingContainerStyle]}
        />
      )}
      {isSeenFilterAvailable && (
        <FilterSelect
          {...{filterOptions, currentFilter, onFilterSelected}}
          style={[styles.filter, props.filterContainerStyle]}
        />
      )}
    </FocusParent>
  );
});
