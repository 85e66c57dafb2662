import type {Insets} from 'react-native';
import {Log} from '@/foundation/core/log';
import {Axis, Direction, directionToAxis} from '@/foundation/ui/constants/directions';
import {getDistanceFromEdges, inInsets, isSwipe, type GestureState} from './gestures';

const edgeWidth = 20;
const anyMovement = {distanceThreshold: 10, velocityThreshold: 0};

export interface GestureOptions {
  /** Along their axes a moving touch is claimed. */
  directions?: readonly Direction[] | undefined;
  /** How far from the edges of the screen it must have started. */
  gestureRecognitionInsets?: Insets | undefined;
  swipeFromEdge?: Direction.Left | Direction.Right | undefined;
}

/** Named after the content, not the finger: a finger that moves up is `onSwipeDown`. */
export type SwipeHandlers = Partial<
  Record<'onSwipeUp' | 'onSwipeDown' | 'onSwipeLeft' | 'onSwipeRight', (() => void) | undefined>
>;

/** What a moving touch is taken for; nothing while it is left to others. */
export function claimGesture(
  gesture: GestureState,
  {directions = [], gestureRecognitionInsets = {}, swipeFromEdge}: GestureOptions,
  isRtl: boolean,
): 'edge' | 'swipe' | undefined {
  if (directions.length === 0) return undefined;
  const physical = getDistanceFromEdges(gesture);
  const distances = isRtl ? {...physical, left: physical.right, right: physical.left} : physical;
  if (!inInsets(distances, gestureRecognitionInsets)) {
    Log.debug('GestureRecognizerView', 'Ignoring out-of-insets gesture');
    return undefined;
  }
  if (swipeFromEdge !== undefined && isSwipe(gesture, Axis.X)) {
    const distance = swipeFromEdge === Direction.Left ? distances.left : distances.right;
    if (distance >= 0 && distance <= edgeWidth) return 'edge';
  }
  return directions.some(direction => isSwipe(gesture, directionToAxis(direction))) ? 'swipe' : undefined;
}

export const isTap = (gesture: GestureState): boolean =>
  !isSwipe(gesture, Axis.X, anyMovement) && !isSwipe(gesture, Axis.Y, anyMovement);

/** Of the handlers given, the one of the fastest movement. */
export function findSwipeHandler(gesture: GestureState, handlers: SwipeHandlers): (() => void) | undefined {
  const vy = isSwipe(gesture, Axis.Y, anyMovement) ? gesture.vy : 0;
  const vx = isSwipe(gesture, Axis.X, anyMovement) ? gesture.vx : 0;
  const candidates = [
    {handler: handlers.onSwipeDown, speed: -vy},
    {handler: handlers.onSwipeUp, speed: vy},
    {handler: handlers.onSwipeLeft, speed: vx},
    {handler: handlers.onSwipeRight, speed: -vx},
  ].filter(({handler, speed}) => handler && speed > 0);
  const fastest = Math.max(...candidates.map(({speed}) => speed));
  return candidates.find(({speed}) => speed === fastest)?.handler;
}
