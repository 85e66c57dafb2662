import {describe, expect, it} from 'vitest';
import {installMw} from '@/testing/installMw';
import {getLanguageDictionaryKey} from './getLanguageDictionaryKey';
import {areLanguagesEqual, getLanguageCode, getLanguageTestID} from './languages';
import {getDefaultAudioTrack, getDefaultSubtitlesTrack} from './tracks';

describe('language codes', () => {
  it.each([
    ['ENG', 'en'],
    ['ger', 'de'],
    ['deu', 'de'],
    ['en-US', 'en'],
    ['eng-us', 'en'],
    ['es-419', 'es'],
    ['en_us', 'en_us'],
    ['zh-hans', 'zh-hans'],
    ['zho', 'zho'],
    ['xyz-us', 'xyz-us'],
    ['und', 'un'],
    ['', ''],
  ])('%s is %s', (code, expected) => expect(getLanguageCode(code)).toBe(expected));

  it.each([
    ['fre', 'fra', true],
    ['pt-BR', 'por', true],
    ['zho', 'zh', false],
  ])('%s equals %s: %s', (a, b, expected) => expect(areLanguagesEqual(a, b)).toBe(expected));

  it.each([
    ['AUTO', 'settings.originalLanguage', 'originallanguage'],
    ['', 'settings.originalLanguage', 'originallanguage'],
    ['off', 'settings.noSubtitles', 'nosubtitles'],
    ['eng', 'languages.en', 'en'],
  ])('"%s" is shown as %s', (code, key, testID) => {
    expect(getLanguageDictionaryKey(code)).toBe(key);
    expect(getLanguageTestID(code)).toBe(testID);
  });
});

describe('default tracks', () => {
  const tracks = [
    {id: 'subtitle de', language: 'ger', type: 'subtitles'},
    {id: 'captions en', language: 'en', type: 'CC1'},
    {id: 'captions de', language: 'de', type: 'cc'},
    {id: 'off', language: 'off', type: ''},
  ];

  it.each([
    [{audioLanguage: 'de', subtitleLanguage: 'en', ccEnabled: true}, 'captions de'],
    [{audioLanguage: 'de', subtitleLanguage: 'en', ccEnabled: false}, 'captions en'],
    [{audioLanguage: 'fr', subtitleLanguage: '', ccEnabled: true}, 'captions en'],
    [{audioLanguage: 'de', subtitleLanguage: '', ccEnabled: false}, 'off'],
  ])('%o: %s', (currentProfile, expected) => {
    installMw({customer: {currentProfile}});
    expect(getDefaultSubtitlesTrack(tracks)?.id).toBe(expected);
  });

  it('are none without a preference', () => {
    installMw({customer: {currentProfile: {audioLanguage: '', subtitleLanguage: '', ccEnabled: false}}});
    expect(getDefaultAudioTrack(tracks)).toBeUndefined();
    expect(getDefaultSubtitlesTrack(tracks.slice(0, 3))).toBeUndefined();
  });
});
