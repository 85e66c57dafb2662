import {afterEach, beforeAll, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {ContentType} from '@/foundation/domain';
import {addTestView, PlayerTestBench, untilMoving} from './testing/playerTestBench';

const bench = new PlayerTestBench('encoder');
const channel = '/streams/live/station-0004';

/** When the channel's encoder was last started and stopped, in seconds from now. */
const setEncoder = (start: number | undefined, stop: number | undefined) => {
  const inMilliseconds = (seconds: number) => Date.now() + seconds * 1000;
  return bench.control(
    'settings',
    {
      ...(start === undefined ? {} : {encoderStart: inMilliseconds(start)}),
      encoderStop: stop === undefined ? 0 : inMilliseconds(stop),
    },
    'PATCH',
  );
};

const open = (manifest: string, viewId?: number) =>
  bench.start(`${channel}/${manifest}`, {contentType: ContentType.LIVE}, viewId);

beforeAll(() => void addTestView());
afterEach(async () => {
  await bench.stop();
  await bench.control('answers', undefined, 'DELETE');
  bench.events.length = 0;
});

/** From its restart, or from when the old picture has run out. */
const untilLiveAgain = async () => {
  const isBack = () => bench.types.lastIndexOf('ready') > bench.types.lastIndexOf('buffering');
  await vi.waitUntil(() => !isBack(), 20_000);
  await vi.waitUntil(isBack, 10_000);
  await bench.until('positionChanged');
  expect(Date.now() / 1000 - (bench.last('positionChanged').position ?? 0)).toBeLessThan(15);
  await untilMoving(document.querySelector('video') ?? expect.fail('No picture'));
};

it.each([
  ['closes its playlist and begins anew', 'index.m3u8', 4000, true],
  ['closes its manifest and begins anew', 'manifest.mpd', 4000, true],
  ['begins its playlist anew', 'index.m3u8', 30, false],
  ['begins its manifest anew', 'manifest.mpd', 4000, false],
  ['begins anew a manifest that players seldom look at', 'manifest.mpd?refresh=500', 4000, false],
])('a channel is soon live again when its encoder %s', async (_, manifest, age, closes) => {
  await setEncoder(-age, undefined);
  await open(manifest);
  await bench.until('positionChanged');
  const sound = bench.last('audioLanguagesChanged').audioLanguageList.tracks.at(-1);
  await bench.player.setCurrentAudioTrack('main', sound?.language ?? '', sound?.type ?? '', sound?.codec);
  if (closes) {
    await setEncoder(undefined, 0);
    await new Promise(resolve => setTimeout(resolve, 3000));
  }
  await setEncoder(-6, undefined);
  // The old broadcast's fragments go on no more.
  await bench.control('answers', {path: '/streams/media/*/20*.m4s', times: 1000, status: 404});
  await untilLiveAgain();
  const {tracks, currentTrack} = bench.last('audioLanguagesChanged').audioLanguageList;
  expect(tracks[currentTrack]).toEqual(sound);
});

it('a channel that stays closed says so, shows nothing old to who opens it again, and comes back', async () => {
  await setEncoder(-4000, undefined);
  await open('index.m3u8');
  await bench.until('positionChanged');
  await setEncoder(undefined, 0);
  await bench.until('error', 40_000);
  expect(bench.last('error').error).toBe(ErrorType.PlaybackSourceMissing);
  // By then the stream may be at its end.
  setTimeout(() => addTestView(2), 900);
  await open('index.m3u8', 2);
  await new Promise(resolve => setTimeout(resolve, 4000));
  expect(bench.types.lastIndexOf('buffering')).toBeGreaterThan(bench.types.lastIndexOf('ready'));
  await setEncoder(-6, undefined);
  await untilLiveAgain();
});

it('a live event is over when its broadcast stays closed, also once more after a look back', async () => {
  await setEncoder(-4000, undefined);
  await bench.start(`${channel}/index.m3u8`, {contentType: ContentType.LIVE, hasEnd: true});
  await bench.until('positionChanged');
  await setEncoder(undefined, 0);
  await bench.until('endOfContent', 40_000);
  const {endPosition = 0} = bench.last('positionChanged');
  await bench.change({contentType: ContentType.NPLTV, position: endPosition - 2});
  await bench.until('endOfContent', 40_000);
  expect(bench.types).not.toContain('error');
});
