/*
 * Keeps both faces mounted on top of each other and moves them with one animated value, 0 for the
 * front and 1 for the back. A change of showsFront drives that value, and the faces derive their
 * rotation and opacity from it. The new side is reported when the turn has ended.
 */
import {memo, useMemo, type ReactNode} from 'react';
import {Animated, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {useAnimatedValue, ZelvoAnimated} from '@/components/kit/animation';
import {useLazyEffect} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {commonAnimationTransforms} from '@/foundation/ui/constants';

const turnDuration = 300;

interface Props {
  showsFront?: boolean | undefined;
  animated?: boolean | undefined;
  onChangedSide?: ((showsFront: boolean) => void) | undefined;
  style?: StyleProp<ViewStyle>;
  /**
   * Exactly two children, the front first.
   */
  children: [front: ReactNode, back: ReactNode];
}

/** A card with two faces that turns about its vertical axis. */
export const Flipper = memo(function Flipper({
  showsFront = true,
  animated = false,
  onChangedSide,
  style,
  children: [front, back],
}: Props) {
  const turn = useAnimatedValue(0);

  useLazyEffect(() => {
    const toValue = showsFront ? 0 : 1;
    // Without animation the value jumps, and the side is reported in the same run.
    if (!animated) {
      turn.setValue(toValue);
      onChangedSide?.(showsFront);
      return undefined;
    }
    const animation = Animated.timing(turn, {toValue, duration: turnDuration, useNativeDriver: !isWeb});
    // A stopped animation ends with finished false, so an interrupted turn reports no side.
    animation.start(({finished}) => finished && onChangedSide?.(showsFront));
    return () => animation.stop();
  }, [showsFront, animated]);

  const faces = useMemo(() => {
    // swap(1, 0) holds 1 up to 0.5 and 0 from 0.51. At 0.5 both faces stand at 90 degrees, edge
    // on, so the exchange goes unseen.
    const swap = (before: number, after: number) =>
      turn.interpolate({inputRange: [0, 0.5, 0.51, 1], outputRange: [before, before, after, after]});
    const rotate = (...outputRange: string[]) => ({
      rotateY: turn.interpolate({inputRange: [0, 1], outputRange, extrapolate: 'clamp'}),
    });
    return {
      front: {opacity: swap(1, 0), transform: [rotate('0deg', '180deg'), ...commonAnimationTransforms]},
      // Browsers drop a whole transform that holds a negative perspective.
      back: {
        opacity: swap(0, 1),
        transform: [rotate('180deg', '0deg'), ...(isWeb ? [] : [{perspective: -1000}])],
      },
    };
  }, [turn]);

  // The faces fill this view without stretching it, so the style has to give it a size.
  return (
    <View style={style}>
      <ZelvoAnimated.View style={[StyleSheet.absoluteFill, faces.front]}>{front}</ZelvoAnimated.View>
      <ZelvoAnimated.View style={[StyleSheet.absoluteFill, faces.back]}>{back}</ZelvoAnimated.View>
    </View>
  );
});
