/*
 * Keeps the audio and subtitle tracks that the native player reports for one playback, and selects
 * among them. Reports are stored, passed on to the owner's listeners and may then lead to an
 * automatic selection; the viewer's own choices are remembered first and then sent to the player.
 * The remembered choices are shared by all instances, so a later playback of the same media finds
 * them. A selection does not touch the stored lists: the current track changes only with the
 * player's next report.
 */
import {Log} from '@/foundation/core/log';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {getPlayerModule} from '@/platform/player';
import type {NativeEventPayloads} from '@/platform/player/NativePlayerModule';
import type {PlaybackEventProvider} from '../PlaybackEventProvider';
import {PlayerEvent} from '../PlayerEvent';
import type {PlayerType} from '../PlayerType';
import {
  areTrackListsEqual,
  areTracksEqual,
  findMatchingSubtitleTrack,
  getDefaultSubtitlesTrack,
  isCcTrack,
  type Track,
  type TrackList,
} from './tracks';

const TAG = 'PlaybackController';

/**
 * Index -1 finds no track, so the current audio track is undefined until the first report.
 */
const noTracks: TrackList = {tracks: [], currentTrack: -1};

type Kind = 'audio' | 'subtitles';

/** What the profile itself asks for: a choice stands until that changes. */
const getSettings = (kind: Kind, hasCaptions = mw.customer.currentProfile?.ccEnabled): string => {
  // Serialised so that snapshots compare by value; the id keeps another profile from taking over
  // the choice.
  const {id, audioLanguage, subtitleLanguage} = mw.customer.currentProfile ?? {};
  return JSON.stringify([id, kind === 'audio' ? audioLanguage : [subtitleLanguage, hasCaptions]]);
};

interface Choice {
  media: MediaObject | undefined;
  track: Track;
  /** As they were, and as the choice itself leaves them: it switches captions on or off. */
  settings: string[];
}

/** Who comes back to the same media after a call or a lost network finds sound and subtitles as he left them. */
const lastChoices: Partial<Record<Kind, Choice>> = {};

interface Owner extends Pick<PlaybackEventProvider, 'notify'> {
  readonly playerType: PlayerType;
  getCurrentMedia(): MediaObject | undefined;
  getDefaultAudioTrack(): Track | undefined;
}

/** The audio and subtitle tracks of one playback, and the choice among them. */
export class TrackChoice {
  private audioLanguages = noTracks;
  private subtitleLanguages = noTracks;
  /**
   * Only the first report leads to a selection; without this flag every later one, even one that
   * follows from a selection, would select again.
   */
  private waitingForAudioTracks = true;
  private lastSubtitleTrackSelectedByUser: Track | undefined;

  constructor(private readonly owner: Owner) {}

  getAudioLanguages(): TrackList {
    return this.audioLanguages;
  }

  getCurrentAudioTrack(): Track | undefined {
    return this.audioLanguages.tracks[this.audioLanguages.currentTrack];
  }

  onAudioLanguagesChanged(record: NativeEventPayloads['audioLanguagesChanged']): void {
    this.audioLanguages = record.audioLanguageList;
    this.owner.notify(PlayerEvent.AudioLanguagesChanged, record);
    if (!this.waitingForAudioTracks) return;
    this.waitingForAudioTracks = false;
    // The remembered choice goes before the owner's default; with neither, the player keeps what
    // it has.
    const track = this.findChosenAudioTrack() ?? this.owner.getDefaultAudioTrack();
    if (!track) return;
    // Goes past keepChoice, so an automatic selection is not remembered as the viewer's.
    this.setCurrentAudioLanguageTrackImpl(this.owner.playerType, track).catch((error: unknown) => {
      Log.error(TAG, 'Unable to set current audio track', error);
    });
  }

  private findChosenAudioTrack(): Track | undefined {
    const {tracks} = this.audioLanguages;
    const chosen = this.getLastChoice('audio');
    if (!chosen) return undefined;
    // A language may come in several codecs.
    return tracks.find(track => areTracksEqual(track, chosen)) ?? findMatchingSubtitleTrack(tracks, chosen);
  }

  setCurrentAudioLanguageTrack(playerType: PlayerType, track: Track): Promise<unknown> {
    // Kept before the player answers, so the choice stands even if the player fails to apply it.
    this.keepChoice('audio', track);
    return this.setCurrentAudioLanguageTrackImpl(playerType, track);
  }

  private async setCurrentAudioLanguageTrackImpl(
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
    this.owner.notify(PlayerEvent.SubtitlesChanged, record);
    // Compares the tracks without the current index: a selection changes only that index, and
    // reacting to it would select again and override the viewer.
    if (!areTrackListsEqual(previous.tracks, this.subtitleLanguages.tracks)) this.selectSubtitleTrack();
  }

  private selectSubtitleTrack(): void {
    const track = this.getSubtitleTrackSelectedByUser();
    if (!track) return;
    this.setCurrentSubtitleTrackImpl(this.owner.playerType, track).catch((error: unknown) => {
      Log.error(TAG, 'selectSubtitleTrack: Unable to set subtitle track:', error);
    });
  }

  /** What stands for the viewer's last choice, else what the profile asks for. */
  private getSubtitleTrackSelectedByUser(): Track | undefined {
    const {tracks} = this.subtitleLanguages;
    this.lastSubtitleTrackSelectedByUser ??= this.getLastChoice('subtitles');
    // A choice without a match in this list selects nothing; the profile's default is only for a
    // viewer who has made no choice.
    return this.lastSubtitleTrackSelectedByUser
      ? findMatchingSubtitleTrack(tracks, this.lastSubtitleTrackSelectedByUser)
      : getDefaultSubtitlesTrack(tracks);
  }

  setCurrentSubtitleTrack(playerType: PlayerType, track: Track): Promise<unknown> {
    this.lastSubtitleTrackSelectedByUser = track;
    this.keepChoice('subtitles', track);
    return this.setCurrentSubtitleTrackImpl(playerType, track);
  }

  private async setCurrentSubtitleTrackImpl(
    playerType: PlayerType,
    {language, type}: Track,
  ): Promise<unknown> {
    const player = await getPlayerModule();
    return player.setCurrentSubtitleTrack(playerType, language, type);
  }

  private keepChoice(kind: Kind, track: Track): void {
    // Two snapshots, because choosing a track may switch the profile's captions. With captions
    // off, choosing a caption track stores the settings with false and with true, so the choice
    // holds before and after the switch. For audio both are the same.
    const settings = [getSettings(kind), getSettings(kind, isCcTrack(track))];
    lastChoices[kind] = {media: this.owner.getCurrentMedia(), track, settings};
  }

  private getLastChoice(kind: Kind): Track | undefined {
    const {media, settings = [], track}: Partial<Choice> = lastChoices[kind] ?? {};
    // Without a stored choice the settings are an empty list, so nothing matches; a choice made
    // while no media was current is not found either.
    return settings.includes(getSettings(kind)) && media?.equals(this.owner.getCurrentMedia())
      ? track
      : undefined;
  }
}
