import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import type {Track, TrackList} from './NativePlayerModule';

type AudioTrack = shaka.extern.AudioTrack;
type TextTrack = shaka.extern.TextTrack;

interface Named {
  language: string;
  originalLanguage: string | null;
}

const languageOf = ({language, originalLanguage}: Named): string =>
  originalLanguage ?? (language === 'und' ? '' : language);

const toAudioTrack = (track: AudioTrack): Track => {
  const type = track.accessibilityPurpose ?? track.roles[0] ?? '';
  const language = languageOf(track);
  return {
    id: [language, type, track.label, track.codecs, track.channelsCount].filter(Boolean).join(' '),
    language,
    type,
    codec: track.codecs ?? undefined,
  };
};

const isCaption = ({kind, mimeType, accessibilityPurpose}: TextTrack): boolean =>
  kind === 'caption' || accessibilityPurpose === 'hard of hearing' || /cea-?[67]08/i.test(mimeType ?? '');

const toTextTrack = (track: TextTrack): Track => ({
  id: track.originalTextId ?? String(track.id),
  language: languageOf(track),
  type: isCaption(track) ? 'cc' : 'subtitles',
  codec: track.codecs ?? undefined,
});

const noSubtitles: Track = {id: 'off', language: 'off', type: 'subtitles'};

/** Forced lines belong to the picture, not to the viewer's choice. */
const choices = (tracks: TextTrack[]): TextTrack[] => tracks.filter(({forced}) => !forced);

export const audioTrackList = (tracks: AudioTrack[]): TrackList => ({
  tracks: tracks.map(toAudioTrack),
  currentTrack: tracks.findIndex(({active}) => active),
});

/** The first one is for no subtitles. */
export const textTrackList = (tracks: TextTrack[]): TrackList => ({
  tracks: [noSubtitles, ...choices(tracks).map(toTextTrack)],
  currentTrack: choices(tracks).findIndex(({active}) => active) + 1,
});

const findBest = <Source>(
  sources: Source[],
  toTrack: (source: Source) => Track,
  {language, type, codec}: Omit<Track, 'id'>,
): Source | undefined => {
  const inLanguage = sources.filter(source => toTrack(source).language === language);
  const ofType = inLanguage.filter(source => toTrack(source).type === type);
  return ofType.find(source => toTrack(source).codec === codec) ?? ofType[0] ?? inLanguage[0];
};

export const findAudioTrack = (tracks: AudioTrack[], wanted: Omit<Track, 'id'>): AudioTrack | undefined =>
  findBest(tracks, toAudioTrack, wanted);

export const findTextTrack = (tracks: TextTrack[], wanted: Omit<Track, 'id'>): TextTrack | undefined =>
  findBest(choices(tracks), toTextTrack, wanted);
