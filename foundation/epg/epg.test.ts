/*
 * Checks how the programme guide is cut into blocks of time and rows, with big-screen sizes and
 * with the smaller-screen ones. The guide module fixes its block size while it is evaluated, so
 * `load` has to run before a case uses `epg`. The cases start from a base block, move by offsets
 * and compare the resulting blocks or the merged request.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import type * as Epg from '.';
import {fake} from '@/testing/fake';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';

const hour = 3_600_000;
const origin = new Date(2026, 4, 20, 12);
const after = (hours: number) => new Date(origin.getTime() + hours * hour);
const channels = Array.from({length: 12}, (_, row) => fake<ChannelObject>({id: `channel ${row}`}));
const ids = (params: Epg.EPGParams | undefined) => params?.channels.map(({id}) => Number(id.slice(8)));
const rows = ({startRow, endRow}: Epg.EPGChunk) => [startRow, endRow];

let epg: typeof Epg;
const load = async (isBigScreen: boolean) => {
  // Without the reset the import would return the module already evaluated, with the block size of
  // the former device; `doMock` is not hoisted and applies to the import after it.
  vi.resetModules();
  vi.doMock('@/foundation/platform', () => ({isBigScreen}));
  epg = await import('.');
};

describe('on big screens', () => {
  beforeEach(() => load(true));

  // In the last row -0.5 hours is -0.125 widths, which must round down to -1, hence a start four
  // hours before the origin.
  it.each([
    [after(0), 0, after(0), [0, 4]],
    [after(3.99), 4, after(0), [0, 4]],
    [after(4), 5, after(4), [5, 9]],
    [after(-0.5), 11, after(-4), [10, 14]],
  ])('the block of %s and row %d starts at %s with rows %j', (time, row, start, expected) => {
    const chunk = epg.getEPGChunkParameters(time, row, origin);
    expect(chunk.startDate).toEqual(start);
    expect(chunk.endDate.getTime() - chunk.startDate.getTime()).toBe(4 * hour);
    expect(rows(chunk)).toEqual(expected);
  });

  it('wraps from the last channel to the top, never from the top to the end', () => {
    const last = epg.getEPGChunkParameters(origin, 10, origin);
    expect(epg.mapEPGOffsetsToEPGChunks([[0, 1]], channels, last).map(rows)).toEqual([[0, 4]]);
    const first = epg.getEPGChunkParameters(origin, 0, origin);
    expect(epg.mapEPGOffsetsToEPGChunks([[0, -1]], channels, first)).toEqual([]);
    expect(epg.mapEPGOffsetsToEPGParams([[0, -1]], channels, first)).toBeUndefined();
    // Covers rows -10 to -6. Unclamped, `slice(-10, -5)` would count from the end of the list and
    // return channels 2 to 6.
    const farAbove = epg.getEPGChunkFromEPGOffset([0, -2], first);
    expect(epg.getEPGParamsFromEPGChunk(farAbove, channels).channels).toEqual([]);
  });

  it('warms the blocks around the last channel with one request that names each channel once', () => {
    const base = epg.getEPGChunkParameters(origin, 6, origin);
    const params = epg.mapEPGOffsetsToEPGParams(epg.getEPGOffsetsForInitialPreload(), channels, base);
    expect(params).toMatchObject({startTime: after(-4), endTime: after(8), includeIsRecorded: true});
    // The base and its neighbours in time give 5 to 9, the block above 0 to 4, and the one below,
    // rows 10 to 14, only the two channels left.
    expect(ids(params)).toEqual([5, 6, 7, 8, 9, 0, 1, 2, 3, 4, 10, 11]);
  });

  it('tells blocks apart by place, not by what was loaded', () => {
    const chunk = epg.getEPGChunkParameters(origin, 0, origin);
    expect(epg.isSameEPGChunk(chunk, {...chunk, events: []})).toBe(true);
    expect(epg.isSameEPGChunk(chunk, epg.getEPGChunkFromEPGOffset([1, 0], chunk))).toBe(false);
    expect(epg.epgChunkToString({...chunk, events: []})).toBe(
      'EPGChunk[events: 0, rows: 0-4, dates: 2026-05-20 12:00:00 - 2026-05-20 16:00:00]',
    );
  });
});

it('on other devices the last block may reach past the list and nothing wraps', async () => {
  await load(false);
  const base = epg.getEPGChunkParameters(after(3.5), 11, origin);
  expect(base.startDate).toEqual(after(3.5));
  expect(rows(base)).toEqual([10, 19]);
  expect(ids(epg.getEPGParamsFromEPGChunk(base, channels))).toEqual([10, 11]);
  // The next block would begin at row 20, past the twelve channels, and is dropped.
  expect(epg.mapEPGOffsetsToEPGChunks([[0, 1]], channels, base)).toEqual([]);
});
