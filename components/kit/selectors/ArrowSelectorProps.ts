import type {StyleProp, ViewStyle} from 'react-native';

export interface ArrowSelectorProps<Value> {
  availableValues: readonly Value[];
  /** Of the value that is shown; its owner changes it. */
  index: number;
  onChangeIndex: (index: number) => void;
  valueToString?: ((value: Value) => string | undefined) | undefined;
  /** After a value that `valueToString` has no text for. */
  suffix?: string | undefined;
  disabled?: boolean | undefined;
  textFieldWidth?: number | undefined;
  /** On big screens. */
  displayOnlyArrows?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

/** What is drawn, whatever the values are. */
export interface ArrowSelectorViewProps extends Pick<
  ArrowSelectorProps<unknown>,
  'textFieldWidth' | 'displayOnlyArrows' | 'style'
> {
  text: string;
  disabled: boolean;
  leftDisabled: boolean;
  rightDisabled: boolean;
  onLeftPress: () => void;
  onRightPress: () => void;
}
