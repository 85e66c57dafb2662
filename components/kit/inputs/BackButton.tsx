/*
 * Puts a focusable icon button in the corner at the start of a screen. A press is offered to
 * onPress first and otherwise goes to the navigation. Focus is kept in state, where it selects the
 * icon and its colour, and is also reported to the caller. The colours come from the current look,
 * the default size and place from the shared dimensions.
 */
import {useState, type Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {FocusParent, Interactive, type InteractiveHandle} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useFunction, useNavigation} from '@/foundation/hooks';
import {isBigScreen, isIOS} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {backButton} = dimensions;

const stylesUpdater = new StylesUpdater(({backButton: overVideo, button: {primary}}) =>
  createStyles({
    place: {
      position: 'absolute',
      top: backButton.top,
      start: backButton.left,
      ...(isIOS && {zIndex: 10}),
    },
    button: {...defaultStyles.noOutline, width: '100%', height: '100%'},
    focused: primary.background.focused,
    unfocused: primary.background.unfocused,
    overVideo: overVideo.icon,
  }),
);

interface Props {
  ref?: Ref<InteractiveHandle | null> | undefined;
  /**
   * The side of the square, used for the place as well as for the icon.
   */
  size?: number | undefined;
  /** Answers true when it has handled the press; else the screen goes back. */
  onPress?: (() => unknown) | undefined;
  onFocus?: (() => void) | undefined;
  onBlur?: (() => void) | undefined;
  /** Counts outside of a screen. */
  navigation?: {goBack: () => void} | undefined;
  hasTVPreferredFocus?: boolean | undefined;
  /**
   * Changes the colour of the unfocused icon only; the focused colour takes precedence.
   */
  isOverVideo?: boolean | undefined;
  /**
   * Applied last to the outer place, so it can move or resize that, while the icon keeps its size.
   */
  style?: StyleProp<ViewStyle>;
}

/** The way back in the corner of a screen. */
export function BackButton({
  ref,
  size = backButton.size,
  onPress,
  onFocus,
  onBlur,
  navigation: givenNavigation,
  hasTVPreferredFocus,
  isOverVideo = false,
  style,
}: Props) {
  const styles = useStyles(stylesUpdater);
  // The screen's own navigation wins; the given one serves only where the hook finds none.
  const navigation = useNavigation() ?? givenNavigation;
  const [focused, setFocused] = useState(false);
  const handleFocusChange = useFunction((isFocused: boolean) => {
    setFocused(isFocused);
    (isFocused ? onFocus : onBlur)?.();
  });
  // Without onPress, or when it returns nothing, the screen goes back. The result is not awaited,
  // so an async onPress always counts as handled, because its promise is truthy.
  const handlePress = useFunction(() => {
    if (!onPress?.()) navigation?.goBack();
  });
  return (
    <FocusParent debugName="BackButton" style={[styles.place, {width: size, height: size}, style]}>
      <Interactive
        ref={ref}
        {...(isBigScreen && {activeOpacity: 1})}
        hasTVPreferredFocus={hasTVPreferredFocus}
        onFocusStateChanged={handleFocusChange}
        onPress={handlePress}
        style={styles.button}
        testID="button_back"
      >
        <Icon
          type={focused ? IconType.BackSTBFocused : IconType.BackSTB}
          size={size}
          color={focused ? styles.focused : isOverVideo ? styles.overVideo : styles.unfocused}
        />
      </Interactive>
    </FocusParent>
  );
}
BackButton.displayName = 'BackButton';
