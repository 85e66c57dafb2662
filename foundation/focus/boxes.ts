import {Direction, isHorizontal} from '@/foundation/ui/constants';

/** A place in the window, in physical directions. */
export type Box = {left: number; top: number; right: number; bottom: number};

/** A box seen along a direction: `near` and `far` grow with the movement, `low` and `high` lie across it. */
type View = {near: number; far: number; low: number; high: number};

const lookTo: Record<Direction, (box: Box) => View> = {
  [Direction.Right]: ({left, right, top, bottom}) => ({near: left, far: right, low: top, high: bottom}),
  [Direction.Left]: ({left, right, top, bottom}) => ({near: -right, far: -left, low: top, high: bottom}),
  [Direction.Down]: ({left, right, top, bottom}) => ({near: top, far: bottom, low: left, high: right}),
  [Direction.Up]: ({left, right, top, bottom}) => ({near: -bottom, far: -top, low: left, high: right}),
};

const gapBetween = (a: {low: number; high: number}, b: {low: number; high: number}): number =>
  Math.max(0, b.low - a.high, a.low - b.high);

export const isEmpty = ({left, top, right, bottom}: Box): boolean => right - left <= 0 || bottom - top <= 0;

export const shift = (box: Box, {x, y}: {x: number; y: number}): Box =>
  x === 0 && y === 0
    ? box
    : {left: box.left + x, right: box.right + x, top: box.top + y, bottom: box.bottom + y};

/** Lies ahead: it starts past the middle of the origin and ends past its end, so enlarged neighbours count too. */
export const isAhead = (origin: Box, box: Box, direction: Direction): boolean => {
  const from = lookTo[direction](origin);
  const to = lookTo[direction](box);
  return to.near >= (from.near + from.far) / 2 && to.far > from.far;
};

/** Some of it lies past the end of the origin. */
export const reachesAhead = (origin: Box, box: Box, direction: Direction): boolean =>
  lookTo[direction](box).far > lookTo[direction](origin).far;

/** Shares a part of the origin's row, or of its column for vertical movements; to touch it is not enough. */
export const isInBeam = (origin: Box, box: Box, direction: Direction): boolean => {
  const from = lookTo[direction](origin);
  const to = lookTo[direction](box);
  return Math.min(from.high, to.high) - Math.max(from.low, to.low) >= 1;
};

/** How far the eye has to go: straight on is near, aside is far. Compare the first numbers, then the second. */
export const distance = (origin: Box, box: Box, direction: Direction): [gap: number, centres: number] => {
  const from = lookTo[direction](origin);
  const to = lookTo[direction](box);
  const along = Math.max(0, to.near - from.far);
  const centres = Math.hypot(
    origin.left + origin.right - box.left - box.right,
    origin.top + origin.bottom - box.top - box.bottom,
  );
  return [along + 3 * gapBetween(from, to), centres];
};

export const isNearer = (a: readonly [number, number], b: readonly [number, number]): boolean =>
  a[0] === b[0] ? a[1] < b[1] : a[0] < b[0];

/** Reading order: the upper row first, then from the side where a line starts. */
export const compareReadingOrder = (a: Box, b: Box, isRtl: boolean): number => {
  if (a.bottom <= b.top || b.bottom <= a.top) return a.top - b.top;
  return isRtl ? b.right - a.right : a.left - b.left;
};

/** Left and right change places where the layout is mirrored. */
export const mirror = (direction: Direction, isRtl: boolean): Direction => {
  if (!isRtl || !isHorizontal(direction)) return direction;
  return direction === Direction.Left ? Direction.Right : Direction.Left;
};
