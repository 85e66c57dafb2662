/*
 * Decides which track a single key press leads to, from a snapshot of the tracks and without
 * touching the player. Undefined means that there is nothing to switch to.
 */
import {Log} from '@/foundation/core/log';
import {areLanguagesEqual, NormalizedLanguageCode} from '@/mw/playback/tracks/languages';
import {areTracksEqual, isCcTrack, type Track} from '@/mw/playback/tracks/tracks';
import type {PlayerTracksInfo} from './PlayerTracksInfo';

const TAG = 'PlayerLanguageController';

/** After the last one comes the first. */
export function getNextAudioTrack(info: PlayerTracksInfo): Track | undefined {
  const tracks = info.getAudioTracks();
  const current = info.getCurrentAudioTrack();
  // With two tracks and the second one current, (1 + 1) % 2 is 0, the first again. indexOf finds
  // the current track because it comes from the same list.
  return current && tracks.length > 1 ? tracks[(tracks.indexOf(current) + 1) % tracks.length] : undefined;
}

/** The captions that go with what is heard, or "off" when they are on. */
export function getToggledCcTrack(info: PlayerTracksInfo): Track | undefined {
  const tracks = info.getSubtitleTracks();
  const captions = tracks.filter(isCcTrack);
  const heard = info.getCurrentAudioTrack()?.language;
  const matching =
    captions.find(({language}) => !!heard && areLanguagesEqual(language, heard)) ??
    captions.find(({language}) => language === NormalizedLanguageCode.Empty);
  if (!matching) {
    Log.warn(TAG, 'toggleCC: found no CC track');
    return undefined;
  }

  const current = info.getCurrentSubtitleTrack();
  // Ordinary subtitles or other captions are replaced by the matching ones; only when those are
  // already on does the key turn them off.
  if (!current || !areTracksEqual(matching, current)) return matching;
  const off = tracks.find(({language}) => language === NormalizedLanguageCode.Off);
  if (off) Log.debug(TAG, 'toggleCC: turning off CC');
  else Log.error(TAG, 'toggleCC: found no track that turns CC off');
  return off;
}
