/*
 * Lets the user choose how a list is sorted, by way of an OptionPicker. The picker knows options
 * only by a string key, while callers deal in a type and a direction. The key built from those two
 * marks the current order on the way in, and on the way out the chosen key is looked up to find
 * the value to report.
 */
import {useTranslation} from 'react-i18next';
import {IconPosition, type ButtonIcon} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {SortingOrder} from '@/foundation/domain/sorting';
import {isMobile} from '@/foundation/platform';
import {OptionPicker} from './OptionPicker';
import type {OptionPickerProps, PickerOption} from './OptionPickerProps';

export interface SortOptionValue<Type extends string = string> {
  type: Type;
  ascending: boolean;
}

export interface SortOption<Type extends string = string> extends PickerOption {
  /** Without one the list returns to its own order. */
  sortOption?: SortOptionValue<Type> | undefined;
}

/**
 * Preselected when there is no current order, so a list meant to show that state needs an option
 * with this key.
 */
export const DEFAULT_OPTION_KEY = 'default';

const iconProps = {size: isMobile ? 7 : 16, position: IconPosition.RIGHT, overrideSize: true};
export const sortOrderAscendingIconProps: ButtonIcon = {type: IconType.ArrowUpBold, ...iconProps};
export const sortOrderDescendingIconProps: ButtonIcon = {type: IconType.ArrowDownBold, ...iconProps};

/**
 * Equal type and direction must give an equal key, since this is what ties currentSortOrder to its
 * option. Two options with the same pair would clash, and the lookup would find the first.
 */
const getKey = ({type, ascending}: SortOptionValue): string =>
  `${type}.${ascending ? SortingOrder.ascending : SortingOrder.descending}`;

export const createOption = <Type extends string>(
  sortOption: SortOptionValue<Type>,
  label: string,
  icon?: ButtonIcon,
): SortOption<Type> => ({key: getKey(sortOption), label, sortOption, iconProps: icon});

export interface SortOrderSelectProps<Type extends string> extends Pick<
  OptionPickerProps,
  'label' | 'style' | 'columnCount'
> {
  currentSortOrder?: SortOptionValue<Type> | undefined;
  onSortOrderSelected: (sortOption: SortOptionValue<Type> | undefined) => void;
  options: readonly SortOption<Type>[];
}

/** The order of a list. */
export function SortOrderSelect<Type extends string>({
  currentSortOrder,
  onSortOrderSelected,
  options,
  label,
  ...pickerProps
}: SortOrderSelectProps<Type>) {
  const {t} = useTranslation();
  return (
    <OptionPicker
      {...pickerProps}
      icon={isMobile ? IconType.Sort : undefined}
      label={isMobile ? label : (label ?? t('sorting.sortBy'))}
      options={options}
      defaultOptionKey={currentSortOrder ? getKey(currentSortOrder) : DEFAULT_OPTION_KEY}
      onOptionSelected={chosen => {
        // A key that is not in the list is ignored. The default option is found but has no
        // sortOption, so the callback then runs with undefined, which means a return to the list's
        // own order.
        const option = options.find(({key}) => key === chosen);
        if (option) onSortOrderSelected(option.sortOption);
      }}
    />
  );
}
