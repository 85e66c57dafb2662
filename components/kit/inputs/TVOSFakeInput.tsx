/*
 * Draws what a text field would show as one line of plain text: the placeholder, a masked value or
 * the value itself. It keeps no state, so the text and the colours follow the props at each
 * drawing.
 */
import type {StyleProp, TextStyle} from 'react-native';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {DOT_SEPARATOR} from '@/foundation/core/text';
import {focusableTextInputStylesUpdater} from './focusableTextInputStyles';

interface Props {
  inputValue: string;
  placeholder?: string | undefined;
  secureTextEntry?: boolean | undefined;
  isFocused: boolean;
  textAlignStyle: StyleProp<TextStyle>;
}

/** The text of a field that its host does not let be styled. */
export function TVOSFakeInput({inputValue, placeholder, secureTextEntry, isFocused, textAlignStyle}: Props) {
  const styles = useStyles(focusableTextInputStylesUpdater);
  // Without a placeholder an empty value does not count as empty here: it is drawn as an empty
  // text in the input colour.
  const isEmpty = Boolean(placeholder) && inputValue === '';
  // `Array.from` splits by code points, so an emoji of two UTF-16 units gives one separator, where
  // `inputValue.length` would give two.
  const hidden = DOT_SEPARATOR.repeat(Array.from(inputValue).length);
  const textColor = isFocused ? styles.focusedInput : styles.unfocusedInput;
  const placeholderColor = isFocused ? styles.focusedPlaceholder : styles.unfocusedPlaceholder;
  return (
    <ZelvoText
      numberOfLines={1}
      ellipsizeMode="clip"
      textType={TextType.Input}
      style={[isEmpty ? placeholderColor : textColor, textAlignStyle]}
    >
      {isEmpty ? placeholder : secureTextEntry ? hidden : inputValue}
    </ZelvoText>
  );
}
