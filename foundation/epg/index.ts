import {DateUtils} from '@/foundation/core/dates';
import {isBigScreen} from '@/foundation/platform';
import {alignedModulo, unique} from '@/foundation/utils';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';

/** A block of the programme guide: a fixed span of time across a fixed number of channel rows. */
export interface EPGChunk {
  id: string;
  startDate: Date;
  endDate: Date;
  startRow: number;
  /** Inclusive; may lie beyond the last channel. */
  endRow: number;
  /** Present once the block has been loaded. */
  events?: EventObject[];
}

/** What one request for guide data asks for. */
export interface EPGParams {
  channels: ChannelObject[];
  startTime: Date;
  endTime: Date;
  includeIsRecorded: boolean;
}

/** Whole blocks in time (negative is earlier) and in rows (negative is upwards). */
export type EPGOffset = readonly [time: number, rows: number];

const chunkWidth = (isBigScreen ? 4 : 3.5) * DateUtils.msInHour;
const chunkHeight = isBigScreen ? 5 : 10;

function createChunk(startTime: number, startRow: number): EPGChunk {
  const startDate = new Date(startTime);
  const endDate = new Date(startTime + chunkWidth);
  const endRow = startRow + chunkHeight - 1;
  return {
    id: `EPGChunk_${startDate}_${endDate}_${startRow}_${endRow}`,
    startDate,
    endDate,
    startRow,
    endRow,
  };
}

/** The block that holds the time and the row; blocks are aligned to the origin. */
export function getEPGChunkParameters(time: Date, row: number, origin: Date): EPGChunk {
  const widths = Math.floor((time.getTime() - origin.getTime()) / chunkWidth);
  return createChunk(origin.getTime() + widths * chunkWidth, Math.floor(row / chunkHeight) * chunkHeight);
}

/** With a row count, a block that would begin past the last row wraps to the top; nothing wraps upwards. */
export function getEPGChunkFromEPGOffset(
  [time, rows]: EPGOffset,
  base: EPGChunk,
  rowCount?: number,
): EPGChunk {
  const startRow = alignedModulo(base.startRow + rows * chunkHeight, rowCount, chunkHeight);
  return createChunk(base.startDate.getTime() + time * chunkWidth, startRow);
}

/** The blocks at the offsets, without those that hold no channel. */
export function mapEPGOffsetsToEPGChunks(
  offsets: readonly EPGOffset[],
  channels: readonly ChannelObject[],
  base: EPGChunk,
): EPGChunk[] {
  const rowCount = isBigScreen ? channels.length : undefined;
  return offsets
    .map(offset => getEPGChunkFromEPGOffset(offset, base, rowCount))
    .filter(({startRow, endRow}) => endRow >= 0 && startRow < channels.length);
}

export function getEPGParamsFromEPGChunk(chunk: EPGChunk, channels: readonly ChannelObject[]): EPGParams {
  return {
    channels: channels.slice(Math.max(chunk.startRow, 0), Math.max(chunk.endRow + 1, 0)),
    startTime: chunk.startDate,
    endTime: chunk.endDate,
    includeIsRecorded: true,
  };
}

/** One request that covers all blocks; nothing when there are none. */
export function mapEPGChunksToEPGParams(
  chunks: readonly EPGChunk[],
  channels: readonly ChannelObject[],
): EPGParams | undefined {
  if (!chunks.length) return undefined;
  const params = chunks.map(chunk => getEPGParamsFromEPGChunk(chunk, channels));
  return {
    channels: unique(
      params.flatMap(each => each.channels),
      'id',
    ),
    startTime: new Date(Math.min(...params.map(({startTime}) => startTime.getTime()))),
    endTime: new Date(Math.max(...params.map(({endTime}) => endTime.getTime()))),
    includeIsRecorded: true,
  };
}

export const mapEPGOffsetsToEPGParams = (
  offsets: readonly EPGOffset[],
  channels: readonly ChannelObject[],
  base: EPGChunk,
): EPGParams | undefined =>
  mapEPGChunksToEPGParams(mapEPGOffsetsToEPGChunks(offsets, channels, base), channels);

/** The base block and its neighbours in time and in rows. */
export const getEPGOffsetsForInitialPreload = (): EPGOffset[] => [
  [0, 0],
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
];

/** Compares the places of two blocks, not what has been loaded into them. */
export const isSameEPGChunk = (a: EPGChunk, b: EPGChunk): boolean =>
  DateUtils.areEqual(a.startDate, b.startDate) &&
  DateUtils.areEqual(a.endDate, b.endDate) &&
  a.startRow === b.startRow &&
  a.endRow === b.endRow;

export function epgChunkToString({events, startRow, endRow, startDate, endDate}: EPGChunk): string {
  const loaded = events ? `events: ${events.length}, ` : '';
  const dates = [startDate, endDate].map(DateUtils.formatSimpleDate).join(' - ');
  return `EPGChunk[${loaded}rows: ${startRow}-${endRow}, dates: ${dates}]`;
}
