import type {StyleProp, ViewStyle} from 'react-native';
import type {ButtonIcon} from '@/components/kit/buttons';
import type {IconType} from '@/components/kit/icons';

export interface PickerOption {
  /** Unique in its list. */
  key: string;
  label: string;
  iconProps?: ButtonIcon | undefined;
}

export interface OptionPickerProps {
  /** Before the picker. */
  icon?: IconType | undefined;
  label?: string | undefined;
  options: readonly PickerOption[];
  /** Of the current option. */
  defaultOptionKey?: string | undefined;
  onOptionSelected: (key: string) => void;
  style?: StyleProp<ViewStyle>;
  /** On big screens. */
  columnCount?: number | undefined;
}
