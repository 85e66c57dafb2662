/*
 * Draws a radial gradient as an SVG rectangle within a view that fills its parent. The canvas
 * takes its size from ellipseRadius, else from radius, else from the measured view. Scale and
 * rotation act on the rectangle around the middle of the canvas, and the view's background
 * continues the last colour beyond it.
 */
import {memo} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling/createStyles';
import {shortId} from '@/foundation/core/functions';
import {useLazyValue, useViewSize} from '@/foundation/hooks';
import {Defs, RadialGradient, Rect, Stop, Svg} from './svg';

export interface RadialColorStop {
  color: string;
  /** From 0 in the centre to 1. Counts only when every stop has one. */
  location?: number;
  /**
   * Fully opaque when left out. It affects the stop only, not the background made from the last
   * colour.
   */
  opacity?: number;
}

interface Props {
  /** From the centre outwards. */
  colors: readonly RadialColorStop[];
  /**
   * Half the side of the canvas. 0 counts as not given, so the view is measured instead.
   */
  radius?: number;
  ellipseRadius?: {horizontal: number; vertical: number};
  style?: StyleProp<ViewStyle>;
  scaleX?: number;
  scaleY?: number;
  /** In degrees, clockwise. */
  rotation?: number;
}

const {fill, canvas} = createStyles({
  fill: StyleSheet.absoluteFill,
  canvas: {position: 'absolute', left: 0, top: 0},
});

/**
 * One missing location discards them all, and the stops are spread evenly: three colours land at
 * 0, 0.5 and 1. Math.max avoids a division by zero for a single colour, which lands at 0.
 */
function getOffsets(colors: readonly RadialColorStop[]): number[] {
  const locations = colors.flatMap(({location}) => (typeof location === 'number' ? [location] : []));
  return locations.length === colors.length
    ? locations
    : colors.map((_, index) => index / Math.max(1, colors.length - 1));
}

/** Fills the parent: the gradient at the top left, the outermost colour around it. */
export const RadialGradientView = memo(function RadialGradientView(props: Props) {
  const {colors, radius, ellipseRadius, style, scaleX = 1, scaleY = 1, rotation = 0} = props;
  // In a browser url(#...) is looked up in the whole document, so two views sharing an id could
  // end up with the same gradient.
  const id = useLazyValue(() => `RadialGradientView-${shortId()}`);
  const gradientId = `${id}-RadialGradient`;
  const [size, onLayout] = useViewSize();
  const measuring = !radius && !ellipseRadius;
  // Half the size is rounded and then doubled, so a measured canvas has even sides: 101 gives 51
  // and then 102.
  const width = 2 * (measuring ? Math.round(size.width / 2) : ellipseRadius?.horizontal || radius || 0);
  const height = 2 * (measuring ? Math.round(size.height / 2) : ellipseRadius?.vertical || radius || 0);
  const offsets = getOffsets(colors);
  return (
    <View
      id={id}
      style={[fill, style, {backgroundColor: colors[colors.length - 1]?.color ?? ''}]}
      {...(measuring && {onLayout})}
    >
      <Svg width={width} height={height} style={canvas}>
        <Defs>
          <RadialGradient id={gradientId}>
            {colors.map(({color, opacity = 1}, index) => (
              // oxlint-disable-next-line react/no-array-index-key -- stops have no identity but their place
              <Stop key={index} offset={offsets[index] ?? 0} stopColor={color} stopOpacity={opacity} />
            ))}
          </RadialGradient>
        </Defs>
        <Rect
          x={(width * (1 - scaleX)) / 2}
          y={(height * (1 - scaleY)) / 2}
          width={width * scaleX}
          height={height * scaleY}
          fill={`url(#${gradientId})`}
          transform={`rotate(${rotation} ${width / 2} ${height / 2})`}
        />
      </Svg>
    </View>
  );
});
RadialGradientView.displayName = 'RadialGradientView';
