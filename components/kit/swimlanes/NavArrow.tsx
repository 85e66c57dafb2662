/*
 * Places an arrow button at one edge of a scrolling area, with either a flat or a radial gradient
 * background. The direction decides everything that differs between arrows: the edge, the inset
 * and the offset that count, the icon and the way the button stretches. The component keeps no
 * state; a press goes straight to the caller, who does the scrolling.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {RadialGradientView} from '@/components/kit/images';
import {createStyles, transparent} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {Direction, isHorizontal} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * Used for each direction that `iconTypes` leaves out, so a caller may replace a single arrow.
 */
export const defaultIconTypes: Readonly<Record<Direction, IconType>> = {
  [Direction.Left]: IconType.ArrowLeftBold,
  [Direction.Right]: IconType.ArrowRightBold,
  [Direction.Up]: IconType.ArrowUpBold,
  [Direction.Down]: IconType.ArrowDownBold,
};

/**
 * An arrow reads only the inset of its own edge; a missing one counts as 0.
 */
export type Insets = {left?: number; right?: number; top?: number; bottom?: number};

export interface NavArrowProps {
  /** Left is where a line of text starts. */
  direction: Direction;
  width: number;
  height: number;
  /** Draws nothing: there is nowhere to go. */
  disabled?: boolean | undefined;
  insets?: Insets | undefined;
  /** Of the background. */
  opacity?: number | undefined;
  iconSize?: number | undefined;
  iconTypes?: Partial<Record<Direction, IconType>> | undefined;
  /**
   * Left at its default, it stays fully transparent whatever `opacity` says.
   */
  backgroundColor?: string | undefined;
  /**
   * The gradient replaces the flat fill of the button. With an opacity of 0.8 its stops are 0.8 at
   * 0.5, 0.4 at 0.8 and 0 at the rim.
   */
  showGradientBackground?: boolean | undefined;
  /**
   * Only the entry for the arrow's own direction is read, and it moves the gradient from that
   * edge.
   */
  gradientOffsets?: Partial<Record<Direction, number | `${number}%`>> | undefined;
  gradientScale?: number | undefined;
  /**
   * Comes last on the outer box, so it can override the position and the size.
   */
  style?: StyleProp<ViewStyle>;
  onPress?: (() => void) | undefined;
}

const styles = createStyles({
  box: {position: 'absolute', alignItems: 'center', justifyContent: 'center'},
  button: {alignItems: 'center', justifyContent: 'center'},
});

/**
 * Left and right map to `start` and `end`, which change sides in a right-to-left layout. The
 * insets keep the names `left` and `right`, so there `insets.left` is applied on the right side.
 */
const edges = {
  [Direction.Left]: {style: 'start', inset: 'left'},
  [Direction.Right]: {style: 'end', inset: 'right'},
  [Direction.Up]: {style: 'top', inset: 'top'},
  [Direction.Down]: {style: 'bottom', inset: 'bottom'},
} as const;

/** An arrow at the edge of what scrolls, for the mouse alone. */
export const NavArrow = ({
  direction,
  width,
  height,
  disabled,
  insets,
  opacity = 1,
  iconSize = dimensions.icon.xsmall,
  iconTypes,
  backgroundColor = constColors.transparent,
  showGradientBackground = false,
  gradientOffsets,
  gradientScale = 1,
  style,
  onPress,
}: NavArrowProps) => {
  // No hook is called in this component, which is what allows the early return; one added later
  // has to stand above it.
  if (disabled) return null;
  const edge = edges[direction];
  // A horizontal arrow takes its width from the box and a vertical one its height, so the button
  // follows when `style` changes that measure.
  const buttonSize: ViewStyle = isHorizontal(direction) ? {width: '100%', height} : {width, height: '100%'};
  return (
    <View style={[styles.box, {width, height, [edge.style]: insets?.[edge.inset] ?? 0}, style]}>
      {showGradientBackground && (
        <RadialGradientView
          colors={[
            {color: backgroundColor, opacity, location: 0.5},
            {color: backgroundColor, opacity: opacity / 2, location: 0.8},
            {color: constColors.transparent, opacity: 0, location: 1},
          ]}
          scaleX={gradientScale}
          scaleY={gradientScale}
          style={{[edge.style]: gradientOffsets?.[direction] ?? 0}}
        />
      )}
      <Interactive
        mouseOnly
        activeOpacity={1}
        onPress={onPress}
        testID={`button_arrow_${direction}`}
        style={[
          styles.button,
          buttonSize,
          !showGradientBackground && {backgroundColor: transparent(backgroundColor, opacity)},
        ]}
      >
        <Icon type={iconTypes?.[direction] ?? defaultIconTypes[direction]} size={iconSize} />
      </Interactive>
    </View>
  );
};
NavArrow.displayName = 'NavArrow';
export default NavArrow;
