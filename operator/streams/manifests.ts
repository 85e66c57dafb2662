/*
 * Writes the manifests by which players find the fragments: HLS master and media playlists, and
 * DASH manifests for finished films and for live broadcasts. The HLS and DASH writers draw on the
 * same renditions, languages and fragment length, so that both describe the same media. Track
 * names double as parts of addresses, which is why they have to agree with the names of the loops.
 */
import {here} from '../http/answers.ts';
import {fragmentLength} from './loops.ts';
import {subtitleLanguages} from './subtitles.ts';

/**
 * The names are also the endings of the loop files, and `bandwidth` counts the picture alone;
 * `hlsMaster` adds the sound to it.
 */
const renditions = [
  {name: '360', width: 640, height: 360, bandwidth: 90_000, codec: 'avc1.4d401e'},
  {name: '720', width: 1280, height: 720, bandwidth: 200_000, codec: 'avc1.4d401f'},
];
const audioCodec = 'mp4a.40.2';
/**
 * The order matters: `hlsMaster` makes the first language the default. Each one needs a `tone-`
 * loop.
 */
export const audioLanguages = ['en', 'de'];
/**
 * Names both the sound and the subtitles, so a language added to either list needs an entry here.
 */
const languageNames: Record<string, string> = {en: 'English', de: 'Deutsch'};


const media = `${here}/streams/media`;

/** The tracks of a stream: `look` names the pictures, sound comes in every language. */
export const trackAddress = (look: string, track: string) =>
  audioLanguages.includes(track) ? `${media}/tone-${track}` : `${media}/${look}-${track}`;

/**
 * Accepts just the names that `trackAddress` can turn into a loop: the languages and the heights.
 */
export const isTrack = (track: string) =>
  audioLanguages.includes(track) || renditions.some(({name}) => name === track);

export const hlsMaster = ({hasPicture, hasSubtitles}: {hasPicture: boolean; hasSubtitles: boolean}) => {
  // Sound alone gets a single variant that points straight at the English playlist; `hasSubtitles`
  // has no effect then.
  if (!hasPicture) {
    return `#EXTM3U\n#EXT-X-VERSION:6\n#EXT-X-STREAM-INF:BANDWIDTH=64000,CODECS="${audioCodec}"\nen.m3u8\n`;
  }
  const sounds = audioLanguages.map(
    (language, index) =>
      `#EXT-X-MEDIA:TYPE=AUDIO,GROUP-ID="sound",LANGUAGE="${language}",NAME="${languageNames[language]}",` +
      `DEFAULT=${index === 0 ? 'YES' : 'NO'},AUTOSELECT=YES,CHANNELS="2",URI="${language}.m3u8"`,
  );
  // When this is empty, the variants below must not name the group `texts` either, since HLS
  // expects a named group to exist.
  const texts = hasSubtitles
    ? subtitleLanguages.map(
        language =>
          `#EXT-X-MEDIA:TYPE=SUBTITLES,GROUP-ID="texts",LANGUAGE="${language}",NAME="${languageNames[language]}",` +
          `DEFAULT=NO,AUTOSELECT=YES,URI="subtitles-${language}.m3u8"`,
      )
    : [];
  // The bandwidth of a variant covers everything played together, so the 64,000 of the sound are
  // added: 154,000 and 264,000.
  const pictures = renditions.map(
    ({name, width, height, bandwidth, codec}) =>
      `#EXT-X-STREAM-INF:BANDWIDTH=${bandwidth + 64_000},RESOLUTION=${width}x${height},FRAME-RATE=25,` +
      `CODECS="${codec},${audioCodec}",AUDIO="sound"${hasSubtitles ? ',SUBTITLES="texts"' : ''}\n${name}.m3u8`,
  );
  // The empty last entry ends the playlist with a line break.
  return ['#EXTM3U', '#EXT-X-VERSION:6', '#EXT-X-INDEPENDENT-SEGMENTS', ...sounds, ...texts, ...pictures, ''].join('\n');
};

