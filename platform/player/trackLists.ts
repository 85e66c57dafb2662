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

const isCaption = ({kind, mimeType, accessibilityPurpose, roles}: TextTrack): boolean =>
  kind === 'caption' ||
  accessibilityPurpose === 'hard of hearing' ||
  roles.includes('public.accessibility.transcribes-spoken-dialog') ||
  /cea-?[67]08/i.test(mimeType ?? '');

const toTextTrack = (track: TextTrack): Track => ({
  id: track.originalTextId ?? String(track.id),
  language: languageOf(track),
  type: isCaption(track) ? 'cc' : 'subtitles',
});

/** Tells those who do not see it what the picture shows. */
const isDescription = ({accessibilityPurpose, roles}: AudioTrack): boolean =>
  accessibilityPurpose === 'visually impaired' || roles.includes('description');

/** Whoever takes the first one in a language gets no description unasked. */
const inOrder = (tracks: AudioTrack[]): AudioTrack[] => [
  ...tracks.filter(track => !isDescription(track)),
  ...tracks.filter(isDescription),
];

/** A choice names a track by language and type, a sound also by its codec: the second of the same ones needs a type of its own. */
const distinct = (tracks: Track[]): Track[] =>
  tracks.map((track, index) => {
    const {language, type, codec} = track;
    const twins = tracks
      .slice(0, index)
      .filter(other => other.language === language && other.type === type && other.codec === codec);
    return twins.length > 0 ? {...track, type: `${type} ${twins.length + 1}`.trim()} : track;
  });

const noSubtitles: Track = {id: 'off', language: 'off', type: 'subtitles'};

/** Forced lines belong to the picture, not to the viewer's choice. */
const choices = (tracks: TextTrack[]): TextTrack[] => tracks.filter(({forced}) => !forced);

export const audioTrackList = (tracks: AudioTrack[]): TrackList => ({
  tracks: distinct(inOrder(tracks).map(toAudioTrack)),
  currentTrack: inOrder(tracks).findIndex(({active}) => active),
});

/** The first one is for no subtitles. */
export const textTrackList = (tracks: TextTrack[]): TrackList => ({
  tracks: [noSubtitles, ...distinct(choices(tracks).map(toTextTrack))],
  currentTrack: choices(tracks).findIndex(({active}) => active) + 1,
});

const findBest = <Source>(
  sources: Source[],
  toTrack: (source: Source) => Track,
  {language, type, codec}: Omit<Track, 'id'>,
): Source | undefined => {
  const tracks = distinct(sources.map(toTrack));
  const inLanguage = tracks.filter(track => track.language === language);
  const ofType = inLanguage.filter(track => track.type === type);
  const best = ofType.find(track => track.codec === codec) ?? ofType[0] ?? inLanguage[0];
  return best && sources[tracks.indexOf(best)];
};

export const findAudioTrack = (tracks: AudioTrack[], wanted: Omit<Track, 'id'>): AudioTrack | undefined =>
  findBest(inOrder(tracks), toAudioTrack, wanted);

/** What to hear in place of a description with which a stream begins only because it names that first. */
export const findPlainSound = (tracks: AudioTrack[]): AudioTrack | undefined => {
  const current = tracks.find(({active}) => active);
  if (!current || !isDescription(current)) return undefined;
  return tracks.find(track => !isDescription(track) && track.language === current.language);
};

/** A sign, or a sentence in a foreign language: whoever wants no subtitles still has to understand them. */
export const findForcedLines = (texts: TextTrack[], sounds: AudioTrack[]): TextTrack | undefined => {
  const language = sounds.find(({active}) => active)?.language;
  return texts.find(text => text.forced && text.language === language);
};

export const findTextTrack = (tracks: TextTrack[], wanted: Omit<Track, 'id'>): TextTrack | undefined =>
  findBest(choices(tracks), toTextTrack, wanted);
