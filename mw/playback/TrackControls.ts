/*
 * Keeps the audio and subtitle lists that the player reported last and decides which track to ask
 * it for. A report is stored first, then passed on to listeners, then used for a choice. The
 * default audio track is requested after the first report alone, subtitles again whenever their
 * tracks change. The setters merely send a request to the native player; the lists kept here
 * change with its next report.
 */
import {Log} from '@/foundation/core/log';
import {getPlayerModule} from '@/platform/player';
import type {NativeEventPayloads} from '@/platform/player/NativePlayerModule';
import {PlaybackEventProvider} from './PlaybackEventProvider';
import {PlayerEvent} from './PlayerEvent';
import type {PlayerType} from './PlayerType';
import {
  areTrackListsEqual,
  findMatchingSubtitleTrack,
  getDefaultAudioTrack,
  getDefaultSubtitlesTrack,
  type Track,
  type TrackList,
} from './tracks/tracks';

const TAG = 'PlaybackController';

/**
 * An index of -1 lies outside the array, so getCurrentAudioTrack gives undefined until the player
 * has reported.
 */
const noTracks: TrackList = {tracks: [], currentTrack: -1};

/** The part of a controller that chooses audio and subtitles. */
export abstract class TrackControls extends PlaybackEventProvider {
  private audioLanguages = noTracks;
  private subtitleLanguages = noTracks;
  private waitingForAudioTracks = true;
  private lastSubtitleTrackSelectedByUser: Track | undefined;

  constructor(readonly playerType: PlayerType) {
    super();
  }

  getAudioLanguages(): TrackList {
    return this.audioLanguages;
  }

  getCurrentAudioTrack(): Track | undefined {
    return this.audioLanguages.tracks[this.audioLanguages.currentTrack];
  }

  getDefaultAudioTrack(): Track | undefined {
    return getDefaultAudioTrack(this.audioLanguages.tracks);
  }

  onAudioLanguagesChanged(record: NativeEventPayloads['audioLanguagesChanged']): void {
    this.audioLanguages = record.audioLanguageList;
    // The new list is already stored here, so a listener that calls getAudioLanguages gets the
    // same one.
    this.notify(PlayerEvent.AudioLanguagesChanged, record);
    if (!this.waitingForAudioTracks) return;
    // Cleared before a track is looked for: a first list without a default uses up the automatic
    // choice too. Later reports never override what has been chosen since.
    this.waitingForAudioTracks = false;
    const track = this.getDefaultAudioTrack();
    if (!track) return;
    this.setCurrentAudioLanguageTrack(this.playerType, track).catch((error: unknown) => {
      Log.error(TAG, 'Unable to set current audio track', error);
    });
  }

  async setCurrentAudioLanguageTrack(
    playerType: PlayerType,
    {language, type, codec}: Track,
  ): Promise<unknown> {
    const player = await getPlayerModule();
    return player.setCurrentAudioTrack(playerType, language, type, codec);
  }

  getSubtitleLanguages(): TrackList {
    return this.subtitleLanguages;
  }

  onSubtitlesChanged(record: NativeEventPayloads['subtitlesChanged']): void {
    const previous = this.subtitleLanguages;
    this.subtitleLanguages = record.subtitleLanguageList;
    this.notify(PlayerEvent.SubtitlesChanged, record);
    // Compares the tracks but not currentTrack, so a report that merely confirms a new selection
    // does not set off another.
    if (!areTrackListsEqual(previous.tracks, this.subtitleLanguages.tracks)) this.selectSubtitleTrack();
  }

  selectSubtitleTrack(): void {
    const track = this.getSubtitleTrackSelectedByUser();
    if (!track) return;
    this.setCurrentSubtitleTrackImpl(this.playerType, track).catch((error: unknown) => {
      Log.error(TAG, 'selectSubtitleTrack: Unable to set subtitle track:', error);
    });
  }

  /** What stands for the viewer's last choice, else what the profile asks for. */
  getSubtitleTrackSelectedByUser(): Track | undefined {
    const {tracks} = this.subtitleLanguages;
    // The remembered track comes from an earlier list, so its counterpart in the present one is
    // looked up. The default is asked for only while no choice is remembered.
    return this.lastSubtitleTrackSelectedByUser
      ? findMatchingSubtitleTrack(tracks, this.lastSubtitleTrackSelectedByUser)
      : getDefaultSubtitlesTrack(tracks);
  }

  setCurrentSubtitleTrack(playerType: PlayerType, track: Track): Promise<unknown> {
    // Remembered before the player answers, so the choice outlasts a failed request and a changed
    // list. selectSubtitleTrack goes round this method, or an automatic choice would pass for the
    // viewer's.
    this.lastSubtitleTrackSelectedByUser = track;
    return this.setCurrentSubtitleTrackImpl(playerType, track);
  }

  async setCurrentSubtitleTrackImpl(playerType: PlayerType, {language, type}: Track): Promise<unknown> {
    const player = await getPlayerModule();
    return player.setCurrentSubtitleTrack(playerType, language, type);
  }
}
