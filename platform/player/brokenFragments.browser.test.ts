import {afterEach, beforeAll, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {ContentType} from '@/foundation/domain';
import {addTestView, PlayerTestBench} from './testing/playerTestBench';

const bench = new PlayerTestBench('broken-fragments');
const film = '/streams/title/movie-001/manifest.mpd';
const vod = {contentType: ContentType.VOD};

beforeAll(() => void addTestView());
afterEach(async () => {
  await bench.control('answers', undefined, 'DELETE');
  await bench.stop();
  bench.events.length = 0;
});

/** An MP4 in form that no decoder can read. */
const garbage = '\0\0\0\x10moofgarbage!';

/** The film's fragment at that time comes like this, so many times for picture or sound. */
const breakFragment = (time: number, answer: object, times = 1, track = '*') =>
  bench.control('answers', {path: `/streams/media/${track}/${time / 2}.m4s`, status: 200, times, ...answer});

const countStarts = async () => {
  const answer = await bench.control(`requests?path=${film}`, undefined, 'GET');
  return (await answer.json()).length;
};

const video = () => document.querySelector('video') ?? expect.fail('No picture');

// The first of all: the browser's cache keeps what was whole.
it('a film begins as soon as its server is well again', async () => {
  await bench.control('answers', {path: '/streams/media/*/init.mp4', status: 503, times: 4});
  await bench.start(film, vod);
  await bench.until('positionChanged', 15_000);
});

// Each at another place, for the same reason.
it.each([
  ['was cut off', 600, {body: garbage.slice(0, 12)}, 1],
  ['is a page of a portal', 700, {body: '<!DOCTYPE html><title>Sign in</title>'}, 1],
  ['cannot be read', 800, {body: garbage}, 2],
])('a film goes on in its place after a fragment that %s', async (_, start, answer, starts) => {
  await bench.control('requests', undefined, 'DELETE');
  await breakFragment(start + 6, answer);
  await bench.start(film, {...vod, position: start});
  await vi.waitUntil(() => bench.types.includes('positionChanged') && bench.position > start + 9, 30_000);
  const positions = bench.events.flatMap(({positionChanged}) => positionChanged?.position ?? []);
  expect(positions).toEqual(positions.toSorted((a, b) => a - b));
  expect(positions[0]).toBeGreaterThanOrEqual(start);
  expect(bench.types).not.toContain('error');
  expect(bench.types.filter(type => type === 'visualSeekSupported')).toHaveLength(1);
  await expect(countStarts()).resolves.toBe(starts);
});

it('finds a film that is opened again after a broken fragment as the viewer wants it by then', async () => {
  await bench.start(film, vod);
  await bench.untilPlaying();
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
  expect([video().paused, Math.round(bench.position)]).toEqual([true, 2400]);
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
  await vi.waitUntil(() => bench.position > 930);
});

it('a film takes from another rendition what the best one lacks', async () => {
  await bench.start(film, vod);
  await vi.waitUntil(() => video().videoHeight === 720, 30_000);
  await bench.control('answers', {path: '/streams/media/film-720/1003.m4s', times: 1000, status: 404});
  await bench.change({position: 2000});
  await vi.waitUntil(() => bench.position > 2009, 20_000);
  expect(bench.types).not.toContain('error');
});

it.each([
  ['leaves out a fragment that is in no rendition', 1006, '*'],
  ['leaves out a picture that is in no rendition, whose sound runs on for seconds', 1506, 'film-*'],
  ['ends early where its last fragment is missing', 5098, '*'],
  ['ends where only its last picture is missing', 5098, 'film-*'],
])('a film %s', async (_, missing, track) => {
  const manifest = await (await fetch(bench.operator + film)).text();
  // The library fetches the sound so far ahead of the picture.
  const body = manifest.replace('<MPD ', '<MPD maxSegmentDuration="PT3S" ');
  await bench.control('answers', {path: film, status: 200, body});
  await breakFragment(missing, {status: 404}, 1000, track);
  await bench.start(film, {...vod, position: missing - 4});
  const isPast = () => bench.types.includes('endOfContent') || bench.position > missing + 5;
  await vi.waitUntil(() => bench.types.includes('positionChanged') && isPast(), 40_000);
  // The library asks again, and tells of it.
  await new Promise(resolve => setTimeout(resolve, 3000));
  expect(bench.types).not.toContain('error');
});

it('tells that a film is no longer there, and does not look through all of it', async () => {
  await bench.start(film, vod);
  await bench.untilPlaying();
  await bench.control('answers', {path: '/streams/media/*', times: 1000, status: 410});
  // Where no other test has filled the browser's cache.
  await bench.change({position: 4400});
  await bench.until('error', 40_000);
  expect(bench.position).toBeLessThan(4405);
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
    await vi.waitUntil(() => bench.types.includes('positionChanged') && bench.position > start, 30_000);
    expect(bench.position).toBeLessThan(start + 10);
  },
);

it.each([
  [ContentType.LIVE, 0],
  [ContentType.NPLTV, 100],
])('%s goes on where it was after a broken fragment (%i seconds ago)', async (contentType, lag) => {
  await bench.start('/streams/live/station-0003/index.m3u8', {contentType: ContentType.LIVE});
  await bench.untilPlaying();
  if (lag) await bench.change({contentType, position: bench.position - lag});
  await bench.until('positionChanged');
  const before = bench.position;
  const began = Date.now();
  const next = Math.floor((began - lag * 1000 - Date.UTC(2020, 0, 1)) / 2000) + (lag ? 17 : 3);
  for (const number of [next, next + 1])
    await bench.control('answers', {path: `/streams/media/*/${number}.m4s`, status: 200, body: garbage});
  const isEmptied = new Promise(resolve => video().addEventListener('emptied', resolve, {once: true}));
  await isEmptied;
  await bench.until('positionChanged');
  await bench.until('positionChanged');
  const expected = before + (Date.now() - began) / 1000;
  expect(Math.abs(bench.position - expected)).toBeLessThan(lag ? 3 : 8);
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
    await bench.untilPlaying();
    if (lag) await bench.change({position: bench.position - lag});
    const now = Date.now();
    const missing = Math.floor((now - Date.UTC(2020, 0, 1)) / 2000) + 1;
    await bench.control('answers', {path: `/streams/media/*/${missing}.m4s`, times: 1000, status: 404});
    await vi.waitUntil(() => bench.position > now / 1000 + 12, 40_000);
    expect(bench.types.filter(type => type === 'buffering').length).toBeGreaterThan(1);
    expect(bench.types).not.toContain('error');
  },
);
