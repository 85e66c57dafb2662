/*
 * Joins the gesture tracker with its indicators and turns a finished swipe into a callback. The
 * tracker writes gestureY and the indicators read it, so the two must share the same value.
 */
import {Animated, Easing} from 'react-native';
import {useLazyValue} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {GestureHotspotTracker, type GestureHotspotTrackerProps} from './GestureHotspotTracker';
import type {ZapSwipe} from './zapGesture';
import {ZapGestureIndicators} from './ZapGestureIndicators';

const burstAnimation = {toValue: 1, duration: 500, easing: Easing.out(Easing.quad), useNativeDriver: !isWeb};

interface Props extends Pick<GestureHotspotTrackerProps, 'enabled' | 'leadingInset' | 'children'> {
  /** Both are named after the finger. */
  onSwipeUp: () => void;
  onSwipeDown: () => void;
}

/** Vertical swipes over its children, which change the channel. Following the finger renders nothing. */
export function ZapGestureView({onSwipeUp, onSwipeDown, children, ...tracker}: Props) {
  // The bursts start at 1, their invisible end, so nothing flashes on mounting.
  const values = useLazyValue(() => ({
    gestureY: new Animated.Value(0),
    bursts: {up: new Animated.Value(1), down: new Animated.Value(1)},
  }));

  // A touch that ends short of the boundary comes with undefined and changes nothing.
  const onGestureEnd = (swipe: ZapSwipe | undefined) => {
    if (!swipe) return;
    // Without this reset the value would animate from 1 to 1 and no burst would be seen.
    values.bursts[swipe].setValue(0);
    Animated.timing(values.bursts[swipe], burstAnimation).start();
    (swipe === 'up' ? onSwipeUp : onSwipeDown)();
  };

  return (
    <GestureHotspotTracker {...tracker} gestureY={values.gestureY} onGestureEnd={onGestureEnd}>
      {children}
      <ZapGestureIndicators {...values} />
    </GestureHotspotTracker>
  );
}
