import {useRef, type ReactNode} from 'react';
import {Animated, Easing, PanResponder, StyleSheet, View} from 'react-native';
import {getDistanceFromEdges, swipeAreaStyle, type GestureState} from '@/components/kit/gestures';
import {returnFalse} from '@/foundation/core/functions/values';
import {useFunction, useLazyValue, useRtl} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {withinBoundaries} from '@/foundation/utils/numbers';
import {getZapSwipe, isZapGesture, zapGestureBoundary} from './zapGesture';
import {ZapGestureIndicators} from './ZapGestureIndicators';

const burstAnimation = {toValue: 1, duration: 500, easing: Easing.out(Easing.quad), useNativeDriver: !isWeb};

interface Props {
  /** Both are named after the finger. */
  onSwipeUp: () => void;
  onSwipeDown: () => void;
  enabled?: boolean | undefined;
  /** Touches that start so near to the leading edge are left to what lies there. */
  leadingInset?: number | undefined;
  children?: ReactNode;
}

/** Vertical swipes over its children, which change the channel. Following the finger renders nothing. */
export function ZapGestureView({onSwipeUp, onSwipeDown, enabled = true, leadingInset = 0, children}: Props) {
  const isRtl = useRtl();
  const values = useLazyValue(() => ({
    gestureY: new Animated.Value(0),
    bursts: {up: new Animated.Value(1), down: new Animated.Value(1)},
  }));
  // The toolkit counts anew from where the touch is taken over.
  const headStart = useRef(0);

  const claim = useFunction((gesture: GestureState) => {
    headStart.current = gesture.dy;
    return (
      enabled &&
      isZapGesture(gesture) &&
      getDistanceFromEdges(gesture)[isRtl ? 'right' : 'left'] >= leadingInset
    );
  });
  const follow = useFunction(({dy}: GestureState) =>
    values.gestureY.setValue(
      withinBoundaries(-zapGestureBoundary, zapGestureBoundary, headStart.current + dy),
    ),
  );
  const release = useFunction(({dy}: GestureState) => {
    values.gestureY.setValue(0);
    const swipe = getZapSwipe(headStart.current + dy);
    if (!swipe) return;
    values.bursts[swipe].setValue(0);
    Animated.timing(values.bursts[swipe], burstAnimation).start();
    (swipe === 'up' ? onSwipeUp : onSwipeDown)();
  });

  const {panHandlers} = useLazyValue(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: (_event, gesture) => claim(gesture),
      onPanResponderTerminationRequest: returnFalse,
      onPanResponderMove: (_event, gesture) => follow(gesture),
      onPanResponderRelease: (_event, gesture) => release(gesture),
      onPanResponderTerminate: () => values.gestureY.setValue(0),
    }),
  );

  return (
    <View {...panHandlers} style={[StyleSheet.absoluteFill, swipeAreaStyle]}>
      {children}
      <ZapGestureIndicators {...values} />
    </View>
  );
}
