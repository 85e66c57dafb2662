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
  findMatchingSubtitleTrack,
  getDefaultSubtitlesTrack,
  type Track,
  type TrackList,
} from './tracks';

const TAG = 'PlaybackController';

const noTracks: TrackList = {tracks: [], currentTrack: -1};

/** Who comes back to the same media after a call or a lost network finds the subtitles as he left them. */
let lastChoice: {profileId: string | undefined; media: MediaObject | undefined; track: Track} | undefined;

interface Owner extends Pick<PlaybackEventProvider, 'notify'> {
  readonly playerType: PlayerType;
  getCurrentMedia(): MediaObject | undefined;
  getDefaultAudioTrack(): Track | undefined;
}

/** The audio and subtitle tracks of one playback, and the choice among them. */
export class TrackChoice {
  private audioLanguages = noTracks;
  private subtitleLanguages = noTracks;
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
    const track = this.owner.getDefaultAudioTrack();
    if (!track) return;
    this.setCurrentAudioLanguageTrack(this.owner.playerType, track).catch((error: unknown) => {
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
    this.owner.notify(PlayerEvent.SubtitlesChanged, record);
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
    const isOwn = lastChoice?.profileId === mw.customer.currentProfile?.id;
    if (isOwn && lastChoice?.media?.equals(this.owner.getCurrentMedia()))
      this.lastSubtitleTrackSelectedByUser ??= lastChoice.track;
    return this.lastSubtitleTrackSelectedByUser
      ? findMatchingSubtitleTrack(tracks, this.lastSubtitleTrackSelectedByUser)
      : getDefaultSubtitlesTrack(tracks);
  }

  setCurrentSubtitleTrack(playerType: PlayerType, track: Track): Promise<unknown> {
    this.lastSubtitleTrackSelectedByUser = track;
    lastChoice = {profileId: mw.customer.currentProfile?.id, media: this.owner.getCurrentMedia(), track};
    return this.setCurrentSubtitleTrackImpl(playerType, track);
  }

  private async setCurrentSubtitleTrackImpl(
    playerType: PlayerType,
    {language, type}: Track,
  ): Promise<unknown> {
    const player = await getPlayerModule();
    return player.setCurrentSubtitleTrack(playerType, language, type);
  }
}
