/*
 * Holds row, scroll offset, time and window start in one state object, and changes it through
 * steps: functions from a cursor and its limits to the next cursor. Callers pass steps to move,
 * and the methods of the handle do the same, so both meet the same limits. Steps are applied as
 * state updates, so several in a row build on each other.
 */
import {useState} from 'react';
import {ScrollDirection} from '@/components/kit/animation';
import {useAdaptedState, useFunction} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {getEpgBoundaries} from '../../shared/epgDates';
import type {EpgGridGrossoHandle} from '../../shared/EpgGridHandle';
import {channelIndex, getPageSize, scrollOffsetY, startOfHalfHour} from '../gridGeometry';
import {moveToDay, moveToRow, moveToTime, type Cursor, type CursorLimits} from './cursor';

/**
 * Asked for on each move, because the days of the guide go on while the grid is open.
 */
function getLimits(rowCount: number, windowSize: Size): CursorLimits {
  const [earliest, latest] = getEpgBoundaries();
  return {rowCount, windowSize, earliest: earliest.getTime(), latest: latest.getTime()};
}

type Move = (cursor: Cursor, limits: CursorLimits) => Cursor;

/** The cursor of the key grid. It starts at the given channel and now, and stays with its channel in a new list. */
export function useCursor(channels: readonly ChannelObject[], startChannel: ChannelObject, windowSize: Size) {
  const placeOf = (id: string | undefined) => {
    const row = channelIndex(id, channels);
    return {row, scrollY: scrollOffsetY(row, channels.length, windowSize.height)};
  };
  const start = (): Cursor => {
    const time = Date.now();
    return {
      ...placeOf(startChannel.id),
      time,
      windowStart: startOfHalfHour(time),
      direction: Direction.Right,
    };
  };
  const [cursor, setCursor] = useAdaptedState(channels, start, (last, listed) => {
    // The cursor was placed in listed; channels is the new list. The length counts too, since
    // scrollY depends on it. If id and length both agree, the scroll offset is left alone.
    const id = listed[last.row]?.id;
    const isInPlace = id === channels[last.row]?.id && listed.length === channels.length;
    return isInPlace ? last : {...last, ...placeOf(id)};
  });

  const move = useFunction((step: Move) => {
    const limits = getLimits(channels.length, windowSize);
    setCursor(current => step(current, limits));
  });
  const scrollToDate = (date: Date) => move((from, limits) => moveToTime(from, date.getTime(), limits));
  const scrollToChannel = useFunction(({id}: {id: string}) =>
    move((from, limits) => moveToRow(from, channelIndex(id, channels), limits)),
  );

  // Made once, so its methods are those of the first render: what reads channels or windowSize
  // must go through useFunction.
  const [handle] = useState<EpgGridGrossoHandle>(() => ({
    scrollToDate,
    scrollToChannel,
    scrollToNow: () => scrollToDate(new Date()),
    scrollToDay: day => move((from, limits) => moveToDay(from, day, limits)),
    scrollToEvent: ({channelId, start}: EventObject) => {
      // An event of a channel that the catalog does not know moves nothing, not even the time.
      if (!mw.catalog.getChannelById(channelId)) return;
      scrollToDate(start);
      scrollToChannel({id: channelId});
    },
    scrollByPage: (along, pages) =>
      move((from, limits) => {
        // Pages are signed: -1 goes back. In time they count from the left edge of the window, not
        // from the cursor's own time.
        const {duration, rows} = getPageSize(limits.windowSize);
        return along === ScrollDirection.Vertical
          ? moveToRow(from, from.row + pages * rows, limits)
          : moveToTime(from, from.windowStart + pages * duration, limits);
      }),
  }));

  return {cursor, move, handle};
}
