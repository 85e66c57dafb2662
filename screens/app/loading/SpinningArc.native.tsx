/*
 * Draws an arc as a dashed circle whose dash offset is animated, inside a view that may turn as
 * well. Two shared values drive the offset and the rotation, and the worklets read them without a
 * React render for each frame.
 */
import {useEffect} from 'react';
import Animated, {
  Easing,
  useAnimatedProps,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import {Circle, Defs, LinearGradient, Stop, Svg} from 'react-native-svg';
import {isATV} from '@/foundation/platform';
import {spinnerConstants} from './spinnerConstants';

const {scaleCorrection, size, strokeWidth, r, cx, cy, fullAngle, startAngle, endAngle, duration} =
  spinnerConstants;
const canvas = size / scaleCorrection;
const AnimatedCircle = Animated.createAnimatedComponent(Circle);

export type ArcColors = {start: string; stop: string};

/** Runs on the interface's thread, however busy the script is with the start. */
export function SpinningArc({start, stop}: ArcColors) {
  const progress = useSharedValue(0);
  const rotation = useSharedValue(0);
  useEffect(() => {
    // Repeats without end. Off `isATV` every second pass runs backwards, so the arc grows and
    // shrinks. On it each pass begins anew without a jump, as the offset travels 4πr, exactly one
    // dash and one gap.
    progress.set(
      withRepeat(
        withTiming(1, {duration, easing: isATV ? Easing.in(Easing.quad) : Easing.linear}),
        -1,
        !isATV,
      ),
    );
    if (!isATV) rotation.set(withRepeat(withTiming(1, {duration, easing: Easing.linear}), -1));
  }, [progress, rotation]);
  const turn = useAnimatedStyle(() => ({transform: [{rotate: `${rotation.get() * 360}deg`}]}));
  // The dash is a full circumference long, so the offset is what stays hidden. Off `isATV` the
  // visible arc goes from 60 to 300 degrees.
  const animatedProps = useAnimatedProps(() => ({
    strokeDashoffset: r * (fullAngle - startAngle - progress.get() * (endAngle - startAngle)),
  }));
  return (
    <Animated.View style={turn}>
      <Svg width={canvas} height={canvas}>
        <Defs>
          <LinearGradient id="grad" x1="0" y1="0" x2="0" y2="100%">
            <Stop offset={0} stopColor={start} />
            <Stop offset={1} stopColor={stop} />
          </LinearGradient>
        </Defs>
        <AnimatedCircle
          {...{cx, cy, r, strokeWidth, animatedProps}}
          fill="none"
          stroke="url(#grad)"
          strokeLinecap="round"
          strokeDasharray={`${r * fullAngle} ${r * fullAngle}`}
        />
      </Svg>
    </Animated.View>
  );
}
