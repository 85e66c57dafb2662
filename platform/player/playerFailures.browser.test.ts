import {afterEach, beforeAll, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {ContentType} from '@/foundation/domain';
import {addTestView, PlayerTestBench} from './testing/playerTestBench';

const bench = new PlayerTestBench('player-failures');
const film = '/streams/title/movie-001/manifest.mpd';
const vod = {contentType: ContentType.VOD};

beforeAll(() => void addTestView());
afterEach(async () => {
  await bench.control('answers', undefined, 'DELETE');
  await bench.stop();
  bench.events.length = 0;
});

it.each<[string, object, ErrorType]>([
  ['is not there', {status: 404}, ErrorType.PlaybackSourceMissing],
  ['is refused', {status: 403}, ErrorType.PlaybackSourceError],
  ['is no manifest', {status: 200, body: 'nothing'}, ErrorType.PlaybackSourceCorrupted],
])('a start fails with its own error when the stream %s', async (_, answer, errorCode) => {
  await bench.control('answers', {path: film, times: 9, ...answer});
  await expect(bench.start(film, vod)).rejects.toMatchObject({userInfo: {errorCode}});
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(bench.events).toEqual([]);
});

it('a start waits for its view a moment, and fails without one', async () => {
  const started = bench.start(film, vod, 7);
  setTimeout(() => addTestView(7), 300);
  await expect(started).resolves.toMatchObject({streamId: expect.any(Number)});
  await expect(bench.start(film, vod, 8)).rejects.toMatchObject({
    userInfo: {errorCode: ErrorType.NativePlayerPlayerNotFound},
  });
});

it('a film tells once that the network is gone, and goes on by itself', async () => {
  await bench.start(film, vod);
  await bench.until('ready');
  await bench.control('answers', {path: '/streams/media/*', times: 1000, status: 503});
  const seek = bench.change({position: 2000});
  await bench.until('error', 20_000);
  expect(bench.last('error').error).toBe(ErrorType.PlaybackSourceError);
  await seek;
  await bench.control('answers', undefined, 'DELETE');
  window.dispatchEvent(new Event('online'));
  await bench.until('ready');
  expect(bench.types.filter(type => type === 'error')).toHaveLength(1);
  expect(bench.types.slice(bench.types.indexOf('error'))).toContain('buffered');
}, 40_000);

it('live television rides out a network loss', async () => {
  await bench.start('/streams/live/station-0002/index.m3u8', {contentType: ContentType.LIVE});
  await bench.until('ready');
  await bench.control('answers', {path: '/streams/*', times: 1000, status: 503});
  await bench.until('buffering', 20_000);
  // Long enough for the library to have tried everything.
  await new Promise(resolve => setTimeout(resolve, 5000));
  await bench.control('answers', undefined, 'DELETE');
  await bench.until('ready', 10_000);
  expect(bench.types.filter(type => type === 'error').length).toBeLessThan(2);
}, 40_000);

it('live television goes on behind a fragment that is missing', async () => {
  await bench.start('/streams/live/station-0003/index.m3u8', {contentType: ContentType.LIVE});
  await bench.until('positionChanged');
  const playlist = await (await fetch(`${bench.operator}/streams/live/station-0003/360.m3u8`)).text();
  const newest = Number(/(\d+)\.m4s\s*$/.exec(playlist)?.[1]);
  await bench.control('answers', {path: `/streams/media/*/${newest + 2}.m4s`, times: 1000, status: 404});
  const behindHole = Date.now() / 1000 + 8;
  await vi.waitUntil(() => (bench.last('positionChanged').position ?? 0) > behindHole, 30_000);
  expect(bench.types.filter(type => type === 'buffering').length).toBeGreaterThan(1);
  expect(bench.types).not.toContain('error');
}, 40_000);
