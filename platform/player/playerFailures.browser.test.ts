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

// Before the tests whose slow answers make the library keep to the smallest rendition.
it('live television goes on after the playlist of a better rendition was refused', async () => {
  await bench.control('answers', {path: '/streams/live/*/720.m3u8', times: 3, status: 503});
  await bench.start('/streams/live/station-0002/index.m3u8', {contentType: ContentType.LIVE});
  await vi.waitUntil(() => document.querySelector('video')?.videoHeight === 720, 30_000);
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
});

/** The library gives a request two tries; a third one means that it has reported the failure. */
const untilGivenUp = (path: string) =>
  vi.waitUntil(
    async () => {
      const requests: {address: string}[] = await (
        await bench.control(`requests?path=${path}`, undefined, 'GET')
      ).json();
      const addresses = requests.map(({address}) => address).filter(address => address.endsWith('.m4s'));
      return addresses.some(address => addresses.filter(other => other === address).length > 2);
    },
    {timeout: 25_000, interval: 200},
  );

it('a film keeps silent about a network that came back before the picture stopped', async () => {
  const bufferedUntil = async () => (await bench.player.getBufferedRanges('main')).at(-1)?.end ?? 0;
  await bench.control('requests', undefined, 'DELETE');
  await bench.start(film, vod);
  await vi.waitUntil(async () => (await bufferedUntil()) > 29, 40_000);
  await bench.control('answers', {path: '/streams/media/*', times: 1000, status: 503});
  await untilGivenUp('/streams/media/');
  const reached = await bufferedUntil();
  await bench.control('answers', undefined, 'DELETE');
  await vi.waitUntil(async () => (await bufferedUntil()) > reached, 20_000);
  await bench.until('positionChanged');

  await bench.control('answers', {path: '/streams/media/*', times: 1000, delay: 800});
  // To a place that the browser's cache does not hold.
  const seek = bench.change({position: 3500});
  await bench.until('buffering');
  await seek;
  expect(bench.types).not.toContain('error');
});

it('live television tells once that the network is gone, and goes on by itself', async () => {
  await bench.start('/streams/live/station-0002/index.m3u8', {contentType: ContentType.LIVE});
  await bench.untilPlaying();
  await bench.control('answers', {path: '/streams/*', times: 1000, status: 503});
  const lostAt = Date.now() / 1000;
  await bench.until('buffering', 20_000);
  // Long enough for the library to have tried everything.
  await new Promise(resolve => setTimeout(resolve, 5000));
  await bench.control('answers', undefined, 'DELETE');
  // Nothing that was fetched before the loss reaches this far.
  await vi.waitUntil(() => bench.position > lostAt + 8, 35_000);
  expect(bench.types.findLast(type => type === 'ready' || type === 'buffering')).toBe('ready');
  expect(bench.types.filter(type => type === 'error')).toHaveLength(1);
});
