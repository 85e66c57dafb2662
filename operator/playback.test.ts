/*
 * Plays the operator's streams with Shaka Player in a real Chromium and checks what the player
 * reports. The suite shares one operator and one browser; play opens a fresh page on the
 * operator's address, injects the player script and then runs watch inside that page. Because
 * watch is carried over as source text, it can use nothing from this module, takes a single
 * argument and must return plain data. The tests compare that data with what each stream should
 * offer.
 */
import {fileURLToPath} from 'node:url';
import {chromium, type Browser} from 'playwright';
import {afterAll, beforeAll, describe, expect, it} from 'vitest';
import {getLaunchOptions} from '@/testing/chromium';
import {startOperator, type Operator} from './startOperator.ts';

const player = fileURLToPath(
  new URL('../node_modules/shaka-player/dist/shaka-player.compiled.js', import.meta.url),
);

interface Watched {
  position: number;
  played: number;
  seekable: number;
  isLive: boolean;
  presentationStart: number;
  audio: string[];
  texts: string[];
  seekPicture: string;
  errors: string[];
}

/** Runs in the page: plays an address for a moment and tells what came of it. */
const watch = async ([url, from]: [string, number | null]): Promise<Watched> => {
  const video = document.createElement('video');
  video.muted = true;
  document.body.replaceChildren(video);
  const shaka = Reflect.get(window, 'shaka');
  const shakaPlayer = new shaka.Player();
  // A change of rendition in the middle of a refresh would make it forget the live window.
  shakaPlayer.configure({abr: {enabled: false}});
  // Failures are gathered here, not thrown, so that a test sees them in the result. The first one
  // also ends the waits below.
  const errors: string[] = [];
  shakaPlayer.addEventListener('error', (event: {detail: {code: number}}) =>
    errors.push(String(event.detail.code)),
  );
  await shakaPlayer.attach(video);
  try {
    await shakaPlayer.load(url, from);
  } catch (error) {
    errors.push(String(error));
  }
  await video.play().catch((error: unknown) => errors.push(String(error)));
  // One deadline serves the three waits together. It lies well below the tests' own limit of 40
  // seconds, so a stalled stream still returns its figures.
  const patience = Date.now() + 15_000;
  // Running out of time throws nothing: the caller goes on, and the figures show what was missed.
  const until = async (isDone: () => boolean) => {
    while (!isDone() && errors.length === 0 && Date.now() < patience) {
      await new Promise(resolve => setTimeout(resolve, 100));
    }
  };
  await until(() => video.readyState >= HTMLMediaElement.HAVE_FUTURE_DATA && !video.seeking);
  // Taken once the seek has settled, so that the jump to the starting point does not count as
  // played: from 3000, a position of 3001.3 gives about 1.3.
  const start = video.currentTime;
  await until(() => video.currentTime > start + 1.2);
  await until(() => shakaPlayer.seekRange().end > shakaPlayer.seekRange().start);
  const range = shakaPlayer.seekRange();
  const imageTrack = shakaPlayer.getImageTracks()[0];
  const picture = imageTrack ? await shakaPlayer.getThumbnails(imageTrack.id, 125) : null;
  const result = {
    position: video.currentTime,
    played: video.currentTime - start,
    seekable: range.end - range.start,
    isLive: shakaPlayer.isLive(),
    presentationStart: shakaPlayer.getPresentationStartTimeAsDate()?.getTime() ?? 0,
    audio: shakaPlayer.getAudioTracks().map((track: {language: string}) => track.language),
    texts: shakaPlayer.getTextTracks().map((track: {language: string}) => track.language),
    seekPicture: picture ? `${picture.positionX},${picture.positionY} ${picture.uris[0]}` : '',
    errors,
  };
  // The result is read beforehand, since a destroyed player no longer has tracks or a range to
  // tell of.
  await shakaPlayer.destroy();
  return result;
};

// One after another: beside each other they starve on a busy machine.
describe('streams in Chromium', () => {
  let operator: Operator;
  let browser: Browser;

  beforeAll(async () => {
    operator = await startOperator({port: 0});
    browser = await chromium.launch(getLaunchOptions());
  }, 30_000);

  afterAll(async () => {
    await browser.close();
    await operator.close();
  });

  // The page stands on the operator's own address, so the streams are of the same origin. The
  // start is in seconds; null leaves it to the player.
  const play = async (path: string, from: number | null = null) => {
    const page = await browser.newPage();
    await page.goto(operator.url);
    await page.addScriptTag({path: player});
    const address: [string, number | null] = [operator.url + path, from];
    return page.evaluate(watch, address);
  };

  it('plays a live channel at its edge, with more than 400 seconds to wind back', async () => {
    const watched = await play('/streams/live/station-0001/index.m3u8');
    expect(watched).toMatchObject({isLive: true, audio: ['en', 'de'], errors: []});
    expect(watched.played).toBeGreaterThan(1);
    expect(watched.seekable).toBeGreaterThan(400);
    // Start of the presentation plus position is the wall clock time of the picture: a start at
    // 12:00:00 and a position of 410 show 12:06:50, which must lie within 15 seconds of now.
    expect(Math.abs(watched.presentationStart + watched.position * 1000 - Date.now())).toBeLessThan(15_000);
  }, 40_000);

  it.each(['manifest.mpd', 'index.m3u8'])(
    'plays a film of full length from the middle: %s',
    async file => {
      const watched = await play(`/streams/title/movie-001/${file}`, 3000);
      expect(watched).toMatchObject({
        isLive: false,
        seekable: 5100,
        audio: ['en', 'de'],
        texts: ['en', 'de'],
        errors: [],
      });
      // Above 3001 proves both that the start at 3000 was kept and that the film went on from
      // there.
      expect(watched.position).toBeGreaterThan(3001);
      expect(watched.seekPicture).toContain(file === 'manifest.mpd' ? '640,360 ' : '');
    },
    40_000,
  );

  it.each([
    ['the end of the advertisements', '/streams/adverts/movie-003/manifest.mpd?sessionId=a', 29],
    ['a radio channel', '/streams/live/station-0103/index.m3u8', null],
    ['a clip', '/streams/clips/clip-portrait.mp4', null],
    ['the preview of a film', '/streams/clips/movie-007.mp4', null],
  ])(
    'plays %s',
    async (_, path, from) => {
      const {played, errors} = await play(path, from);
      expect(errors).toEqual([]);
      expect(played).toBeGreaterThan(1);
    },
    40_000,
  );

  it('plays a programme that is over, whole', async () => {
    // Yesterday at this time, cut to the minute: T12:34:56.789Z becomes T12:34, and the address
    // puts the Z back. Start and end are the same, to ask for what ran at that minute.
    const time = new Date(Date.now() - 86_400_000).toISOString().slice(0, 16);
    const grid = `/bo/catalogue-search/kavrin/search/public/usercontext/epg/grid?stationIds=station-0001&startTime=${time}Z&endTime=${time}Z`;
    const [{events}] = await (await fetch(operator.url + grid)).json();
    const watched = await play(`/streams/programme/${events[0].uid}/index.m3u8`, 60);
    expect(watched).toMatchObject({isLive: false, seekable: events[0].duration, errors: []});
    expect(watched.played).toBeGreaterThan(1);
  }, 40_000);
});
