/*
 * Puts a line of segments, a knob, an optional tooltip and the input areas on top of each other.
 * Input goes to useSliderInteraction, whose animated x places the knob and is handed to the
 * tooltip, and whose thickness scales both line and knob. The width is taken from layout and is 0
 * until then. For right-to-left the line and the knob are mirrored as drawn, and pointer places
 * are turned round to match.
 */
import {memo, useState, type ComponentProps, type ReactNode} from 'react';
import {Animated, View, type StyleProp, type ViewStyle} from 'react-native';
import {LtrView} from '@/components/kit/layout/LtrView';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {useLazyValue, useRtl} from '@/foundation/hooks';
import {isTV} from '@/foundation/platform';
import {SliderFocusGestureHandler} from './SliderFocusGestureHandler';
import {sliderKnobDiameter, sliderLineHeight, type SliderRange} from './sliderGeometry';
import {SliderLine, type SegmentStyles} from './SliderLine';
import {SliderPointerArea} from './SliderPointerArea';
import {useSliderInteraction, type SliderEvents} from './useSliderInteraction';

/**
 * The negative left puts the middle of the knob on its x, and top centres it on the line: a knob
 * of 30 starts at -15.
 */
const styles = createStyles({
  mirrored: {transform: [{scaleX: -1}]},
  knob: {
    position: 'absolute',
    left: -sliderKnobDiameter / 2,
    top: (sliderLineHeight - sliderKnobDiameter) / 2,
    width: sliderKnobDiameter,
    height: sliderKnobDiameter,
    borderRadius: sliderKnobDiameter / 2,
    backgroundColor: constColors.white,
    boxShadow: `0 0 ${sliderKnobDiameter}px ${constColors.black}`,
  },
  unseen: {opacity: 0},
});

const SliderKnob = ({style}: Pick<ComponentProps<typeof Animated.View>, 'style'>) => (
  <Animated.View style={[styles.knob, style]} testID="slider_knob" />
);

export interface SliderTooltipProps {
  /** Of the knob. */
  x: Animated.Value;
  interacting: boolean;
  /**
   * Is 0 until the first layout, so a tooltip cannot be fitted into it before then.
   */
  containerWidth: number;
}

interface SliderProps extends SliderRange, SliderEvents {
  /** Change of the value for one press of an arrow. */
  step: number;
  /**
   * Counts as true when left out.
   */
  interactive?: boolean | undefined;
  ignoreRtl?: boolean | undefined;
  styles?: {segment?: SegmentStyles; knob?: StyleProp<ViewStyle>} | undefined;
  tooltipRenderer?: ((props: SliderTooltipProps) => ReactNode) | undefined;
}

/** A line of segments with a knob. It only reports: the value is the caller's. */
export const Slider = memo(function Slider(props: SliderProps) {
  const {min, max, step, ignoreRtl = false, styles: ownStyles, tooltipRenderer} = props;
  // An empty range leaves nowhere to go, so it turns input off and hides the knob, whatever the
  // caller asks for.
  const interactive = (props.interactive ?? true) && max > min;
  const isMirrored = useRtl() && !ignoreRtl;
  const [width, setWidth] = useState(0);
  const interaction = useSliderInteraction(props, width, interactive, props);
  const {x, thickness, interacting} = interaction;
  // Built once and tied to the animated values, so the knob moves without a render; this needs x
  // and thickness to stay the same objects. The scale is half the thickness: full size at 2, half
  // size at 1.
  const knobMotion = useLazyValue(() => ({
    transform: [{translateX: x}, {scale: Animated.divide(thickness, 2)}],
  }));

  // The pointer area comes after the line and the knob and so lies over them. When mirrored on a
  // width of 1000, a touch at 200 is passed on as 800, and the knob at 800 is seen at 200, under
  // the finger.
  return (
    <LtrView onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}>
      <View style={isMirrored && styles.mirrored}>
        <SliderLine range={props} width={width} thickness={thickness} segmentStyles={ownStyles?.segment} />
        <SliderKnob style={[ownStyles?.knob, knobMotion, !interactive && styles.unseen]} />
      </View>
      {tooltipRenderer?.({x, interacting, containerWidth: width})}
      <SliderPointerArea
        interactive={interactive}
        interaction={
          isMirrored ? {...interaction, moveTo: target => interaction.moveTo(width - target)} : interaction
        }
      />
      {isTV && <SliderFocusGestureHandler {...{interaction, interactive, step}} />}
    </LtrView>
  );
});
