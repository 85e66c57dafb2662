/*
 * Draws the line of a slider as coloured pieces. The range is cut into segments at the value and
 * the limits, the scale turns each into a left edge and a width, and a view of fixed size is moved
 * and stretched to cover it. The animated thickness scales the finished line as a whole, so it can
 * change without new segments.
 */
import {memo, useMemo} from 'react';
import {Animated, View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {
  createSliderScale,
  getSliderSegments,
  sliderLineHeight,
  sliderSegmentHeight,
  SliderSegmentType,
  sliderSegmentWidth,
  type SliderRange,
} from './sliderGeometry';

const stylesUpdater = new StylesUpdater(({slider}) => ({
  colors: slider.segment,
  ...createStyles({
    line: {height: sliderLineHeight, borderRadius: sliderLineHeight / 2, overflow: 'hidden'},
    segment: {position: 'absolute', left: 0, width: sliderSegmentWidth, height: sliderSegmentHeight},
  }),
}));

export type SegmentStyles = Partial<Record<SliderSegmentType, StyleProp<ViewStyle>>>;

interface SegmentProps {
  type: SliderSegmentType;
  /**
   * Left and width describe the piece as seen on the line, not the view, which is laid out with a
   * fixed width.
   */
  left: number;
  width: number;
  style?: StyleProp<ViewStyle>;
}

/** Placed by its transform alone, so that progress changes no layout. */
export const SliderSegment = memo(function SliderSegment({type, left, width, style}: SegmentProps) {
  const {segment, colors} = useStyles(stylesUpdater);
  // Scaling keeps the centre, so the view is first centred on the piece. For left 200 and width
  // 50, a view of 100 is moved to 175 and spans 175 to 275; the scale 0.5 then leaves 200 to 250.
  const transform = [
    {translateX: left + (width - sliderSegmentWidth) / 2},
    {scaleX: width / sliderSegmentWidth},
  ];
  return <View testID={type} style={[segment, {backgroundColor: colors[type], transform}, style]} />;
});

/**
 * Depends on the single fields, since the range passed in is the slider's whole props object.
 * Marks are compared by identity, so an array built anew on each render is computed anew too.
 */
const useSliderSegments = ({value, min, max, selectableMin, selectableMax, marks}: SliderRange) =>
  useMemo(
    () => getSliderSegments({value, min, max, selectableMin, selectableMax, marks}),
    [value, min, max, selectableMin, selectableMax, marks],
  );

interface Props {
  range: SliderRange;
  width: number;
  thickness: Animated.Value;
  segmentStyles: SegmentStyles | undefined;
}

export function SliderLine({range, width, thickness, segmentStyles}: Props) {
  const {line} = useStyles(stylesUpdater);
  const {place} = createSliderScale(range, width);
  const stretches = useSliderSegments(range);
  // An empty range has no proportions to draw, so one piece covers the whole line in the colour of
  // what lies beyond the selectable maximum.
  const segments =
    range.max > range.min
      ? stretches
          .map(segment => ({type: segment.type, ...place(segment)}))
          // Beside one that is scaled to nothing, Chromium 67 draws none.
          .filter(segment => segment.width > 0)
      : [{type: SliderSegmentType.aboveSelectableMax, left: 0, width}];

  // The pieces hold no state, so the index will do as a key: when one drops out, the views after
  // it just take other props.
  return (
    <Animated.View style={[line, {transform: [{scaleY: thickness}]}]}>
      {segments.map((segment, index) => (
        <SliderSegment key={index} {...segment} style={segmentStyles?.[segment.type]} />
      ))}
    </Animated.View>
  );
}
