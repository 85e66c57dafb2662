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

const position = () => bench.last('positionChanged').position ?? 0;
const untilPlaying = () => vi.waitUntil(() => bench.types.includes('positionChanged'), 20_000);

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
  await untilPlaying();
  await bench.control('answers', {path: '/streams/*', times: 1000, status: 503});
  const lostAt = Date.now() / 1000;
  await bench.until('buffering', 20_000);
  // Long enough for the library to have tried everything.
  await new Promise(resolve => setTimeout(resolve, 5000));
  await bench.control('answers', undefined, 'DELETE');
  // Nothing that was fetched before the loss reaches this far.
  await vi.waitUntil(() => position() > lostAt + 8, 35_000);
  expect(bench.types.findLast(type => type === 'ready' || type === 'buffering')).toBe('ready');
  expect(bench.types.filter(type => type === 'error')).toHaveLength(1);
});

/** An MP4 in form that no decoder can read. */
const garbage = '\0\0\0\x10moofgarbage!';

/** The film's fragment at that time comes like this, so many times for picture or sound. */
const breakFragment = (time: number, answer: object, times = 1) =>
  bench.control('answers', {path: `/streams/media/*/${time / 2}.m4s`, status: 200, times, ...answer});

const countStarts = async () => {
  const answer = await bench.control(`requests?path=${film}`, undefined, 'GET');
  return (await answer.json()).length;
};

const video = () => document.querySelector('video') ?? expect.fail('No picture');

// Each at another place: the browser's cache keeps what was whole.
it.each([
  ['was cut off', 600, {body: garbage.slice(0, 12)}, 1],
  ['is a page of a portal', 700, {body: '<!DOCTYPE html><title>Sign in</title>'}, 1],
  ['cannot be read', 800, {body: garbage}, 2],
])('a film goes on in its place after a fragment that %s', async (_, start, answer, starts) => {
  await bench.control('requests', undefined, 'DELETE');
  await breakFragment(start + 6, answer);
  await bench.start(film, {...vod, position: start});
  await vi.waitUntil(() => bench.types.includes('positionChanged') && position() > start + 9, 30_000);
  const positions = bench.events.flatMap(({positionChanged}) => positionChanged?.position ?? []);
  expect(positions).toEqual(positions.toSorted((a, b) => a - b));
  expect(positions[0]).toBeGreaterThanOrEqual(start);
  expect(bench.types).not.toContain('error');
  expect(bench.types.filter(type => type === 'visualSeekSupported')).toHaveLength(1);
  await expect(countStarts()).resolves.toBe(starts);
});

it('finds a film that is opened again after a broken fragment as the viewer wants it by then', async () => {
  await bench.start(film, vod);
  await untilPlaying();
  await bench.player.setPlaybackBoundaries('main', 0, 1500);
  await breakFragment(1800, {body: garbage});
  await bench.control('answers', {path: film, delay: 1000});
  const isEmptied = new Promise(resolve => video().addEventListener('emptied', resolve, {once: true}));
  await bench.player.setPlaybackBoundaries('main', 0, 3000);
  void bench.change({position: 1800});
  await isEmptied;
  await Promise.all([
    bench.change({playRate: 0}),
    bench.change({position: 2400}),
    bench.player.setCurrentAudioTrack('main', 'de', 'main', 'mp4a.40.2'),
    bench.player.setCurrentSubtitleTrack('main', 'de', 'subtitles'),
  ]);
  await vi.waitUntil(() => bench.types.lastIndexOf('ready') > bench.types.lastIndexOf('buffering'));
  await bench.until('positionChanged');
  expect([video().paused, Math.round(position())]).toEqual([true, 2400]);
  const {audioLanguageList} = bench.last('audioLanguagesChanged');
  const {subtitleLanguageList} = bench.last('subtitlesChanged');
  expect([audioLanguageList.currentTrack, subtitleLanguageList.currentTrack]).toEqual([1, 2]);
  await bench.change({position: 4000});
  expect(Math.round(video().currentTime)).toBe(3000);
  expect(bench.types).not.toContain('error');
});

it('a stop, or another film, ends a film that is being opened again', async () => {
  for (const next of [undefined, '/streams/title/movie-002/manifest.mpd']) {
    await breakFragment(0, {body: garbage});
    await bench.start(film, vod);
    await bench.control('answers', {path: film, delay: 500});
    await new Promise(resolve => video().addEventListener('emptied', resolve, {once: true}));
    bench.events.length = 0;
    const {streamId} = await (next ? bench.start(next, vod) : bench.stop());
    await new Promise(resolve => setTimeout(resolve, 1500));
    const others = bench.events.filter(event => event.streamId !== streamId);
    expect([others, video().paused]).toEqual([[], !next]);
    await bench.control('answers', undefined, 'DELETE');
  }
});

