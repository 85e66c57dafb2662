/*
 * Draws an animated switch whose state belongs to the caller. A press just calls onPress; the knob
 * moves once the value prop changes. One animated position between 0 and 1 drives the shift of the
 * knob, the colour of the track and the cross-fade of the two icons. The inner sizes derive from
 * height, width and borderWidth, so the parts keep their proportions at other sizes.
 */
import {useState} from 'react';
import {Easing} from 'react-native';
import {useAnimation, useAnimationInterpolation, ZelvoAnimated} from '@/components/kit/animation';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useRtlSign, useTestID} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {toggleSwitch} = dimensions;

const styles = createStyles({
  centered: {...defaultStyles.noOutline, alignItems: 'center', justifyContent: 'center'},
  knob: {position: 'absolute', start: 0, alignItems: 'center', justifyContent: 'center'},
  icon: {position: 'absolute'},
  // Where the system chooses the colours, it draws nothing else of the switch.
  edge: isWeb ? {outlineWidth: 2, outlineStyle: 'solid', outlineColor: 'transparent'} : {},
});

export const dynamicStylesUpdater = new StylesUpdater(({toggleSwitch: colors}) =>
  createStyles({
    toggleActiveColor: colors.active,
    toggleInactiveColor: colors.notActive,
    toggleKnobColor: colors.knob,
    borderContainerBackground: colors.focused,
    iconColor: colors.icon,
  }),
);

// Colours are not for the host's own animations.
const movement = {duration: 200, easing: Easing.linear, useNativeDriver: false};

interface Props {
  /** Its owner changes it. */
  value: boolean;
  onPress?: (() => void) | undefined;
  disabled?: boolean | undefined;
  /** Of the ring that shows the focus. */
  borderWidth?: number | undefined;
  height?: number | undefined;
  width?: number | undefined;
  activeColor?: string | undefined;
  inactiveColor?: string | undefined;
  knobColor?: string | undefined;
  testID?: string | undefined;
}

/** A switch that is on or off. */
export function Toggle(props: Props) {
  const {value, onPress, disabled = false} = props;
  const {height = toggleSwitch.height, width = toggleSwitch.width} = props;
  const {borderWidth = toggleSwitch.focused.borderWidth} = props;
  const colors = useStyles(dynamicStylesUpdater);
  const {activeColor = colors.toggleActiveColor, inactiveColor = colors.toggleInactiveColor} = props;
  const {knobColor = colors.toggleKnobColor} = props;
  // A falsy result falls back to a fixed id, which the tests use to find the switch.
  const testID = useTestID(props, 'Toggle') || 'toggle';
  // Kept here because focus colours the outer box, which shows as a ring in the space left around
  // the track.
  const [focused, setFocused] = useState(false);

  // The ring takes borderWidth on both sides. A height of 40, a width of 80 and a border of 4
  // leave a track of 32 by 72.
  const trackHeight = height - 2 * borderWidth;
  const trackWidth = width - 2 * borderWidth;
  // The gap is a tenth of the track's height on each side of the knob. For a track of 32 that is
  // 3.2, with a knob of 25.6 and an icon of 9.6.
  const inset = 0.1 * trackHeight;
  const knobSize = trackHeight - 2 * inset;
  const iconSize = 0.3 * trackHeight;

  // translateX does not follow the writing direction, whereas the knob's start edge does, so the
  // shift has to be multiplied by a sign.
  const sign = useRtlSign();
  // The boolean is animated as a number, with false at 0 and true at 1, matching the input range
  // of the interpolations below.
  const position = useAnimation(value, movement);
  const backgroundColor = useAnimationInterpolation([0, 1], position, [inactiveColor, activeColor]);
  // Both ends keep the same gap to the edge of the track. With a track of 72 and a knob of 25.6
  // the shift runs from 3.2 to 72 - 25.6 - 3.2 = 43.2.
  const translateX = useAnimationInterpolation([0, 1], position, [
    sign * inset,
    sign * (trackWidth - knobSize - inset),
  ]);
  // The opposite of position, which is itself the opacity of the other icon. Both icons are placed
  // absolutely, so they overlap and one fades into the other.
  const offOpacity = useAnimationInterpolation([0, 1], position, [1, 0]);

  // The knob is placed absolutely, and the track's justifyContent is what centres it vertically;
  // without it translateX alone would leave the knob at the top.
  return (
    <Interactive
      role="switch"
      aria-checked={value}
      activeOpacity={1}
      disabled={disabled}
      onPress={onPress}
      onFocusStateChanged={setFocused}
      style={[
        styles.centered,
        {height, width, borderRadius: height / 2},
        focused && {backgroundColor: colors.borderContainerBackground},
      ]}
      testID={testID}
    >
      <ZelvoAnimated.View
        style={[
          styles.edge,
          {
            height: trackHeight,
            width: trackWidth,
            borderRadius: trackHeight / 2,
            justifyContent: 'center',
            backgroundColor,
          },
        ]}
      >
        <ZelvoAnimated.View
          style={[
            styles.knob,
            styles.edge,
            {width: knobSize, height: knobSize, borderRadius: knobSize / 2, backgroundColor: knobColor},
            {transform: [{translateX}]},
          ]}
        >
          <ZelvoAnimated.View style={[styles.icon, {opacity: offOpacity}]}>
            <Icon type={IconType.ToggleOff} size={iconSize} color={colors.iconColor} />
          </ZelvoAnimated.View>
          <ZelvoAnimated.View style={[styles.icon, {opacity: position}]}>
            <Icon type={IconType.ToggleOn} size={iconSize} color={colors.iconColor} />
          </ZelvoAnimated.View>
        </ZelvoAnimated.View>
      </ZelvoAnimated.View>
    </Interactive>
  );
}
Toggle.displayName = 'Toggle';
