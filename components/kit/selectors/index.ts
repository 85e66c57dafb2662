export {ArrowButtonGrosso} from './ArrowButtonGrosso';
export {ArrowSelector} from './ArrowSelector';
export {arrowSelector, ArrowButtonTheme, ArrowButtonType} from './arrowSelector';
export type {ArrowSelectorProps} from './ArrowSelectorProps';
export {dynamicStylesUpdater, Toggle} from './Toggle';
export {ButtonsRow, type RowButton} from './ButtonsRow';
export {SelectionPopup} from './SelectionPopup';
export type {CustomSection, OptionSection, SelectionOption, SelectionPopupProps} from './SelectionPopupProps';
export {
  createRecordingsFilterOptions,
  createVodFilterOptions,
  FilterSelect,
  type FilterOption,
} from './FilterSelect';
export {OptionPicker} from './OptionPicker';
export type {OptionPickerProps, PickerOption} from './OptionPickerProps';
export {optionPickerStylesUpdater} from './optionPickerStyles';
export {
  createOption,
  DEFAULT_OPTION_KEY,
  sortOrderAscendingIconProps,
  sortOrderDescendingIconProps,
  SortOrderSelect,
  type SortOption,
  type SortOptionValue,
} from './SortOrderSelect';
export {VodSortOrderSelect} from './VodSortOrderSelect';
