/*
 * Works out the geometry of a text field and joins it with the theme's colours into the styles
 * that fields share. `getFocusableTextInputStyles` needs no theme and can be called alone for
 * another height. `focusableTextInputStylesUpdater` calls it with the standard dimensions, then
 * adds the colours and the differences between platforms.
 */
import type {TextStyle, ViewStyle} from 'react-native';
import {createStyles, defaultStyles, StylesUpdater, transparent} from '@/components/kit/styling';
import {isATV, isBigScreen, isMobileBrowser, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {inputs, margins, opacity} = dimensions;
const {focusBorder, padding} = inputs;

/**
 * `inputHeight` is the field without borders; these are added outside it.
 */
export interface InputSize {
  inputHeight: number;
  statusBorder: number;
}

/** The layout of a field of that height, also for what only looks like one. */
export function getFocusableTextInputStyles({inputHeight, statusBorder}: InputSize) {
  /** A border around the field, which itself stays where it is. */
  const around = (borderWidth: number): ViewStyle => ({
    borderWidth,
    height: inputHeight + 2 * borderWidth,
    marginTop: -borderWidth,
    marginHorizontal: -borderWidth,
  });
  // Take `inputHeight` 40, `focusBorder` 2 and `statusBorder` 1. `focusedBorder` is then 44 high
  // and begins 2 higher and 2 further out, so the inner 40 do not move. The container is 40 + 2 *
  // (2 + 1) = 46 high on big screens and 42 elsewhere. The radius of the touchable is 20 + 2 = 22,
  // half of 44, so its ends stay round with the focus border too.
  return {
    container: {
      flexDirection: 'row',
      flexWrap: 'nowrap',
      alignItems: 'flex-start',
      padding: focusBorder,
      height: inputHeight + 2 * ((isBigScreen ? focusBorder : 0) + statusBorder),
    },
    touchable: {
      height: inputHeight,
      borderRadius: Math.floor(inputHeight / 2) + focusBorder,
      paddingHorizontal: padding,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
    },
    focusedBorder: around(focusBorder),
    inputStatus: around(statusBorder),
  } satisfies Record<string, ViewStyle>;
}

// The toolkit's types know no such value.
const hiddenCharacters: object = isWeb ? {WebkitTextSecurity: 'disc'} : {};

export const focusableTextInputStylesUpdater = new StylesUpdater(({input, focusableTextInput}) => {
  // `focusedBorder` is held back from the spread below because it lacks a colour;
  // `focusedTouchable` takes it in and adds one.
  const {focusedBorder, ...layout} = getFocusableTextInputStyles({
    inputHeight: inputs.height,
    statusBorder: inputs.statusBorder,
  });
  const {background, placeholder, text} = input;
  // `minWidth: 0` lets the input of a browser shrink below its default width inside the row.
  // `inputTVOS` leaves nothing of the field to be seen, so its text has to be drawn by another
  // component. `backArrowColor` is a bare colour, not a style, and does not belong in a `style`
  // array.
  return createStyles({
    ...layout,
    touchableContainer: {
      ...defaultStyles.noOutline,
      flexGrow: 1,
      flexShrink: 1,
      borderRadius: layout.touchable.borderRadius,
    },
    inputStatusError: {borderColor: focusableTextInput.border.error, backgroundColor: background.error},
    inputStatusSuccess: {
      borderColor: focusableTextInput.border.success,
      backgroundColor: transparent(background.withoutTransparency, opacity.low),
    },
    focusedTouchable: {
      ...focusedBorder,
      borderColor: background.focused,
      backgroundColor: background.focused,
    },
    focusedBackground: {backgroundColor: background.focused},
    disabled: {opacity: opacity.medium},
    unfocusedTouchable: {backgroundColor: background.unfocused},
    inputContainer: {flex: 1, justifyContent: 'center'},
    input: {
      ...defaultStyles.noOutline,
      width: '100%',
      minWidth: 0,
      ...(isATV && {paddingTop: 2, paddingBottom: 0}),
    } as TextStyle,
    inputTVOS: {position: 'absolute', top: 0, left: 0, width: 0, height: 0, color: 'transparent'},
    focusedInput: {color: text.focused},
    unfocusedInput: {color: text.unfocused},
    focusedPlaceholder: {color: placeholder.focused},
    unfocusedPlaceholder: {color: placeholder.unfocused},
    searchIconContainer: {marginEnd: margins.large},
    backArrow: {alignSelf: 'center', paddingEnd: margins.large},
    backArrowColor: background.focused,
    fakePassword: {fontFamily: 'Password', ...hiddenCharacters},
    scrollView: {flexGrow: 0, flexShrink: 0, ...(isMobileBrowser && {overflow: 'hidden'})},
  });
});
