/*
 * Shows arrow selectors, toggles and option pickers that really work, each kind driven by state
 * held in Selectors. Controls of one kind share that state, so using one of them changes its
 * neighbours too. The state lives as long as the component and is not passed on to anything
 * outside it.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {
  ArrowButtonGrosso,
  ArrowButtonTheme,
  ArrowButtonType,
  ArrowSelector,
  createOption,
  createVodFilterOptions,
  DEFAULT_OPTION_KEY,
  FilterSelect,
  sortOrderAscendingIconProps,
  SortOrderSelect,
  Toggle,
  type SortOptionValue,
} from '@/components/kit/selectors';
import {useStyles} from '@/components/kit/styling';
import {VodFilter} from '@/foundation/domain/sorting';
import {isBigScreen} from '@/foundation/platform';
import {lookStyles} from './lookStyles';
import {Sample} from './Sample';
import type {Samples} from './samples';

const minutes = [0, 5, 10];

/** The controls that change a value where it stands. */
export function Selectors({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
  // A position in minutes and not a number of minutes: the starting 1 stands for the value 5,
  // which leaves a step free in both directions.
  const [index, setIndex] = useState(1);
  const [isOn, setOn] = useState(true);
  const [filter, setFilter] = useState(VodFilter.all);
  // Undefined until the viewer picks an order.
  const [order, setOrder] = useState<SortOptionValue>();
  const orders = [
    {key: DEFAULT_OPTION_KEY, label: texts.row},
    createOption({type: 'year', ascending: true}, texts.title, sortOrderAscendingIconProps),
  ];
  // Shared by the four arrow selectors. The second sets index to 0 after the spread, so it stays
  // at the lower end whatever happens, though its callback still moves the others.
  const selector = {availableValues: minutes, index, onChangeIndex: setIndex, suffix: 'min'};
  // The two toggles show opposite values of one flag, so pressing either flips both. The large
  // arrow button is drawn on big screens alone.
  return (
    <>
      <Sample name="arrow selector">
        <View style={styles.states}>
          <ArrowSelector {...selector} />
          <ArrowSelector {...selector} index={0} />
          <ArrowSelector {...selector} disabled />
          <ArrowSelector {...selector} displayOnlyArrows />
          {isBigScreen && (
            <ArrowButtonGrosso type={ArrowButtonType.Right} theme={ArrowButtonTheme.Secondary} />
          )}
        </View>
      </Sample>
      <Sample name="toggle">
        <View style={styles.states}>
          <Toggle value={isOn} onPress={() => setOn(!isOn)} />
          <Toggle value={!isOn} onPress={() => setOn(!isOn)} testID="toggle_other" />
        </View>
      </Sample>
      <Sample name="option picker">
        <View style={styles.states}>
          <FilterSelect
            filterOptions={createVodFilterOptions()}
            currentFilter={filter}
            onFilterSelected={setFilter}
          />
          <SortOrderSelect options={orders} currentSortOrder={order} onSortOrderSelected={setOrder} />
        </View>
      </Sample>
    </>
  );
}
