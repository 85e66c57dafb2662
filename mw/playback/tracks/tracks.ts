import {mw} from '@/mw/mw';
import type {Track} from '@/platform/player/NativePlayerModule';
import {areLanguagesEqual, NormalizedLanguageCode} from './languages';

export type {Track, TrackList} from '@/platform/player/NativePlayerModule';

export const isCcTrack = (track: Track): boolean => track.type.toLowerCase().startsWith('cc');

const findInLanguage = (tracks: Track[], language: string | undefined): Track | undefined =>
  language ? tracks.find(track => areLanguagesEqual(track.language, language)) : undefined;

/** The track in the profile's audio language. */
export const getDefaultAudioTrack = (tracks: Track[]): Track | undefined =>
  findInLanguage(tracks, mw.customer.currentProfile?.audioLanguage);

/** The track that the profile's settings ask for, else the one for no subtitles. */
export const getDefaultSubtitlesTrack = (tracks: Track[]): Track | undefined => {
  const profile = mw.customer.currentProfile;
  const off = tracks.find(({language}) => language === NormalizedLanguageCode.Off);
  if (!profile?.ccEnabled) return findInLanguage(tracks, profile?.subtitleLanguage) ?? off;
  const captions = tracks.filter(isCcTrack);
  return (
    findInLanguage(captions, profile.audioLanguage) ??
    findInLanguage(captions, profile.subtitleLanguage) ??
    captions[0] ??
    off
  );
};

/** The track of a new list that stands for the one chosen before. */
export const findMatchingSubtitleTrack = (tracks: Track[], chosen: Track): Track | undefined => {
  const candidates = tracks.filter(({language}) => areLanguagesEqual(language, chosen.language));
  return candidates.find(({type}) => type === chosen.type) ?? candidates[0];
};

export const areTracksEqual = (a: Track, b: Track): boolean =>
  a.language === b.language && a.codec === b.codec && a.type === b.type && a.id === b.id;

export const areTrackListsEqual = (a: Track[], b: Track[]): boolean =>
  a.length === b.length &&
  a.every((track, index) => {
    const other = b[index];
    return !!other && areTracksEqual(track, other);
  });
