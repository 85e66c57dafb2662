import {memo} from 'react';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {computeTileHorizontalLayout, halfHour, offsetX, toDuration} from '../gridGeometry';
import {GridRow} from '../GridRow';
import {clampedStartDate, type RowEvents} from '../guideCells';
import {Tile} from '../Tile';

/** The grid may have moved on by an hour and a half since it has told where it stands. */
const reserve = 5 * halfHour;

interface Props {
  row: number;
  channel: ChannelObject;
  events: RowEvents;
  /** What the viewer is watching; drawn also while its chunk is not loaded. */
  currentEvent: EventObject | undefined;
  origin: number;
  windowStart: number;
  windowWidth: number;
  revision: string;
}

export const TouchRow = memo(function TouchRow({
  row,
  channel,
  events,
  currentEvent,
  origin,
  windowStart,
  windowWidth,
  revision,
}: Props) {
  const all = currentEvent ? [...events.filter(({id}) => id !== currentEvent.id), currentEvent] : events;
  const windowEnd = windowStart + toDuration(windowWidth);
  return (
    <GridRow row={row}>
      {all.map(event => {
        const [start, end] = [event.start.getTime(), event.end.getTime()];
        if (end < windowStart - reserve || start > windowEnd + reserve) return null;
        // A tile is at most a day long.
        const layout = computeTileHorizontalLayout(Math.max(start, windowStart - reserve), end, origin);
        return (
          <Tile
            key={event.id}
            {...layout}
            {...{event, row, revision}}
            title={event.name}
            time={start}
            hiddenWidth={offsetX(clampedStartDate(start, end, windowStart), origin) - layout.left}
            windowSizeWidth={windowWidth}
            focused={false}
            selected={event === currentEvent}
            isAvailable={channel.isAvailableByPolicy}
          />
        );
      })}
    </GridRow>
  );
});
