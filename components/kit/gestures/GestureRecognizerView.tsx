/*
 * Turns touches on a view into callbacks for taps, swipes and swipes from an edge. While the
 * finger moves, claimMove decides whether the view takes the touch and notes whether it began at
 * an edge. On release that note is read and cleared, and at most one callback is chosen.
 */
import {useRef, type ReactNode} from 'react';
import {PanResponder, View, type StyleProp, type ViewStyle} from 'react-native';
import {returnFalse} from '@/foundation/core/functions/values';
import {Log} from '@/foundation/core/log';
import {useFunction, useLazyValue, useRtl, useThrottle} from '@/foundation/hooks';
import type {GestureState} from './gestures';
import {
  claimGesture,
  findSwipeHandler,
  isTap,
  type GestureOptions,
  type SwipeHandlers,
} from './recognizeGesture';
import {swipeAreaStyle} from './swipeAreaStyle';

const TAG = 'GestureRecognizerView';
const tapThrottleMs = 400;

export interface GestureRecognizerProps extends GestureOptions, SwipeHandlers {
  becomeResponderOnTouchStart?: boolean | undefined;
  terminateResponderOnRequest?: boolean | undefined;
  onTap?: (() => void) | undefined;
  onSwipeFromEdge?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Reports taps, swipes, and swipes that start at an edge of the screen. */
export function GestureRecognizerView(props: GestureRecognizerProps) {
  const isRtl = useRtl();
  const isFromEdge = useRef(false);
  // Swipes count too: what follows one at once is no tap.
  const throttled = useThrottle((wasTap: boolean) => wasTap && props.onTap?.(), tapThrottleMs);

  // With the default of false a touch can be claimed only once it moves, so a finger that stays
  // still produces no onTap.
  const claimStart = useFunction(() => props.becomeResponderOnTouchStart ?? false);
  // By default the view refuses to hand over a touch that it already holds.
  const giveUp = useFunction(() => props.terminateResponderOnRequest ?? false);
  const claimMove = useFunction((gesture: GestureState) => {
    const claim = claimGesture(gesture, props, isRtl);
    isFromEdge.current = claim === 'edge';
    return claim !== undefined;
  });
  const release = useFunction((gesture: GestureState) => {
    const {dx, dy, vx, vy} = gesture;
    Log.debug(TAG, 'Released', {dy, vy, dx, vx});
    // The note is cleared before any of the returns below, so it can't carry over into the next
    // release.
    const wasFromEdge = isFromEdge.current;
    isFromEdge.current = false;
    // The tap test comes first: a gesture claimed at an edge that ends as a tap is reported as a
    // tap.
    if (isTap(gesture)) return throttled(true);
    if (wasFromEdge) return props.onSwipeFromEdge?.();
    const handler = findSwipeHandler(gesture, props);
    if (!handler) return Log.warn(TAG, 'Unknown swipe. Something went wrong.');
    // The false lets the swipe pass through the throttle without calling onTap.
    throttled(false);
    handler();
  });

  const {panHandlers} = useLazyValue(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: claimStart,
      onMoveShouldSetPanResponder: (_event, gesture) => claimMove(gesture),
      onPanResponderTerminationRequest: giveUp,
      onShouldBlockNativeResponder: returnFalse,
      onPanResponderRelease: (event, gesture) => {
        // Else a browser sends a click after the touch, to the control that has just appeared under the finger.
        event.preventDefault();
        release(gesture);
      },
    }),
  );

  return (
    <View {...panHandlers} style={[swipeAreaStyle, props.style]}>
      {props.children}
    </View>
  );
}
