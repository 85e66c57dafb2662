import type {Insets, PanResponderGestureState} from 'react-native';
import {Axis} from '@/foundation/ui/constants';
import {getScreenInfo, type Size} from '@/foundation/ui/screen';

/** Where the finger is, how far it has come since it touched and its speed in points per millisecond. */
export type GestureState = Pick<PanResponderGestureState, 'moveX' | 'moveY' | 'dx' | 'dy' | 'vx' | 'vy'>;

export const swipeVelocityThreshold = 0.3;
export const swipeDistanceThreshold = 100;

interface SwipeThresholds {
  distanceThreshold?: number | undefined;
  velocityThreshold?: number | undefined;
}

export function isSwipe(
  {dx, dy, vx, vy}: GestureState,
  axis: Axis,
  {
    distanceThreshold = swipeDistanceThreshold,
    velocityThreshold = swipeVelocityThreshold,
  }: SwipeThresholds = {},
): boolean {
  const [distance, velocity] = axis === Axis.X ? [dx, vx] : [dy, vy];
  return Math.abs(velocity) > velocityThreshold && Math.abs(distance) > distanceThreshold;
}

const edges = ['left', 'right', 'top', 'bottom'] as const;
type EdgeDistances = Record<(typeof edges)[number], number>;

/** Where the finger touched first. */
export const getGesturePosition = ({moveX, moveY, dx, dy}: GestureState) => ({x: moveX - dx, y: moveY - dy});

/** From the first touch to the edges of an area, by default the screen. */
export function getDistanceFromEdges(
  gesture: GestureState,
  {width = getScreenInfo().size.width, height = getScreenInfo().size.height}: Partial<Size> = {},
): EdgeDistances {
  const {x, y} = getGesturePosition(gesture);
  return {left: x, right: width - x, top: y, bottom: height - y};
}

/** An edge without an inset restricts nothing. */
export const inInsets = (distances: EdgeDistances, insets: Insets): boolean =>
  edges.every(edge => distances[edge] >= (insets[edge] ?? -Infinity));
