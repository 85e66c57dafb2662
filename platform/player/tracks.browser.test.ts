import {afterEach, beforeAll, beforeEach, expect, it, vi} from 'vitest';
import {ContentType} from '@/foundation/domain';
import {page} from 'vitest/browser';
import {addTestView, PlayerTestBench} from './testing/playerTestBench';

const bench = new PlayerTestBench('tracks');
const sounds = () => bench.last('audioLanguagesChanged').audioLanguageList;
const texts = () => bench.last('subtitlesChanged').subtitleLanguageList;

/** What the screen says. */
const shownLines = () =>
  [...(document.querySelector('video')?.textTracks ?? [])]
    .filter(({mode}) => mode === 'showing')
    .flatMap(({activeCues}) => [...(activeCues ?? [])].map(cue => (cue instanceof VTTCue ? cue.text : '')))
    .join();

const countYellowPoints = async () => {
  const picture = new Image();
  picture.src = `data:image/png;base64,${await page.screenshot({save: false})}`;
  await picture.decode();
  const {width, height} = picture;
  const canvas = new OffscreenCanvas(width, height).getContext('2d') ?? expect.fail('No canvas');
  canvas.drawImage(picture, 0, 0);
  const {data} = canvas.getImageData(0, 0, width, height);
  const isYellow = (at: number) =>
    (data[at] ?? 0) > 240 && (data[at + 1] ?? 0) > 240 && (data[at + 2] ?? 255) < 20;
  return Array.from({length: width * height}, (_, index) => index * 4).filter(isYellow).length;
};

beforeAll(() => void addTestView());
beforeEach(async () => {
  await bench.start('/streams/title/movie-001/tracks.m3u8', {contentType: ContentType.VOD, position: 12});
  await bench.until('ready');
});
afterEach(async () => {
  await bench.stop();
  bench.events.length = 0;
});

it('begins without a description, and changes to each of several sounds in one language', async () => {
  expect(sounds().tracks.map(({id}) => id.split(' ')[1])).toEqual(['English', 'Commentary', 'visually']);
  expect(sounds().currentTrack).toBe(0);
  for (const index of [1, 2, 0]) {
    const {language = '', type = '', codec} = sounds().tracks[index] ?? {};
    await bench.player.setCurrentAudioTrack('main', language, type, codec);
    expect(sounds().currentTrack).toBe(index);
    // A choice could be undone a moment later.
    await new Promise(resolve => setTimeout(resolve, 500));
    expect(sounds().currentTrack).toBe(index);
  }
});

it('changes to each of several subtitles in one language, and without any shows those that belong to the picture', async () => {
  expect(texts().tracks.map(({type}) => type)).toEqual(['subtitles', 'subtitles', 'subtitles 2', 'cc']);
  for (const index of [1, 2, 3]) {
    const {language = '', type = ''} = texts().tracks[index] ?? {};
    await bench.player.setCurrentSubtitleTrack('main', language, type);
    expect(texts().currentTrack).toBe(index);
    await vi.waitUntil(() => shownLines().includes('The tide is turning'));
  }
  await bench.player.setCurrentSubtitleTrack('main', 'off', '');
  expect(texts().currentTrack).toBe(0);
  await vi.waitUntil(() => shownLines().includes('Das Wasser steigt wieder'));
});

it('paints subtitles in the colours of those who speak', async () => {
  const show = async (type: string) => {
    await bench.player.setCurrentSubtitleTrack('main', 'en', type);
    await vi.waitUntil(() => shownLines().includes('The tide is turning'));
    return countYellowPoints();
  };
  // On a busy machine a screenshot takes longer than the line stands there.
  await bench.change({playRate: 0});
  const before = await show('subtitles');
  await vi.waitUntil(async () => (await show('cc')) > before + 100);
});

it('shows no subtitles in the next film that nobody has chosen there', async () => {
  await bench.player.setCurrentSubtitleTrack('main', 'en', 'subtitles');
  await vi.waitUntil(() => shownLines().includes('The tide is turning'));
  await bench.start('/streams/title/movie-002/index.m3u8', {contentType: ContentType.VOD, position: 12});
  await bench.until('positionChanged');
  await bench.until('positionChanged');
  expect([texts().currentTrack, shownLines()]).toEqual([0, '']);
});
