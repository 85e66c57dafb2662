/*
 * Lets a gesture move two shared positions and mirrors them into React state in coarse steps.
 * Positions are offsets with the sign turned: content scrolled on by x stands at -x. An animated
 * reaction compares them with the last reported pair and schedules report once enough distance has
 * been covered. Moves made by code go another way: they set the reported and the live position
 * together and then the state, so the reaction has nothing to report.
 */
import {useState} from 'react';
import {useAnimatedReaction, useSharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';
import {ScrollDirection, useOmniScroll} from '@/components/kit/animation';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useFunction, useLazyEffect} from '@/foundation/hooks';
import {Direction, epgItemHeight} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import {withinBoundaries} from '@/foundation/utils';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {gridWidth, initialXOffset, pointsPerHour} from '../../shared/epgConstants';
import {getEpgBoundaries} from '../../shared/epgDates';
import {
  channelForOffsetY,
  channelIndex,
  offsetX,
  scrollOffsetY,
  startOfHalfHour,
  timeForOffset,
} from '../gridGeometry';

/** Content that moves towards the start shows what follows. */
function getDirection(dx: number, dy: number): Direction {
  // Equal distances count as vertical.
  if (Math.abs(dx) > Math.abs(dy)) return dx < 0 ? Direction.Right : Direction.Left;
  return dy < 0 ? Direction.Down : Direction.Up;
}

/** The days of the guide move on while it is open. */
const getFirstX = (now: number, origin: number): number =>
  offsetX(startOfHalfHour(now), origin) - initialXOffset();

interface Options {
  channels: readonly ChannelObject[];
  currentChannel: ChannelObject | undefined;
  origin: number;
  nowDate: Date;
  windowSize: Size;
  /**
   * The duration is in milliseconds, as it is added to a time.
   */
  scrollingPageSize: {duration: number; rows: number};
  contentHeight: number;
}

/** Where the finger has moved the grid. The script hears of it once in an hour or a row. */
export function useGridPan({
  channels,
  currentChannel,
  origin,
  nowDate,
  windowSize,
  scrollingPageSize,
  contentHeight,
}: Options) {
  // The origin lies at initialXOffset(), so this state and the positions below agree from the
  // start.
  const [windowStart, setWindowStart] = useState(origin);
  const [focusedId, setFocusedId] = useState(currentChannel?.id);
  const [direction, setDirection] = useState(Direction.Right);
  // The id is kept in state and not the row, so in a new list the same channel is found at its new
  // index.
  const row = channelIndex(focusedId, channels);
  const offsetOfRow = (index: number) => scrollOffsetY(index, channels.length, windowSize.height);

  const firstX = getFirstX(nowDate.getTime(), origin);
  const positionX = useSharedValue(-initialXOffset());
  const positionY = useSharedValue(-offsetOfRow(row));
  const reportedX = useSharedValue(-initialXOffset());
  const reportedY = useSharedValue(-offsetOfRow(row));
  // The horizontal ends move on with nowDate. In a window of 700, content of 1000 gives a minY of
  // -300, while content of 300 would give 400 and is held at 0.
  const gesture = useOmniScroll({
    positionX,
    positionY,
    minX: -firstX - gridWidth(),
    maxX: -firstX,
    minY: Math.min(windowSize.height - contentHeight, 0),
  });

  const report = useFunction((x: number, y: number, dx: number, dy: number) => {
    setDirection(getDirection(dx, dy));
    setWindowStart(startOfHalfHour(timeForOffset(-x, origin)));
    setFocusedId(channelForOffsetY(-y, channels)?.id);
  });
  useAnimatedReaction(
    () => {
      'worklet';
      return {x: positionX.get(), y: positionY.get()};
    },
    ({x, y}) => {
      'worklet';
      // Measured from the last report, not from the last frame, so slow movement adds up.
      const dx = x - reportedX.get();
      const dy = y - reportedY.get();
      if (Math.abs(dx) < pointsPerHour && Math.abs(dy) < epgItemHeight) return;
      // Set before the call is scheduled, or the next frames would report the same distance again.
      reportedX.set(x);
      reportedY.set(y);
      scheduleOnRN(report, x, y, dx, dy);
    },
    [positionX, positionY, report],
  );

  const scrollToRow = (wanted: number) => {
    const index = withinBoundaries(0, channels.length - 1, wanted);
    Log.debug('Epg', `Scrolling to channel ${channels[index]}`);
    // The reported value goes first, so the reaction does not take the jump for a pan.
    for (const value of [reportedY, positionY]) value.set(-offsetOfRow(index));
    setFocusedId(channels[index]?.id);
  };
  // The offset of a row depends on the window's height and the length of the list, so the row is
  // put back in place when the sizes change.
  useLazyEffect(() => scrollToRow(row), [windowSize.width, windowSize.height, contentHeight]);
  useChangeEffect(() => scrollToRow(channelIndex(currentChannel?.id, channels)), [currentChannel?.id]);

  const scrollToDate = useFunction((date: Date) => {
    const start = startOfHalfHour(date.getTime());
    const [earliest, latest] = getEpgBoundaries();
    // Outside the guide nothing moves. A date inside it but past the content is held at the nearer
    // end below.
    if (start < earliest.getTime() || start > latest.getTime()) return;
    // The boundaries are whole days, and reach beyond the content.
    const first = getFirstX(Date.now(), origin);
    const x = withinBoundaries(first, first + gridWidth(), offsetX(start, origin));
    for (const value of [reportedX, positionX]) value.set(-x);
    // Taken from the bounded offset and not from start, so that the state tells what is shown.
    setWindowStart(timeForOffset(x, origin));
  });
  const scrollToNow = useFunction(() => scrollToDate(new Date()));
  const scrollToEvent = useFunction(({channelId, start}: EventObject) => {
    if (!mw.catalog.getChannelById(channelId)) return;
    scrollToDate(start);
    scrollToRow(channelIndex(channelId, channels));
  });
  // Counts from the last reported row or half hour. Rows stop at the ends of the list, while a
  // time outside the guide is ignored.
  const scrollByPage = useFunction((along: ScrollDirection, pages: number) => {
    const {duration, rows} = scrollingPageSize;
    if (along === ScrollDirection.Vertical) scrollToRow(row + pages * rows);
    else scrollToDate(new Date(windowStart + pages * duration));
  });
  // The first object is kept, so each method must come from useFunction to see later channels and
  // sizes.
  const [handle] = useState({scrollToDate, scrollToNow, scrollToEvent, scrollByPage});

  return {
    gesture,
    positionX,
    positionY,
    lastX: firstX + gridWidth(),
    windowStart,
    row,
    scrollY: offsetOfRow(row),
    direction,
    handle,
  };
}
