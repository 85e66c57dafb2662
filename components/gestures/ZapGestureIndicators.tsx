/*
 * Draws feedback for a vertical swipe at the top and bottom edges. Both edges stay mounted and are
 * driven by Animated values from outside: gestureY moves the arrow and lights a disc, and the
 * burst value of a swipe fades and enlarges a second disc. The layer ignores touches, so what lies
 * beneath still receives them.
 */
import {memo} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {zapGestureBoundary, zapGestureEdgeInterpolationRange, type ZapSwipe} from './zapGesture';

/**
 * Twice the boundary of 50 gives discs of 100, with a radius of 50.
 */
const diameter = 2 * zapGestureBoundary;
const lit = 0.7;
/**
 * The lit disc and the start of the burst share this scale and the opacity above, so one takes
 * over from the other without a jump.
 */
const restingScale = 1.05;
const disc = {position: 'absolute', width: diameter, height: diameter, borderRadius: diameter / 2} as const;

const stylesUpdater = new StylesUpdater(({tvScreen: {zapGesture}}) =>
  createStyles({
    layer: {...StyleSheet.absoluteFill, alignItems: 'center', overflow: 'hidden', pointerEvents: 'none'},
    arrow: {
      ...disc,
      alignItems: 'center',
      padding: diameter / 5,
      backgroundColor: zapGesture.mainFeedback.background,
    },
    success: {...disc, backgroundColor: zapGesture.successFeedback.background},
  }),
);

/** The finger that goes down pulls the top edge in. */
const edges = {
  down: {side: 'top', icon: IconType.SlimArrowUp, justifyContent: 'flex-end', glow: [0, 0, 0, 0, lit]},
  up: {side: 'bottom', icon: IconType.SlimArrowDown, justifyContent: 'flex-start', glow: [lit, 0, 0, 0, 0]},
} as const;

interface Props {
  gestureY: Animated.Value;
  /** From 0 to 1 after a swipe; at rest 1. */
  bursts: Record<ZapSwipe, Animated.Value>;
}

function Edge({swipe, gestureY, bursts}: Props & {swipe: ZapSwipe}) {
  const styles = useStyles(stylesUpdater);
  const {side, icon, justifyContent, glow} = edges[swipe];
  // The five outputs match the inputs -50, -49, 0, 49 and 50. The glow for down is therefore dark
  // up to 49, 0.35 at 49.5 and 0.7 at 50. The spread turns the readonly list into the mutable
  // array that interpolate accepts.
  const byFinger = (outputRange: readonly number[]) =>
    gestureY.interpolate({inputRange: zapGestureEdgeInterpolationRange, outputRange: [...outputRange]});
  // At 0 the disc looks like the lit one; at 1 it has twice its size and is invisible, which is
  // why bursts rest at 1.
  const byBurst = (outputRange: number[]) => bursts[swipe].interpolate({inputRange: [0, 1], outputRange});
  // An offset of -50 puts the centre of the disc right on the edge. The arrow starts at -100,
  // wholly outside, and a full swipe of 50 brings half of it in.
  const halfOutside = {[side]: -diameter / 2};

  return (
    <>
      <Animated.View
        style={[
          styles.arrow,
          {
            [side]: -diameter,
            justifyContent,
            opacity: byFinger([0.9, 0.6, 0.3, 0.6, 0.9]),
            transform: [{translateY: gestureY}],
          },
        ]}
      >
        <Icon type={icon} size={10} />
      </Animated.View>
      <Animated.View
        style={[styles.success, halfOutside, {opacity: byFinger(glow), transform: [{scale: restingScale}]}]}
      />
      <Animated.View
        style={[
          styles.success,
          halfOutside,
          {opacity: byBurst([lit, 0]), transform: [{scale: byBurst([restingScale, 2])}]},
        ]}
      />
    </>
  );
}

/** An arrow that follows the finger, and a disc that lights when it has gone far enough and bursts at the release. */
export const ZapGestureIndicators = memo(function ZapGestureIndicators(props: Props) {
  return (
    <View style={useStyles(stylesUpdater).layer}>
      <Edge swipe="down" {...props} />
      <Edge swipe="up" {...props} />
    </View>
  );
});
