import {memo} from 'react';
import {shallowEqual} from '@/foundation/core/functions';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {computeTileHorizontalLayout, toDuration} from '../gridGeometry';
import {GridRow} from '../GridRow';
import {clampedStartDate, getCell, getCells, type RowEvents} from '../guideCells';
import {Tile} from '../Tile';

interface Props {
  row: number;
  channel: ChannelObject;
  events: RowEvents;
  origin: number;
  windowStart: number;
  windowWidth: number;
  /** In the one row that holds the focus. */
  focusedTime: number | undefined;
  /** For a cell without an event; none while its events may still come. */
  emptyText: string | undefined;
  revision: string;
  onPoint: (row: number, time: number) => void;
}

const haveSameEvents = (a: RowEvents, b: RowEvents) =>
  a.length === b.length && a.every((event, index) => event === b[index]);

/** A chunk that arrives for other rows gives this one a new list of the same events. */
const isSame = ({events: a, ...before}: Props, {events: b, ...after}: Props) =>
  shallowEqual(before, after) && haveSameEvents(a, b);

/** The tiles in the window, and those that the window passes as it glides. */
export const KeyRow = memo(function KeyRow({
  row,
  channel,
  events,
  origin,
  windowStart,
  windowWidth,
  focusedTime,
  emptyText,
  revision,
  onPoint,
}: Props) {
  const span = toDuration(windowWidth);
  const focusedCell = focusedTime === undefined ? undefined : getCell(events, focusedTime);
  return (
    <GridRow row={row}>
      {getCells(events, windowStart - span / 2, windowStart + 1.5 * span).map(({start, end, event}) => {
        const time = clampedStartDate(start, end, windowStart);
        const focused = focusedCell?.start === start && focusedCell.event === event;
        return (
          <Tile
            key={event?.id ?? start}
            {...computeTileHorizontalLayout(time, end, origin)}
            {...{event, row, time, focused, revision, onPoint}}
            title={event ? event.name : focused || time === windowStart ? emptyText : undefined}
            selected={!!event && isOnAir(event)}
            isAvailable={channel.isAvailableByPolicy}
          />
        );
      })}
    </GridRow>
  );
}, isSame);
