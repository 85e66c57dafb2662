import {beforeEach, expect, it, vi} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async';
import {getEPGChunkParameters} from '@/foundation/epg';
import {Direction} from '@/foundation/ui/constants';
import type {EPGRequestParams} from '@/mw/catalog/EPGCache';
import {installMw} from '@/testing/installMw';
import {createChannels, createEvent, hour} from '../testing/guide';
import {calculateNeededChunksOffsets} from './calculateNeededChunksOffsets';
import {ChunkLoader} from './ChunkLoader';
import {scrollOffsetY} from './gridGeometry';
import {groupByChannel, isLoaded} from './guideCells';

const origin = new Date(2026, 4, 20, 12).getTime();
const windowSize = {width: 1600, height: 1200};
const channels = createChannels(200);
const at = (row: number, direction = Direction.Right) => ({
  channels,
  direction,
  windowStart: origin,
  row,
  scrollY: scrollOffsetY(row, 200, windowSize.height),
  windowSize,
});

const answer = async (request: EPGRequestParams) =>
  new Map(request.channels.map(({id}) => [id, [createEvent(origin - 99 * hour, origin + 99 * hour, id)]]));
const getEPG = vi.fn(answer);
beforeEach(() => {
  getEPG.mockReset();
  installMw({catalog: {getEPG}});
});

it.each([
  [Direction.Right, '0,0 1,0 0,-1 0,1 2,0 1,-1 1,1 -1,0 -1,-1 -1,1'],
  [Direction.Left, '0,0 -1,0 0,-1 0,1 -2,0 -1,-1 -1,1 1,0 1,-1 1,1'],
  [Direction.Down, '0,0 0,1 -1,0 1,0 0,2 -1,1 1,1 0,-1 -1,-1 1,-1'],
])('wants the chunks ahead first in direction %d', (direction, expected) => {
  const chunk = getEPGChunkParameters(new Date(origin), 0, new Date(origin));
  expect(calculateNeededChunksOffsets(direction, chunk, origin, 0, windowSize).join(' ')).toBe(expected);
});

it('shows the first chunks all at once, each event once, and asks for nothing within a chunk', async () => {
  const loader = new ChunkLoader(origin);
  const counts: number[] = [];
  loader.on('change', () => counts.push(loader.state.chunks.length));
  await loader.fetchChunks(at(50));
  await loader.fetchChunks(at(50));
  expect([counts, loader.state.fetching]).toEqual([[0, getEPG.mock.calls.length], false]);
  expect(groupByChannel(loader.state.chunks).get('channel50')).toHaveLength(1);
});

it('keeps sixteen chunks, among them always those in sight of a tall window', async () => {
  const loader = new ChunkLoader(origin);
  for (let row = 0; row < 200; row++) {
    await loader.fetchChunks(at(row, row % 2 ? Direction.Down : Direction.Right));
    expect(
      isLoaded(loader.state.chunks, row, origin) &&
        isLoaded(loader.state.chunks, Math.min(row + 9, 199), origin + 2 * hour),
    ).toBe(true);
  }
  expect(loader.state.chunks).toHaveLength(16);
});

it('drops what arrives for a place that has been left', async () => {
  const loader = new ChunkLoader(origin);
  const gate = createVoidPromise();
  getEPG.mockImplementation(request => gate.promise.then(() => answer(request)));
  const loads = [loader.fetchChunks(at(50)), loader.fetchChunks(at(150))];
  gate.resolve();
  await Promise.all(loads);
  expect([50, 150].map(row => isLoaded(loader.state.chunks, row, origin))).toEqual([false, true]);
});

it('asks again soon for what has failed, until it is there or the guide is left', async () => {
  vi.useFakeTimers();
  const loader = new ChunkLoader(origin);
  await loader.fetchChunks(at(50));
  getEPG.mockRejectedValue(new TypeError('offline'));
  await loader.fetchChunks(at(150));
  await vi.advanceTimersByTimeAsync(3000);
  expect(isLoaded(loader.state.chunks, 150, origin)).toBe(false);
  getEPG.mockImplementation(answer);
  await vi.advanceTimersByTimeAsync(6000);
  expect([isLoaded(loader.state.chunks, 150, origin), vi.getTimerCount()]).toEqual([true, 0]);

  getEPG.mockRejectedValue(new TypeError('offline'));
  await loader.fetchChunks(at(0));
  loader.rest();
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

it('asks again after the next move where the guide had nothing', async () => {
  const loader = new ChunkLoader(origin);
  getEPG.mockResolvedValue(new Map());
  await loader.fetchChunks(at(50));
  expect(loader.state.fetching).toBe(false);
  getEPG.mockImplementation(answer);
  await loader.fetchChunks(at(50, Direction.Down));
  expect(groupByChannel(loader.state.chunks).has('channel50')).toBe(true);
});

it('shows what the guide says now, and what it said before until that has come', async () => {
  const loader = new ChunkLoader(origin);
  await loader.fetchChunks(at(50));
  const getIds = () =>
    groupByChannel(loader.state.chunks)
      .get('channel50')
      ?.map(({id}) => id);
  const gate = createVoidPromise();
  const moved = createEvent(origin, origin + hour, 'channel50');
  const renewed = createChannels(200);
  getEPG.mockImplementation(async request => {
    await gate.promise;
    expect(renewed).toContain(request.channels[0]);
    return new Map([['channel50', [moved]]]);
  });
  const [before] = getIds() ?? [];
  loader.renew(renewed);
  expect(getIds()).toEqual([before]);
  gate.resolve();
  await vi.waitFor(() => expect(getIds()).toEqual([moved.id]));
});

it('asks again for what has failed while the viewer was moving on, though the rest came later', async () => {
  vi.useFakeTimers();
  const loader = new ChunkLoader(origin);
  const wait = (time: number) => new Promise(resolve => void setTimeout(resolve, time));
  await loader.fetchChunks(at(0));
  let asked = 0;
  getEPG.mockImplementation(async request => {
    const isFirst = asked++ === 0;
    await wait(isFirst ? 100 : 300);
    if (isFirst) throw new TypeError('refused');
    return answer(request);
  });
  void loader.fetchChunks(at(100));
  await vi.advanceTimersByTimeAsync(50);
  void loader.fetchChunks(at(101, Direction.Down));
  await vi.advanceTimersByTimeAsync(10_000);
  expect([isLoaded(loader.state.chunks, 101, origin), vi.getTimerCount()]).toEqual([true, 0]);
  vi.useRealTimers();
});

it('does not take for the guide of now what was asked for before it changed', async () => {
  const loader = new ChunkLoader(origin);
  const [early, late] = [createVoidPromise(), createVoidPromise()];
  const event = (name: string) => Object.assign(createEvent(origin, origin + hour, 'channel50'), {id: name});
  const answerAs = (name: string, gate: Promise<void>) =>
    getEPG.mockImplementation(() => gate.then(() => new Map([['channel50', [event(name)]]])));
  answerAs('old', early.promise);
  void loader.fetchChunks(at(50));
  answerAs('new', late.promise);
  loader.renew(channels);
  late.resolve();
  await vi.waitFor(() => expect(loader.state.chunks).not.toEqual([]));
  early.resolve();
  await early.promise;
  await vi.waitFor(() => expect(loader.state.fetching).toBe(false));
  expect(
    groupByChannel(loader.state.chunks)
      .get('channel50')
      ?.map(({id}) => id),
  ).toEqual(['new']);
});
