import {combineDateAndTime} from '@/foundation/dates';
import {Direction, epgItemHeight} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import {withinBoundaries} from '@/foundation/utils';
import {halfHour, scrollOffsetY, startOfHalfHour, toDuration} from '../gridGeometry';
import {findNextEventForRow, findPreviousEventForRow, getCell, type RowEvents} from '../guideCells';

/** The focus inside the grid, and the window around it. It names no event: keys never wait for the network. */
export interface Cursor {
  row: number;
  time: number;
  /** The half hour at the left edge. */
  windowStart: number;
  scrollY: number;
  /** Of the last move. */
  direction: Direction;
}

export interface CursorLimits {
  rowCount: number;
  windowSize: Size;
  /** The first and the last half hour of the guide. */
  earliest: number;
  latest: number;
}

/** A tile that starts nearer to the far edge shows nothing of its title. */
const leastVisibleWidth = 160;

export const isInWindow = (time: number, windowStart: number, width: number): boolean =>
  windowStart <= time && time < windowStart + toDuration(width);

export function moveToRow(cursor: Cursor, wanted: number, {rowCount, windowSize}: CursorLimits): Cursor {
  const row = withinBoundaries(0, Math.max(0, rowCount - 1), wanted);
  const scrollY = scrollOffsetY(row, rowCount, windowSize.height);
  if (row === cursor.row && scrollY === cursor.scrollY) return cursor;
  return {...cursor, row, scrollY, direction: row < cursor.row ? Direction.Up : Direction.Down};
}

/** The rows move under the pointer, and the focus with them. */
export function scrollByRows(cursor: Cursor, rows: number, {rowCount, windowSize}: CursorLimits): Cursor {
  const lastOffset = scrollOffsetY(rowCount, rowCount, windowSize.height);
  return {
    ...cursor,
    row: withinBoundaries(0, Math.max(0, rowCount - 1), cursor.row + rows),
    scrollY: withinBoundaries(0, lastOffset, cursor.scrollY + rows * epgItemHeight),
    direction: rows < 0 ? Direction.Up : Direction.Down,
  };
}

/** Puts the half hour of that time at the left edge; outside of the guide nothing moves. */
export function moveToTime(cursor: Cursor, time: number, {earliest, latest}: CursorLimits): Cursor {
  const windowStart = startOfHalfHour(time);
  if (windowStart < earliest || windowStart > latest) return cursor;
  return {...cursor, time, windowStart, direction: time < cursor.time ? Direction.Left : Direction.Right};
}

/** Keeps the time of day, of the left edge and of the focus. */
export function moveToDay(cursor: Cursor, day: Date, limits: CursorLimits): Cursor {
  const from = new Date(cursor.windowStart);
  if (day.toDateString() === from.toDateString()) return cursor;
  const moved = moveToTime(cursor, combineDateAndTime(day, from).getTime(), limits);
  return {
    ...moved,
    time: Math.min(moved.windowStart + cursor.time - cursor.windowStart, limits.latest + halfHour - 1),
  };
}

/** The neighbouring event or, where there is none, the cell beside. */
function findNeighbour(events: RowEvents, time: number, isLater: boolean): {start: number; end: number} {
  const event = (isLater ? findNextEventForRow : findPreviousEventForRow)(events, time);
  if (event) return {start: event.start.getTime(), end: event.end.getTime()};
  const {start, end} = getCell(events, time);
  return isLater ? {...getCell(events, end), start: end} : getCell(events, start - 1);
}

export function moveByArrow(
  cursor: Cursor,
  direction: Direction,
  events: RowEvents,
  limits: CursorLimits,
): Cursor {
  if (direction === Direction.Up) return moveToRow(cursor, cursor.row - 1, limits);
  if (direction === Direction.Down) return moveToRow(cursor, cursor.row + 1, limits);
  const {earliest, latest, windowSize} = limits;
  const {start, end} = findNeighbour(events, cursor.time, direction === Direction.Right);
  if (end <= earliest || start >= latest + halfHour) return cursor;
  const time = Math.max(start, earliest);
  return isInWindow(time, cursor.windowStart, windowSize.width - leastVisibleWidth)
    ? {...cursor, time, direction}
    : moveToTime(cursor, time, limits);
}