it('a film says so when it cannot get past a broken fragment, and goes on behind it', async () => {
  await breakFragment(906, {body: garbage}, 1000);
  await bench.control('requests', undefined, 'DELETE');
  await bench.start(film, {...vod, position: 900});
  await bench.until('error', 30_000);
  expect(bench.last('error').error).toBe(ErrorType.PlaybackDecodingError);
  await new Promise(resolve => setTimeout(resolve, 1500));
  expect(bench.types.filter(type => type === 'error')).toHaveLength(1);
  await expect(countStarts()).resolves.toBe(6);
  await bench.change({skip: 30});
  await vi.waitUntil(() => position() > 930);
});

it('a film takes from another rendition what the best one lacks', async () => {
  await bench.start(film, vod);
  await vi.waitUntil(() => video().videoHeight === 720, 30_000);
  await bench.control('answers', {path: '/streams/media/film-720/1003.m4s', times: 1000, status: 404});
  await bench.change({position: 2000});
  await vi.waitUntil(() => position() > 2009, 20_000);
  expect(bench.types).not.toContain('error');
});

it.each([
  ['leaves out a fragment that is in no rendition', 1006],
  ['ends early where its last fragment is missing', 5098],
])('a film %s', async (_, missing) => {
  await breakFragment(missing, {status: 404}, 1000);
  await bench.start(film, {...vod, position: missing - 4});
  const isPast = () => bench.types.includes('endOfContent') || position() > missing + 3;
  await vi.waitUntil(() => bench.types.includes('positionChanged') && isPast(), 40_000);
  expect(bench.types).not.toContain('error');
});

it('tells that a film is no longer there, and does not look through all of it', async () => {
  await bench.start(film, vod);
  await untilPlaying();
  await bench.control('answers', {path: '/streams/media/*', times: 1000, status: 410});
  // Where no other test has filled the browser's cache.
  await bench.change({position: 4400});
  await bench.until('error', 40_000);
  expect(position()).toBeLessThan(4405);
});

it.each<[string, number, object]>([
  ['are missing', 4500, {status: 404}],
  ['are pages of a portal', 4600, {status: 200, body: '<!DOCTYPE html><title>Sign in</title>'}],
])(
  'a film that begins while all fragments %s says so soon, and goes on when they come',
  async (_, start, answer) => {
    await bench.control('answers', {path: '/streams/media/*.m4s', times: 100_000, ...answer});
    await bench.start(film, {...vod, position: start});
    await bench.until('error', 30_000);
    await bench.control('answers', undefined, 'DELETE');
    await vi.waitUntil(() => bench.types.includes('positionChanged') && position() > start, 30_000);
    expect(position()).toBeLessThan(start + 10);
  },
);

it.each([
  [ContentType.LIVE, 0],
  [ContentType.NPLTV, 100],
])('%s goes on where it was after a broken fragment (%i seconds ago)', async (contentType, lag) => {
  await bench.start('/streams/live/station-0003/index.m3u8', {contentType: ContentType.LIVE});
  await untilPlaying();
  if (lag) await bench.change({contentType, position: position() - lag});
  await bench.until('positionChanged');
  const before = position();
  const began = Date.now();
  const next = Math.floor((began - lag * 1000 - Date.UTC(2020, 0, 1)) / 2000) + (lag ? 17 : 3);
  for (const number of [next, next + 1])
    await bench.control('answers', {path: `/streams/media/*/${number}.m4s`, status: 200, body: garbage});
  const isEmptied = new Promise(resolve => video().addEventListener('emptied', resolve, {once: true}));
  await isEmptied;
  await bench.until('positionChanged');
  await bench.until('positionChanged');
  const expected = before + (Date.now() - began) / 1000;
  expect(Math.abs(position() - expected)).toBeLessThan(lag ? 3 : 8);
  expect(bench.types).not.toContain('error');
});

it.each([
  ['index.m3u8', 0],
  ['manifest.mpd', 0],
  ['manifest.mpd', 6],
])(
  'live television goes on behind a fragment that is missing (%s, %i seconds late)',
  async (manifest, lag) => {
    const channel = '/streams/live/station-0003';
    await bench.start(`${channel}/${manifest}`, {contentType: ContentType.LIVE});
    await untilPlaying();
    if (lag) await bench.change({position: position() - lag});
    const now = Date.now();
    const missing = Math.floor((now - Date.UTC(2020, 0, 1)) / 2000) + 1;
    await bench.control('answers', {path: `/streams/media/*/${missing}.m4s`, times: 1000, status: 404});
    await vi.waitUntil(() => position() > now / 1000 + 12, 40_000);
    expect(bench.types.filter(type => type === 'buffering').length).toBeGreaterThan(1);
    expect(bench.types).not.toContain('error');
  },
);
