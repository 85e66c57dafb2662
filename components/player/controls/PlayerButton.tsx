/*
 * Draws an icon button whose colours follow its state and whose size follows its icon. Focus
 * changes come from Interactive, are kept here for the styling and are passed on to the owner. A
 * disabled button loses its press handler but may still be focused, so the two states are styled
 * in combination.
 */
import {memo, useState} from 'react';
import {ActivityIndicator, View, type StyleProp, type ViewStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useFunction} from '@/foundation/hooks';
import {isBigScreen, isTV} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils/StringUtils';
import {defaultIconSize, type FocusPriority} from './controlsLayout';

const stylesUpdater = new StylesUpdater(({playerScreen: {playerButton}, chromecast}) => ({
  colors: {...playerButton.icon, cast: chromecast.connectedIcon},
  ...createStyles({
    button: {
      ...defaultStyles.noOutline,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: playerButton.background.unfocused,
    },
    focused: {backgroundColor: playerButton.background.focused},
    // The focus may rest on a button while the stream does not allow its command.
    focusedInVain: {borderWidth: 2, borderColor: playerButton.icon.disabled},
  }),
}));

/** Triangles look centred only a little towards their tip. */
const nudges: Partial<Record<IconType, number>> = {
  [IconType.Play]: isBigScreen ? 3 : 0,
  [IconType.FastForward]: 3,
  [IconType.FastBackwards]: -3,
};

export interface PlayerButtonProps {
  icon: IconType;
  onPress?: (() => void) | undefined;
  disabled?: boolean | undefined;
  /**
   * Only swaps the icon for a spinner; presses still get through unless the button is disabled
   * too.
   */
  loading?: boolean | undefined;
  focusPriority?: FocusPriority | undefined;
  /**
   * Sets the height of the whole button as well.
   */
  iconSize?: number | undefined;
  /**
   * Applied last, so it overrides the computed shape and the focus styling.
   */
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
  /** Hears the loss of the focus too. */
  onFocus?: ((focused: boolean) => void) | undefined;
}

/** The round icon button of which all player controls are made. */
export const PlayerButton = memo(function PlayerButton({
  icon,
  onPress,
  disabled = false,
  loading = false,
  focusPriority,
  iconSize = defaultIconSize,
  style,
  testID,
  onFocus,
}: PlayerButtonProps) {
  // The colours are plain values for the icon and the spinner, not styles, so they are split off.
  const {colors, ...styles} = useStyles(stylesUpdater);
  const [focused, setFocused] = useState(false);
  const handleFocus = useFunction((isFocused: boolean) => {
    setFocused(isFocused);
    onFocus?.(isFocused);
  });

  // Disabled wins over focused, so a focused button without a command keeps the muted icon.
  const state = disabled ? 'disabled' : focused ? 'focused' : 'unfocused';
  // A connected cast icon keeps its own colour in every state, even when disabled.
  const color = colors[icon === IconType.CastConnected ? 'cast' : state];
  // Big screens add a margin on both sides: an icon of 40 with a margin of 20 gives a circle 80
  // wide with a radius of 40. Elsewhere the height is the icon's, and the width is left to the
  // content or the style passed in.
  const height = isBigScreen ? iconSize + 2 * dimensions.margins.xLarge : iconSize;
  const shape = {height, borderRadius: height / 2, ...(isBigScreen && {width: height})};

  // Focus on a disabled button shows as a border on big screens and not at all elsewhere. Off big
  // screens the hit area reaches beyond the button by half the default icon size, which makes up
  // for the missing margin.
  return (
    <Interactive
      {...{disabled, focusPriority}}
      onPress={disabled ? undefined : onPress}
      onFocusStateChanged={handleFocus}
      focusOnPress={isBigScreen}
      activeOpacity={isTV ? 1 : dimensions.opacity.xhigh}
      hitSlop={isBigScreen ? undefined : defaultIconSize / 2}
      style={[
        styles.button,
        shape,
        focused && (disabled ? isBigScreen && styles.focusedInVain : styles.focused),
        style,
      ]}
      testID={testID && `button_${StringUtils.humanCaseToSnakeCase(testID)}`}
    >
      {loading ? (
        <ActivityIndicator color={color} />
      ) : (
        <View style={{transform: [{translateX: nudges[icon] ?? 0}]}}>
          <Icon type={icon} size={iconSize} color={color} />
        </View>
      )}
    </Interactive>
  );
});
