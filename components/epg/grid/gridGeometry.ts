import {DateUtils} from '@/foundation/core/dates';
import {epgItemHeight} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Size} from '@/foundation/ui/screen';
import {withinBoundaries} from '@/foundation/utils';
import {focusedRowOffset, initialXOffset, pointsPerHour, pointsPerMillisecond} from '../shared/epgConstants';

// Times are milliseconds since the epoch, and distances are elapsed time: the clocks may change as they like.

export const halfHour = 30 * DateUtils.msInMin;
export const startOfHalfHour = (time: number): number => DateUtils.startOfHalfHour(new Date(time)).getTime();

const tileContainerMargin = dimensions.margins.small;
export const tileHeight = epgItemHeight - tileContainerMargin;
/** From the top of a row to its tiles. */
export const channelIconContainerMargin = dimensions.margins.xsmall;
const longestTile = DateUtils.hoursInDay * pointsPerHour;

export const toDuration = (points: number): number => Math.round(points / pointsPerMillisecond);

export const offsetX = (time: number, origin: number): number =>
  initialXOffset() + ((time - origin) * pointsPerHour) / DateUtils.msInHour;

export const timeForOffset = (x: number, origin: number): number => origin + toDuration(x - initialXOffset());

/** 0 for a channel that is not in the list. */
export const channelIndex = (id: string | undefined, channels: readonly {id: string}[]): number =>
  Math.max(
    0,
    channels.findIndex(channel => channel.id === id),
  );

/** How far the rows are scrolled with that one focused. */
export const scrollOffsetY = (row: number, rowCount: number, windowHeight: number): number =>
  Math.max(0, Math.min(row * epgItemHeight - focusedRowOffset, rowCount * epgItemHeight - windowHeight));

/** The channel of the focused row in a window that is scrolled so far. */
export const channelForOffsetY = <Channel>(y: number, channels: readonly Channel[]): Channel | undefined =>
  channels[withinBoundaries(0, channels.length - 1, Math.floor((y + focusedRowOffset) / epgItemHeight))];

export const getPageSize = ({width, height}: Size) => ({
  duration: Math.floor(width / pointsPerHour) * DateUtils.msInHour,
  rows: Math.floor(height / epgItemHeight),
});

export function computeTileHorizontalLayout(start: number, end: number, origin: number) {
  const left = offsetX(start, origin);
  return {left, width: Math.max(0, Math.min(offsetX(end, origin) - left, longestTile) - tileContainerMargin)};
}

/** The rows in a window that is scrolled so far, with so many more on either side. */
export function getRowsAround(
  scrollY: number,
  windowHeight: number,
  extra: number,
  rowCount: number,
): number[] {
  const first = Math.max(0, Math.floor(scrollY / epgItemHeight) - extra);
  const end = Math.min(rowCount, Math.ceil((scrollY + windowHeight) / epgItemHeight) + extra);
  return Array.from({length: Math.max(0, end - first)}, (_, index) => first + index);
}
