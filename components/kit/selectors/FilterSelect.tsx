/*
 * Makes the option lists for the video and recording filters and offers such a list through the
 * platform's option picker. The filter itself serves as the option's key, so the current filter
 * can be passed on as the default key. A chosen key is looked up in the list again, which gives
 * the owner a typed filter instead of a plain string.
 */
import {useContext, useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {RecordingsFilter} from '@/foundation/domain/recordings';
import {VodFilter} from '@/foundation/domain/sorting';
import {useTestID} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {TestIDContext} from '@/foundation/ui/testID';
import {i18n} from '@/i18n';
import {mw} from '@/mw/mw';
import {OptionPicker} from './OptionPicker';
import type {PickerOption} from './OptionPickerProps';

export interface FilterOption<Filter = string> extends PickerOption {
  filter: Filter;
}

/**
 * The labels are translated when the list is made, so after a change of language the list has to
 * be made again.
 */
const createFilterOptions = <Filter extends string>(labels: readonly [Filter, label: string][]) =>
  labels.map(([filter, label]): FilterOption<Filter> => ({key: filter, filter, label: i18n.t(label)}));

export const createVodFilterOptions = (): FilterOption<VodFilter>[] =>
  createFilterOptions([
    [VodFilter.seen, 'filter.seen'],
    [VodFilter.notSeen, 'filter.notSeen'],
    [VodFilter.all, 'filter.all'],
  ]);

/**
 * Without the configuration flag the list is empty, and FilterSelect then draws nothing.
 */
export const createRecordingsFilterOptions = (): FilterOption<RecordingsFilter>[] =>
  mw.configuration.isKeepFromExpiringEnabled
    ? createFilterOptions([
        [RecordingsFilter.all, 'filter.all'],
        [RecordingsFilter.expiringSoon, 'filter.expiringSoon'],
        [RecordingsFilter.neverExpiring, 'filter.neverExpiring'],
      ])
    : [];

interface Props<Filter> {
  filterOptions: readonly FilterOption<Filter>[];
  currentFilter?: Filter | undefined;
  onFilterSelected: (filter: Filter) => void;
  label?: string | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}

/** The filter of a list; draws nothing where there is nothing to choose. */
export function FilterSelect<Filter extends string>(props: Props<Filter>) {
  const {filterOptions, currentFilter = VodFilter.all, onFilterSelected, label, style} = props;
  const {t} = useTranslation();
  const testID = useTestID(props, 'ModalFilter') || 'modal_filter';
  const others = useContext(TestIDContext);
  // Replaces the ID for Modal alone and keeps the others from the context around it. The memo
  // keeps the object the same between renders, so readers of the context are not redrawn without
  // need.
  const testIDs = useMemo(() => ({...others, Modal: testID}), [others, testID]);
  // This has to stay below the hooks: React needs the same hooks in each render, also when a list
  // turns from empty to filled.
  if (filterOptions.length === 0) return null;
  return (
    <TestIDContext value={testIDs}>
      <OptionPicker
        icon={isMobile ? IconType.FiltersSearch : undefined}
        label={isMobile ? label : (label ?? t('filter.filter'))}
        options={filterOptions}
        defaultOptionKey={currentFilter}
        onOptionSelected={chosen => {
          const option = filterOptions.find(({key}) => key === chosen);
          if (option) onFilterSelected(option.filter);
        }}
        style={style}
      />
    </TestIDContext>
  );
}