/** A film with all that may come in one language, the description of its picture first. */
export const hlsMasterOfManyTracks = () => {
  // All tracks claim English, even those that borrow the German playlists, so a player can tell
  // them apart only by name and characteristics.
  const track = (type: string, group: string, name: string, address: string, more = '') =>
    `#EXT-X-MEDIA:TYPE=${type},GROUP-ID="${group}",LANGUAGE="en",NAME="${name}",AUTOSELECT=YES${more},URI="${address}"`;
  // Only the codec is taken from the rendition; bandwidth, resolution and playlist name are
  // written out below and have to be changed along with it.
  const [picture] = renditions;
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:6',
    track('AUDIO', 'sound', 'Description', 'en.m3u8?description', ',CHARACTERISTICS="public.accessibility.describes-video"'),
    track('AUDIO', 'sound', 'English', 'en.m3u8'),
    track('AUDIO', 'sound', 'Commentary', 'de.m3u8'),
    track('SUBTITLES', 'texts', 'English', 'subtitles-en.m3u8'),
    track('SUBTITLES', 'texts', 'Songs', 'subtitles-en.m3u8?songs'),
    track('SUBTITLES', 'texts', 'Captions', 'subtitles-captions.m3u8', ',CHARACTERISTICS="public.accessibility.transcribes-spoken-dialog"'),
    track('SUBTITLES', 'texts', 'Signs', 'subtitles-de.m3u8', ',FORCED=YES'),
    `#EXT-X-STREAM-INF:BANDWIDTH=154000,RESOLUTION=640x360,CODECS="${picture?.codec},${audioCodec}",AUDIO="sound",SUBTITLES="texts"`,
    '360.m3u8',
    '',
  ].join('\n');
};

interface Window {
  /**
   * Number of the oldest fragment still listed. It becomes the media sequence, by which players
   * match fragments between two loads of the playlist.
   */
  first: number;
  count: number;
  /** Time of day of the first fragment. */
  date?: number;
  /**
   * Wins over `slides`: an ended playlist is marked VOD and closed with `ENDLIST`, so players stop
   * loading it again.
   */
  ended: boolean;
  /** Whether fragments leave at the front as new ones arrive. */
  slides?: boolean;
}

export const hlsPlaylist = (
  {first, count, date, ended, slides = false}: Window,
  fragmentUrl: (number: number) => string,
  initializationUrl: string,
) => {
  // An EVENT playlist may only grow at its end, so one that drops fragments at the front must go
  // without a type.
  const type = ended ? ['#EXT-X-PLAYLIST-TYPE:VOD'] : slides ? [] : ['#EXT-X-PLAYLIST-TYPE:EVENT'];
  // Numbers run on from `first`: with `first` 5 and `count` 3 the list holds 5, 6 and 7, six
  // seconds in all.
  const fragments = Array.from(
    {length: count},
    (_, index) => `#EXTINF:${fragmentLength.toFixed(3)},\n${fragmentUrl(first + index)}`,
  );
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:6',
    `#EXT-X-TARGETDURATION:${fragmentLength}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    ...type,
    '#EXT-X-INDEPENDENT-SEGMENTS',
    `#EXT-X-MAP:URI="${initializationUrl}"`,
    ...(date === undefined ? [] : [`#EXT-X-PROGRAM-DATE-TIME:${new Date(date).toISOString()}`]),
    ...fragments,
    ...(ended ? ['#EXT-X-ENDLIST'] : []),
    '',
  ].join('\n');
};

/**
 * The whole film is one segment, so the target duration is the film's own, rounded up: 95.5
 * seconds give a target of 96 and an `EXTINF` of 95.500.
 */
export const subtitlePlaylist = (language: string, duration: number) =>
  `#EXTM3U\n#EXT-X-VERSION:6\n#EXT-X-TARGETDURATION:${Math.ceil(duration)}\n#EXT-X-PLAYLIST-TYPE:VOD\n` +
  `#EXTINF:${duration.toFixed(3)},\n${language}.vtt\n#EXT-X-ENDLIST\n`;

/** Seek pictures: five by five on a sheet, one for every ten seconds. */
export const sheet = {columns: 5, rows: 5, width: 320, height: 180, seconds: 10};
/**
 * Seconds covered by one sheet: 5 * 5 * 10 = 250.
 */
const sheetLength = sheet.columns * sheet.rows * sheet.seconds;

interface Broadcast {
  /** Milliseconds since the epoch. */
  start: number;
  /** Once it is closed. */
  end?: number | undefined;
  /** Seconds that can be wound back. */
  window: number;
  /** After so many seconds players look at the manifest again. */
  refresh: number;
}

