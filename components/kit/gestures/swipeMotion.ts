import {Direction, isHorizontal} from '@/foundation/ui/constants';
import {swipeVelocityThreshold, type GestureState} from './gestures';

type Motion = Pick<GestureState, 'dx' | 'dy' | 'vx' | 'vy'>;

/** Which way the panel leaves: a swipe that starts above goes down, where the offsets grow. */
export const getClosingSign = (origin: Direction): 1 | -1 =>
  origin === Direction.Up || origin === Direction.Left ? 1 : -1;

/** What of the finger's motion goes along the track; nothing when most of it goes across. */
function getMotion(origin: Direction, {dx, dy, vx, vy}: Motion): {distance: number; speed: number} {
  const [distance, speed, distanceAcross, speedAcross] = isHorizontal(origin)
    ? [dx, vx, dy, vy]
    : [dy, vy, dx, vx];
  return {
    distance: Math.abs(distance) < Math.abs(distanceAcross) ? 0 : distance,
    speed: Math.abs(speed) > Math.abs(speedAcross) ? speed : 0,
  };
}

/** How far the panel follows the finger: only away from where it stands. */
export function getDrag(origin: Direction, isClosed: boolean, gesture: Motion): number {
  const {distance} = getMotion(origin, gesture);
  const direction = getClosingSign(origin) * (isClosed ? -1 : 1);
  return direction * distance > 0 ? distance : 0;
}

type Release = 'tap' | 'close' | 'open';

export function getRelease(origin: Direction, closeThreshold: number, gesture: Motion): Release {
  const {distance, speed} = getMotion(origin, gesture);
  const sign = getClosingSign(origin);
  if (Math.abs(distance) < 1) return 'tap';
  return sign * speed > swipeVelocityThreshold || sign * distance >= closeThreshold ? 'close' : 'open';
}
