/** The arrow actions of the remote control, under the numbers that they have among `NativeActions`. */
export enum Direction {
  Left = 100,
  Right = 101,
  Up = 102,
  Down = 103,
}

export const supportedDirections: readonly Direction[] = [
  Direction.Left,
  Direction.Right,
  Direction.Up,
  Direction.Down,
];

/** Also the keys of a scroll offset. */
export enum Axis {
  X = 'x',
  Y = 'y',
}

export const isHorizontal = (direction: Direction): boolean =>
  direction === Direction.Left || direction === Direction.Right;

export const directionToAxis = (direction: Direction): Axis => (isHorizontal(direction) ? Axis.X : Axis.Y);
