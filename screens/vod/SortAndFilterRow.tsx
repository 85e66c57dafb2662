import {View} from 'react-native';
import {FilterSelect, VodSortOrderSelect} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';
import {vodCategoryScreenMargin} from '@/components/pages/data/vodCategory';
import {dimensions} from '@/foundation/ui/dimensions';
import type {QueryControls} from './useQueryOptions';

const {buttons, margins} = dimensions;
export const sortAndFilterRowHeight = buttons.standard + margins.large;

const styles = createStyles({
  row: {
    height: sortAndFilterRowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: vodCategoryScreenMargin,
  },
  filter: {marginStart: 'auto'},
});

/** Above the grids of phones and tablets. */
export function SortAndFilterRow(props: QueryControls & {isSeenFilterAvailable: boolean}) {
  const {isSeenFilterAvailable, filterOptions, currentFilter, onFilterSelected, ...sorting} = props;
  const hasSorting = sorting.supportedSortOptions.length > 0;
  if (!hasSorting && !isSeenFilterAvailable) return null;
  return (
    <View style={styles.row}>
      {hasSorting && <VodSortOrderSelect {...sorting} />}
      {isSeenFilterAvailable && (
        <FilterSelect
          {...{filterOptions, currentFilter, onFilterSelected}}
          style={styles.filter}
          testID="modal_filter_by_seen"
        />
      )}
    </View>
  );
}