/** Only in its smallest rendition, for players that are tried on live DASH. */
export const liveDashManifest = (
  {start, end, window, refresh}: Broadcast,
  addressOf: (track: string) => string,
) => {
  // Without an end the manifest is dynamic and players count fragments from `start`; once closed
  // it turns static, with the milliseconds between both ends converted to seconds.
  const state =
    end === undefined
      ? `type="dynamic" availabilityStartTime="${new Date(start).toISOString()}" minimumUpdatePeriod="PT${refresh}S" ` +
        `timeShiftBufferDepth="PT${window}S" suggestedPresentationDelay="PT6S"`
      : `type="static" mediaPresentationDuration="PT${(end - start) / 1000}S"`;
  // `$Number$` is left for the player to fill in. Numbers start at 0 and a fragment lasts 2
  // seconds, so second 7 of the broadcast lies in fragment 3.
  const track = (type: string, name: string, representation: string) =>
    `<AdaptationSet contentType="${type}" mimeType="${type}/mp4"><SegmentTemplate timescale="1" duration="${fragmentLength}" ` +
    `startNumber="0" initialization="${addressOf(name)}/init.mp4" media="${addressOf(name)}/$Number$.m4s"/>` +
    `<Representation id="${name}" ${representation}/></AdaptationSet>`;
  return (
    `<MPD xmlns="urn:mpeg:dash:schema:mpd:2011" ${state} minBufferTime="PT2S"><Period id="1" start="PT0S">` +
    track('video', '360', 'bandwidth="90000" codecs="avc1.4d401e" width="640" height="360"') +
    track('audio', 'en', `bandwidth="64000" codecs="${audioCodec}" audioSamplingRate="48000"`) +
    `</Period></MPD>`
  );
};

/**
 * Both addresses are prefixes that the representation's id completes: one ending in `film-`
 * becomes `film-720`, and the default for sound becomes `tone-en`.
 */
export const dashManifest = (duration: number, videoAddress: string, audioAddress = `${media}/tone-`) => {
  // The player replaces `$RepresentationID$`, so one template serves all renditions of a set, and
  // the ids below must stay equal to the track names.
  const template = (address: string) =>
    `<SegmentTemplate timescale="1" duration="${fragmentLength}" startNumber="0" ` +
    `initialization="${address}$RepresentationID$/init.mp4" media="${address}$RepresentationID$/$Number$.m4s"/>`;
  const pictures = renditions.map(
    ({name, width, height, bandwidth, codec}) =>
      `<Representation id="${name}" bandwidth="${bandwidth}" codecs="${codec}" width="${width}" height="${height}" frameRate="25"/>`,
  );
  // Each language is a set of its own, because players switch freely between the representations
  // within one set.
  const sounds = audioLanguages.map(
    language =>
      `<AdaptationSet contentType="audio" mimeType="audio/mp4" lang="${language}" segmentAlignment="true">` +
      `<Role schemeIdUri="urn:mpeg:dash:role:2011" value="main"/>${template(audioAddress)}` +
      `<Representation id="${language}" bandwidth="64000" codecs="${audioCodec}" audioSamplingRate="48000"/></AdaptationSet>`,
  );
  // Subtitles are whole files instead of fragments, found relative to the manifest.
  const texts = subtitleLanguages.map(
    language =>
      `<AdaptationSet contentType="text" mimeType="text/vtt" lang="${language}">` +
      `<Role schemeIdUri="urn:mpeg:dash:role:2011" value="subtitle"/>` +
      `<Representation id="text-${language}" bandwidth="256"><BaseURL>${language}.vtt</BaseURL></Representation></AdaptationSet>`,
  );
  // Each sheet counts as one segment of 250 seconds, so second 600 is on sheet 2. Width and height
  // are those of the full sheet, 1600 by 900; the tile value tells players how to divide it.
  const seekPictures =
    `<AdaptationSet contentType="image" mimeType="image/svg+xml"><SegmentTemplate timescale="1" duration="${sheetLength}" ` +
    `startNumber="0" media="sheet-$Number$.svg"/><Representation id="seek" bandwidth="2000" ` +
    `width="${sheet.width * sheet.columns}" height="${sheet.height * sheet.rows}">` +
    `<EssentialProperty schemeIdUri="http://dashif.org/guidelines/thumbnail_tile" value="${sheet.columns}x${sheet.rows}"/>` +
    `</Representation></AdaptationSet>`;
  return (
    `<?xml version="1.0" encoding="UTF-8"?><MPD xmlns="urn:mpeg:dash:schema:mpd:2011" type="static" ` +
    `profiles="urn:mpeg:dash:profile:isoff-live:2011" minBufferTime="PT2S" mediaPresentationDuration="PT${duration}S">` +
    `<Period id="1" start="PT0S"><AdaptationSet contentType="video" mimeType="video/mp4" segmentAlignment="true" ` +
    `startWithSAP="1" par="16:9">${template(videoAddress)}${pictures.join('')}</AdaptationSet>` +
    `${sounds.join('')}${texts.join('')}${seekPictures}</Period></MPD>`
  );
};
