import {useRef, type ReactNode} from 'react';
import {PanResponder, StyleSheet, View, type Animated} from 'react-native';
import {getDistanceFromEdges, swipeAreaStyle, type GestureState} from '@/components/kit/gestures';
import {returnFalse} from '@/foundation/core/functions/values';
import {useFunction, useLazyValue, useRtl} from '@/foundation/hooks';
import {withinBoundaries} from '@/foundation/utils/numbers';
import {getPanState, getZapSwipe, zapGestureBoundary, type PanState, type ZapSwipe} from './zapGesture';

export interface GestureHotspotTrackerProps {
  /** Follows the finger, as far as the boundaries. */
  gestureY: Animated.Value;
  /** With the edge that the finger has reached, if any. */
  onGestureEnd: (swipe: ZapSwipe | undefined) => void;
  enabled?: boolean | undefined;
  /** Touches that start so near to the leading edge are left to what lies there. */
  leadingInset?: number | undefined;
  children?: ReactNode;
}

/** Takes vertical pans from its children. It shares their responder system, so that taps and sliders keep theirs. */
export function GestureHotspotTracker({
  gestureY,
  onGestureEnd,
  enabled = true,
  leadingInset = 0,
  children,
}: GestureHotspotTrackerProps) {
  const isRtl = useRtl();
  // The toolkit counts anew from where the touch is taken over.
  const pan = useRef<{state: PanState; headStart: number}>({state: 'undetermined', headStart: 0});

  const begin = useFunction(() => {
    pan.current.state = 'undetermined';
    return false;
  });
  const claim = useFunction((gesture: GestureState) => {
    pan.current = {state: getPanState(pan.current.state, gesture), headStart: gesture.dy};
    const isInReach = getDistanceFromEdges(gesture)[isRtl ? 'right' : 'left'] >= leadingInset;
    return enabled && isInReach && pan.current.state === 'active';
  });
  const follow = useFunction(({dy}: GestureState) =>
    gestureY.setValue(withinBoundaries(-zapGestureBoundary, zapGestureBoundary, pan.current.headStart + dy)),
  );
  const release = useFunction(({dy}: GestureState) => {
    gestureY.setValue(0);
    onGestureEnd(getZapSwipe(pan.current.headStart + dy));
  });

  const {panHandlers} = useLazyValue(() =>
    PanResponder.create({
      onStartShouldSetPanResponderCapture: begin,
      onMoveShouldSetPanResponder: (_event, gesture) => claim(gesture),
      onPanResponderTerminationRequest: returnFalse,
      onPanResponderMove: (_event, gesture) => follow(gesture),
      onPanResponderRelease: (_event, gesture) => release(gesture),
      onPanResponderTerminate: () => gestureY.setValue(0),
    }),
  );

  return (
    <View {...panHandlers} style={[StyleSheet.absoluteFill, swipeAreaStyle]}>
      {children}
    </View>
  );
}
