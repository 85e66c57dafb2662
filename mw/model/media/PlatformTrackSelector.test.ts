import {expect, it} from 'vitest';
import {PlaybackStreamObject} from '@/mw/model/media/PlaybackStreamObject';
import {PlatformTrackSelector} from './PlatformTrackSelector';

const streams = (types: string[]) =>
  types.map((type, index) => new PlaybackStreamObject(`${index}`, type, index ? 'url' : ''));

it.each([
  [['m3u8', 'mpd', 'mp4'], '1', '0'],
  [['mp4', 'm3u8', 'm3u8'], '1', '1'],
  [['mpd', 'mp4'], '0', '1'],
  [['other'], undefined, undefined],
])('of %j Android takes stream %s, iOS %s', (types, android, ios) => {
  expect(PlatformTrackSelector.selectAndroid(streams(types))?.id).toBe(android);
  expect(PlatformTrackSelector.selectIOS(streams(types))?.id).toBe(ios);
});

it('any stream will do that has an address', () => {
  expect(PlatformTrackSelector.selectAnyStream(streams(['mp4', 'mpd']))?.id).toBe('1');
  expect(PlatformTrackSelector.selectAnyStream([])).toBeUndefined();
});
