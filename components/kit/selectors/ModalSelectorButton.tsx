/*
 * Shows a button and, while its own open flag is set, a modal list that gets the list props
 * unchanged. The chosen value is not kept here; it goes to the owner, who passes the current one
 * as `value`.
 */
import {useState} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import type {ButtonIcon, ZelvoButtonTheme} from '@/components/kit/buttons/buttonTheme';
import {ZelvoButton} from '@/components/kit/buttons/ZelvoButton';
import {ModalSelect, type ModalSelectProps} from '@/components/kit/pickers/ModalSelect';

interface Props<Value> extends Pick<
  ModalSelectProps<Value>,
  'title' | 'options' | 'selectedOptionIcon' | 'value' | 'renderOptionIcon' | 'renderButtonChild'
> {
  label: string;
  theme?: ZelvoButtonTheme | undefined;
  buttonIcon?: ButtonIcon | undefined;
  buttonStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
  onSelected: (value: Value) => void;
}

/** A button that opens a list to choose from. */
export function ModalSelectorButton<Value>({
  label,
  theme,
  buttonIcon,
  buttonStyle,
  style,
  testID,
  onSelected,
  ...list
}: Props<Value>) {
  // The list is mounted only while this is true, so any state of its own starts afresh with each
  // opening.
  const [isOpen, setOpen] = useState(false);
  // Closing is requested first, so it is not lost if the owner's handler throws.
  const choose = (value: Value) => {
    setOpen(false);
    onSelected(value);
  };
  return (
    <View style={style}>
      <ZelvoButton
        text={label}
        theme={theme}
        icon={buttonIcon}
        style={buttonStyle}
        testID={testID}
        onPress={() => setOpen(!isOpen)}
      />
      {isOpen && <ModalSelect {...list} onChange={choose} onClose={() => setOpen(false)} />}
    </View>
  );
}
