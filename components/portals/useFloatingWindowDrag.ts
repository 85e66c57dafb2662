/*
 * Turns touches into a sideways offset and, at release, into a tap, a return or a fling that
 * closes. A grab notes the present offset, moves add the finger's distance to it, and the release
 * starts a spring towards its goal.
 */
import {useEffect, useRef} from 'react';
import {Animated, PanResponder, type PanResponderGestureState} from 'react-native';
import {useAnimatedValue} from '@/components/kit/animation';
import {returnTrue} from '@/foundation/core/functions';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';

/** Points in a millisecond. */
const flingSpeed = 2;

/** -1 for a fling to the left, 1 for one to the right, else 0. */
function getFlingDirection({dx, vx}: {dx: number; vx: number}, width: number): -1 | 0 | 1 {
  // A fast flick counts even after a small drag the other way. With a width of 400 and vx at -3, a
  // dx of 50 gives -1, but 150 is beyond the quarter of 100 and gives 0.
  if (vx < -flingSpeed && dx < width / 4) return -1;
  return vx > flingSpeed && dx > -width / 4 ? 1 : 0;
}

interface Options {
  /** Of the application's window. */
  width: number;
  onTap: () => void;
  onClose: () => void;
}

/** The floating window follows the finger sideways, and can be flung away. */
export const useFloatingWindowDrag = ({width, onTap, onClose}: Options) => {
  const offset = useAnimatedValue(0);
  const lastOffset = useRef(0);
  const base = useRef(0);
  // An animated value has no public getter, so a listener records it for the next grab.
  useEffect(() => {
    const listener = offset.addListener(({value}) => {
      lastOffset.current = value;
    });
    return () => offset.removeListener(listener);
  }, [offset]);

  // Direction 0 returns to the starting place; with a width of 400, direction 1 goes to 800,
  // outside the window. An interrupted spring reports finished as false and does not close.
  const springTo = (direction: number) =>
    Animated.spring(offset, {toValue: 2 * width * direction, useNativeDriver: !isWeb}).start(({finished}) => {
      if (direction !== 0 && finished) onClose();
    });
  const onPanResponderGrant = useFunction(() => {
    // Starting from the present offset keeps a window caught in mid-spring from jumping.
    base.current = lastOffset.current;
  });
  const onPanResponderMove = useFunction((_: unknown, {dx}: PanResponderGestureState) =>
    offset.setValue(base.current + dx),
  );
  const onPanResponderRelease = useFunction((_: unknown, gesture: PanResponderGestureState) =>
    Math.abs(gesture.dx) < 1 ? onTap() : springTo(getFlingDirection(gesture, width)),
  );
  // A gesture taken over by another responder returns the window and never closes it.
  const onPanResponderTerminate = useFunction(() => springTo(0));

  const {panHandlers} = useLazyValue(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: returnTrue,
      onStartShouldSetPanResponderCapture: returnTrue,
      onMoveShouldSetPanResponder: returnTrue,
      onMoveShouldSetPanResponderCapture: returnTrue,
      onPanResponderTerminationRequest: returnTrue,
      onPanResponderGrant,
      onPanResponderMove,
      onPanResponderRelease,
      onPanResponderTerminate,
    }),
  );
  return {offset, panHandlers};
};
