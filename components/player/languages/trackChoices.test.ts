/*
 * Checks the choices behind the audio and captions keys with small lists written as IDs, the
 * number being the index of the current track.
 */
import {expect, it} from 'vitest';
import {PlayerTracksInfo, TrackList} from './PlayerTracksInfo';
import {getNextAudioTrack, getToggledCcTrack} from './trackChoices';

/** "en:cc" is a track of captions. */
const list = (ids: string[], currentTrack: number) =>
  new TrackList({
    tracks: ids.map(id => ({id, language: id.split(':')[0] ?? '', type: id.split(':')[1] ?? ''})),
    currentTrack,
  });

// Index 2 lies outside a list of two, so no track is current and there is no next one.
it.each([
  [['en', 'de'], 0, 'de'],
  [['en', 'de'], 1, 'en'],
  [['en', 'de'], 2, undefined],
  [['en'], 0, undefined],
])('of the audio tracks %j after number %i comes %s', (audio, current, next) => {
  expect(getNextAudioTrack(new PlayerTracksInfo(list(audio, current), list([], -1)))?.id).toBe(next);
});

// Captions in the language heard win even when others stand before them, and those without a
// language come second. The last two rows choose nothing: one has captions only in another
// language, the other no "off" track.
it.each([
  ['en', ['off', ':cc', 'en:cc'], 0, 'en:cc'],
  ['de', ['off', 'de', 'en:cc', ':cc'], 0, ':cc'],
  ['de', ['off', 'en:cc', ':cc'], 2, 'off'],
  ['de', ['off', 'en:cc'], 0, undefined],
  ['en', ['en:cc'], 0, undefined],
])('hearing %s, with %j at %i, the captions key chooses %s', (heard, subtitles, current, chosen) => {
  expect(getToggledCcTrack(new PlayerTracksInfo(list([heard], 0), list(subtitles, current)))?.id).toBe(
    chosen,
  );
});
