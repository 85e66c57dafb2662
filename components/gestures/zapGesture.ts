/** How far the finger is followed up and down; a swipe that gets there zaps. */
export const zapGestureBoundary = 50;
export const zapGestureEdgeInterpolationRange = [-50, -49, 0, 49, 50];

const activeOffsetY = 15;
const failOffsetX = 60;

export const isZapGesture = ({dx, dy}: {dx: number; dy: number}): boolean =>
  Math.abs(dy) >= activeOffsetY && Math.abs(dx) <= failOffsetX;

/** Named after the finger. */
export type ZapSwipe = 'up' | 'down';

export function getZapSwipe(dy: number): ZapSwipe | undefined {
  if (Math.abs(dy) < zapGestureBoundary) return undefined;
  return dy < 0 ? 'up' : 'down';
}
