/*
 * Joins look, focus and presses into one button. It first settles whether the button is focused,
 * picks theme and size from that, and gathers them in one look, which styles both the box here and
 * the contents in ButtonContent, so the two agree. A button that may take focus becomes an
 * Interactive, whose focus events feed back into the look; any other becomes a plain view.
 */
import {memo, type Ref} from 'react';
import {View, type BlurEvent, type FocusEvent, type StyleProp, type ViewStyle} from 'react-native';
import {Interactive, type FocusEventOptions, type InteractiveProps} from '@/components/kit/focus';
import {defaultStyles, useStyles} from '@/components/kit/styling';
import {useButtonTestID, useFunction, useStaticallyFocused} from '@/foundation/hooks';
import {ButtonContent, type ButtonContentProps} from './ButtonContent';
import {defaultButtonSize} from './buttonSizes';
import {buttonStylesUpdater, getButtonStyle, styles} from './buttonStyles';
import {ZelvoButtonTheme, type ButtonSize} from './buttonTheme';

export interface ZelvoButtonProps
  extends ButtonContentProps, Omit<InteractiveProps, 'children' | 'style' | 'hasTVPreferredFocus'> {
  theme?: ZelvoButtonTheme | undefined;
  /** In place of `theme` while focused. */
  themeFocused?: ZelvoButtonTheme | undefined;
  size?: ButtonSize | undefined;
  loading?: boolean | undefined;
  isSelected?: boolean | undefined;
  useSpecialPrimaryStyling?: boolean | undefined;
  focusable?: boolean | undefined;
  /** Given, the button takes no focus itself and looks focused as it is told. */
  staticallyFocused?: boolean | undefined;
  /** The plain view of a button that takes no focus. */
  staticFocusRef?: Ref<View> | undefined;
  hasTvPreferredFocus?: boolean | undefined;
  /** Height, padding, border and fill belong to the theme. */
  style?: StyleProp<ViewStyle>;
}

/** The button of the application. */
export const ZelvoButton = memo(function ZelvoButton({
  theme: themeAtRest = ZelvoButtonTheme.Primary,
  themeFocused = themeAtRest,
  size: givenSize,
  text,
  textType,
  textStyle,
  textFullWidth,
  icon,
  isCornerIcon,
  image,
  specialIcon,
  gradient,
  loading = false,
  disabled = false,
  isSelected = false,
  useSpecialPrimaryStyling = false,
  focusable: mayTakeFocus = true,
  staticallyFocused,
  staticFocusRef,
  hasTvPreferredFocus,
  onFocus,
  onBlur,
  onLayout,
  style,
  testID: givenTestID,
  children,
  ...interactiveProps
}: ZelvoButtonProps) {
  useStyles(buttonStylesUpdater);
  const testID = useButtonTestID({text, icon, testID: givenTestID});
  const {focusable, focused, onFocusStateChanged} = useStaticallyFocused(mayTakeFocus, staticallyFocused);
  // The button's own state is told first, then the caller, who gets the event and options
  // unchanged.
  const handleFocus = useFunction((event?: FocusEvent, options?: FocusEventOptions) => {
    onFocusStateChanged(true);
    onFocus?.(event, options);
  });
  const handleBlur = useFunction((event?: BlurEvent) => {
    onFocusStateChanged(false);
    onBlur?.(event);
  });

  const theme = focused ? themeFocused : themeAtRest;
  // Without a given size the default follows the current theme, so a button with a different
  // `themeFocused` may change its size as it gains focus. Pass `size` to prevent that.
  const size = givenSize ?? defaultButtonSize(theme);
  const look = {theme, size, focused, isSelected, loading, useSpecialPrimaryStyling, filled: icon?.filled};
  const {buttonStyle} = getButtonStyle(look);
  // The order decides who wins: `buttonStyle` comes last, so a height or fill in the caller's
  // `style` has no effect where the theme sets one, while the caller may still override what
  // `disabled` sets.
  const boxStyle = [defaultStyles.noOutline, disabled && styles.disabled, style, buttonStyle];
  const content = (
    <ButtonContent
      {...{look, text, textType, textStyle, textFullWidth, icon, isCornerIcon, image}}
      {...{specialIcon, gradient}}
    >
      {children}
    </ButtonContent>
  );

  // This branch drops the press and focus handlers along with the other interactive props;
  // `disabled` only changes the look here. The caller's ref is attached in this branch alone.
  if (!focusable) {
    return (
      <View ref={staticFocusRef} style={boxStyle} testID={testID} {...(onLayout && {onLayout})}>
        {content}
      </View>
    );
  }
  // The props after `interactiveProps` replace those of the same name in it, so the spread must
  // stay first. While loading, this is how both press handlers are taken away without setting
  // `disabled`.
  return (
    <Interactive
      {...interactiveProps}
      // It keeps the focus, and takes it back when a dialog before it closes.
      {...(loading && {onPress: undefined, onNativePress: undefined})}
      activeOpacity={1}
      disabled={disabled}
      hasTVPreferredFocus={hasTvPreferredFocus}
      onFocus={handleFocus}
      onBlur={handleBlur}
      onLayout={onLayout}
      style={boxStyle}
      testID={testID}
    >
      {content}
    </Interactive>
  );
});
ZelvoButton.displayName = 'ZelvoButton';
