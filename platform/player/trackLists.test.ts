import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import {expect, it} from 'vitest';
import {fake} from '@/testing/fake';
import {audioTrackList, findAudioTrack, findTextTrack, textTrackList} from './trackLists';

const text = (id: number, language: string, more: Partial<shaka.extern.TextTrack> = {}) =>
  fake<shaka.extern.TextTrack>({
    id,
    language,
    originalLanguage: language,
    originalTextId: null,
    kind: 'subtitle',
    mimeType: 'text/vtt',
    accessibilityPurpose: null,
    codecs: null,
    roles: [],
    forced: false,
    active: false,
    ...more,
  });

const audio = (language: string, more: Partial<shaka.extern.AudioTrack> = {}) =>
  fake<shaka.extern.AudioTrack>({
    language,
    originalLanguage: language,
    accessibilityPurpose: null,
    roles: [],
    label: null,
    codecs: 'mp4a',
    channelsCount: 2,
    active: false,
    ...more,
  });

it('lists subtitles after "off", captions by their type and forced lines not at all', () => {
  const tracks = [
    text(1, 'en', {forced: true, active: true}),
    text(2, 'en'),
    text(3, 'en', {kind: 'caption'}),
    text(4, 'und', {originalLanguage: null, mimeType: 'application/cea-608'}),
  ];
  const list = textTrackList(tracks);
  expect(list.tracks.map(({language, type}) => `${language} ${type}`)).toEqual([
    'off subtitles',
    'en subtitles',
    'en cc',
    ' cc',
  ]);
  expect(list.currentTrack).toBe(0);
  expect(textTrackList([text(1, 'en'), text(2, 'de', {active: true})]).currentTrack).toBe(2);
  expect(findTextTrack(tracks, {language: 'en', type: 'cc'})?.id).toBe(3);
  expect(findTextTrack(tracks, {language: 'off', type: ''})).toBeUndefined();
});

it('finds each of several subtitles in one language, also where only their codecs differ', () => {
  const tracks = [text(1, 'en', {codecs: 'wvtt'}), text(2, 'en', {codecs: 'stpp'}), text(3, 'en')];
  const [, ...listed] = textTrackList(tracks).tracks;
  expect(listed.map(({language, type}) => findTextTrack(tracks, {language, type})?.id)).toEqual([1, 2, 3]);
});

it('finds a sound by language, then type, then codec', () => {
  const tracks = [
    audio('en'),
    audio('en', {codecs: 'ac-3'}),
    audio('en', {roles: ['description']}),
    audio('de', {active: true}),
  ];
  const {tracks: listed, currentTrack} = audioTrackList(tracks);
  expect(listed[currentTrack]?.language).toBe('de');
  expect(new Set(listed.map(({id}) => id)).size).toBe(4);
  expect(findAudioTrack(tracks, {language: 'en', type: '', codec: 'ac-3'})).toBe(tracks[1]);
  expect(findAudioTrack(tracks, {language: 'en', type: 'description'})).toBe(tracks[2]);
  expect(findAudioTrack(tracks, {language: 'de', type: 'commentary'})).toBe(tracks[3]);
  expect(findAudioTrack(tracks, {language: 'fr', type: ''})).toBeUndefined();
});
