/** How far the finger is followed up and down; a swipe that gets there zaps. */
export const zapGestureBoundary = 50;
export const zapGestureEdgeInterpolationRange = [-50, -49, 0, 49, 50];

const activeOffsetY = 15;
const failOffsetX = 60;

export type PanState = 'undetermined' | 'active' | 'failed';

/** What the finger does first decides for the whole touch. */
export function getPanState(state: PanState, {dx, dy}: {dx: number; dy: number}): PanState {
  if (state !== 'undetermined') return state;
  if (Math.abs(dx) > failOffsetX) return 'failed';
  return Math.abs(dy) >= activeOffsetY ? 'active' : state;
}

/** Named after the finger. */
export type ZapSwipe = 'up' | 'down';

export function getZapSwipe(dy: number): ZapSwipe | undefined {
  if (Math.abs(dy) < zapGestureBoundary) return undefined;
  return dy < 0 ? 'up' : 'down';
}
