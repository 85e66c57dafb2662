import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import {expect, it} from 'vitest';
import {fake} from '@/testing/fake';
import {Encoder} from './Encoder';

const playlist = (first: number, count: number, more = '') =>
  `#EXTM3U\n#EXT-X-MEDIA-SEQUENCE:${first}\n${'#EXTINF:2,\na.m4s\n'.repeat(count)}${more}`;
const manifest = (start: string, type = 'dynamic') => `<MPD type="${type}" availabilityStartTime="${start}">`;

it.each<[string, string[], boolean]>([
  ['goes on', [playlist(100, 5), playlist(102, 5)], false],
  ['comes from a server that is a little behind', [playlist(100, 5), playlist(98, 5)], false],
  ['leaves out what is known', [playlist(100, 9), playlist(101, 2, '#EXT-X-SKIP:SKIPPED-SEGMENTS=7')], false],
  ['counts from its beginning', [playlist(100, 5), playlist(0, 3)], true],
  ['is closed', [playlist(100, 5), playlist(100, 5, '#EXT-X-ENDLIST')], false],
  ['is open again', [playlist(100, 5, '#EXT-X-ENDLIST'), playlist(105, 1)], true],
  ['has the same start', [manifest('2026-01-01T00:00:00Z'), manifest('2026-01-01T00:00:00Z')], false],
  ['has another start', [manifest('2026-01-01T00:00:00Z'), manifest('2026-01-02T00:00:00Z')], true],
  ['is over', [manifest('2026-01-01T00:00:00Z'), manifest('2026-01-01T00:00:00Z', 'static')], false],
])('knows whether another broadcast has begun when a manifest %s', (_, manifests, hasBegunAnew) => {
  const encoder = new Encoder();
  encoder.note('http://live/sound.m3u8', playlist(5000, 5));
  manifests.forEach((text, index) => encoder.note(`http://live/picture?_HLS_msn=${index}`, text));
  expect(encoder.hasBegunAnew).toBe(hasBegunAnew);
});

it('asks for nothing that the library fetches anyway', async () => {
  const player = fake<shaka.Player>({isDynamic: () => true});
  await expect(new Encoder().ask(player)).resolves.toBe(false);
});
