/*
 * Multi-line text input with a fixed height and colours that follow its focus. The caller's
 * remaining props are spread last over the input, so its value stays under the caller's control,
 * while `style`, `onFocus` and `onBlur` are taken out first to be combined with the component's
 * own. A press on the wrapper focuses the input unless it has the focus already.
 */
import {useRef, useState} from 'react';
import {KeyboardAvoidingView, Pressable, TextInput, type TextInputProps} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, useTextStyle} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {KeyboardPositionerView} from './KeyboardPositionerView';

/**
 * Shared by the text style and the computed height, which have to agree.
 */
const lineHeight = 20;

/**
 * The placeholder entries are bare colours, not styles, as they go into `placeholderTextColor`.
 */
const stylesUpdater = new StylesUpdater(({input}) =>
  createStyles({
    field: {borderRadius: 8, padding: dimensions.margins.small, fontSize: 16, lineHeight},
    focused: {backgroundColor: input.background.focused, color: input.text.focused},
    unfocused: {backgroundColor: input.background.unfocused, color: input.text.unfocused},
    placeholderFocused: input.placeholder.focused,
    placeholderUnfocused: input.placeholder.unfocused,
  }),
);

/** A text field of several lines. */
export function TextArea({numberOfLines = 4, style, onFocus, onBlur, ...props}: TextInputProps) {
  const styles = useStyles(stylesUpdater);
  // Just the font family is taken over; size and line height come from `field`.
  const {fontFamily} = useTextStyle(TextType.Body);
  const field = useRef<TextInput>(null);
  const [focused, setFocused] = useState(false);
  // 8 lines give 160, the default of 4 gives 80. It stands before the caller's `style` in the
  // array, which can thus override it.
  const height = numberOfLines * lineHeight;
  return (
    <KeyboardAvoidingView>
      <KeyboardPositionerView>
        <Pressable focusable={false} onPress={() => !focused && field.current?.focus()}>
          <TextInput
            ref={field}
            multiline
            scrollEnabled
            numberOfLines={numberOfLines}
            placeholderTextColor={focused ? styles.placeholderFocused : styles.placeholderUnfocused}
            style={[styles.field, focused ? styles.focused : styles.unfocused, {height, fontFamily}, style]}
            onFocus={event => {
              // Own state first, then the caller's handler. Passing `onFocus` on with the other
              // props would replace this function and leave the colours unchanged.
              setFocused(true);
              onFocus?.(event);
            }}
            onBlur={event => {
              setFocused(false);
              onBlur?.(event);
            }}
            {...props}
          />
        </Pressable>
      </KeyboardPositionerView>
    </KeyboardAvoidingView>
  );
}
TextArea.displayName = 'TextArea';
