import type {EPGChunk} from '@/foundation/epg';
import {getEndOnAir, leastHole} from '@/mw/catalog/endOnAir';
import type {EventObject} from '@/mw/model/media/EventObject';
import {halfHour, startOfHalfHour} from './gridGeometry';

/** The events of one channel, by their start. */
export type RowEvents = readonly EventObject[];
export const noEvents: RowEvents = [];

/** An event that crosses the border of a chunk comes twice, and is listed once. */
export function groupByChannel(chunks: readonly EPGChunk[]): Map<string, RowEvents> {
  const rows = new Map<string, EventObject[]>();
  for (const event of chunks.flatMap(({events = []}) => events)) {
    const row = rows.get(event.channelId);
    if (!row) rows.set(event.channelId, [event]);
    else if (!row.some(({id}) => id === event.id)) row.push(event);
  }
  for (const row of rows.values()) row.sort((a, b) => a.start.getTime() - b.start.getTime());
  return rows;
}

export const isLoaded = (chunks: readonly EPGChunk[], row: number, time: number): boolean =>
  chunks.some(
    ({startRow, endRow, startDate, endDate}) =>
      startRow <= row && row <= endRow && startDate.getTime() <= time && time < endDate.getTime(),
  );

/** A moment belongs to the event that starts at it, not to the one that ends. */
export const findEvent = (events: RowEvents, time: number): EventObject | undefined =>
  events
    .filter(({start, end}) => start.getTime() <= time && time < end.getTime() + leastHole)
    .filter(event => time < getEndOnAir(events, event.end))
    .at(-1);

/** The event that starts as the one of that moment ends. */
export function findNextEventForRow(events: RowEvents, time: number): EventObject | undefined {
  const end = findEvent(events, time)?.end.getTime();
  return events.find(event => event.start.getTime() === end);
}

export function findPreviousEventForRow(events: RowEvents, time: number): EventObject | undefined {
  const start = findEvent(events, time)?.start.getTime();
  return events.find(event => event.end.getTime() === start && event.start < event.end);
}

/** What runs across the left edge is shown from there. */
export const clampedStartDate = (start: number, end: number, leftEdge: number): number =>
  start < leftEdge && leftEdge < end ? leftEdge : start;

/** A piece of a row: an event, or as much of a half hour as no event takes. */
export interface Cell {
  start: number;
  end: number;
  event?: EventObject;
}

export function getCell(events: RowEvents, time: number): Cell {
  const event = findEvent(events, time);
  if (event) return {start: event.start.getTime(), end: getEndOnAir(events, event.end), event};
  const slot = startOfHalfHour(time);
  return {
    start: Math.max(slot, ...events.map(({end}) => end.getTime()).filter(end => end <= time)),
    end: Math.min(slot + halfHour, ...events.map(({start}) => start.getTime()).filter(start => start > time)),
  };
}

/** The events of that span, then the cells between them. */
export function getCells(events: RowEvents, from: number, to: number): Cell[] {
  const cells: Cell[] = events
    .map(event => ({start: event.start.getTime(), end: event.end.getTime(), event}))
    .filter(({start, end}) => start < to && end > from);
  for (let time = from; time < to;) {
    const cell = getCell(events, time);
    if (!cell.event) cells.push(cell);
    time = cell.end;
  }
  return cells;
}
