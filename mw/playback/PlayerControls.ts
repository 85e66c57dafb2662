/*
 * Forwards playback calls to the controller held at that moment, so callers can keep one player
 * object while the controller behind it is replaced. Nothing is cached here: getters ask the
 * controller again on access, and its promises are handed back as they are, rejections included.
 * Two things are added on the way: debug logs for some calls, and the player type for track
 * changes. Being an emitter typed with `PlayerEvents`, the same object is also what listeners
 * subscribe to.
 */
import {Log} from '@/foundation/core/log';
import type {ContentType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {BufferedRange, NativePlayerAnswer, Thumbnail} from '@/platform/player/NativePlayerModule';
import {InvalidPlayer} from './players/InvalidPlayer';
import type {PlaybackController} from './PlaybackController';
import type {PlaybackLimitations} from './PlaybackLimitations';
import type {PlaybackParameters} from './PlaybackParameters';
import type {PlayerEvents} from './PlayerEvents';
import type {PlayerType} from './PlayerType';
import type {RewindDirection} from './rewinder/RewindDirection';
import type {Track, TrackList} from './tracks/tracks';

const TAG = 'Player';

/** The part of a player that is its current controller's. */
export abstract class PlayerControls extends EventEmitter<PlayerEvents> {
  /**
   * Starts as the shared `InvalidPlayer` instance, so the field is never undefined and the methods
   * below need no null check. A subclass that swaps the controller must put another object here,
   * not clear the field.
   */
  protected playbackController: PlaybackController | InvalidPlayer = InvalidPlayer.getInstance();

  /**
   * The type is fixed for the player's lifetime and does not depend on which controller is held.
   */
  constructor(readonly playerType: PlayerType) {
    super();
  }

  getCurrentMedia(): MediaObject | undefined {
    return this.playbackController.getCurrentMedia();
  }

  getPlayerViewId(): number {
    return this.playbackController.getPlayerViewId();
  }

  /**
   * May resolve with undefined, so a caller must not read the native answer unchecked.
   */
  changeParameters(parameters: PlaybackParameters): Promise<NativePlayerAnswer | undefined> {
    Log.debug(TAG, 'changeParameters', this.playerType, parameters);
    return this.playbackController.changeParameters(parameters);
  }

  getParameters(): PlaybackParameters {
    return this.playbackController.getPlaybackParameters();
  }

  startNativeSeekGesture(): Promise<unknown> {
    return this.playbackController.startNativeSeekGesture();
  }

  endNativeSeekGesture(): Promise<unknown> {
    return this.playbackController.endNativeSeekGesture();
  }

  cancelNativeSeekGesture(): Promise<unknown> {
    return this.playbackController.cancelNativeSeekGesture();
  }

  startRewind(direction: RewindDirection): Promise<void> {
    return this.playbackController.startRewind(direction);
  }

  stopRewind(): Promise<void> {
    return this.playbackController.stopRewind();
  }

  isRewinding(): boolean {
    return this.playbackController.isRewinding();
  }

  getRewindDirection(): RewindDirection | undefined {
    return this.playbackController.getRewindDirection();
  }

  getBufferedRanges(): Promise<BufferedRange[] | undefined> {
    return this.playbackController.getBufferedRanges();
  }

  getPlaybackLimitations(): PlaybackLimitations {
    return this.playbackController.getPlaybackLimitations();
  }

  getAudioLanguages(): TrackList {
    return this.playbackController.getAudioLanguages();
  }

  getSubtitleLanguages(): TrackList {
    return this.playbackController.getSubtitleLanguages();
  }

  /**
   * The controller expects the player type before the track; it is filled in here so that callers
   * cannot name another player by mistake.
   */
  setCurrentAudioLanguageTrack(track: Track): Promise<unknown> {
    Log.debug(TAG, 'setCurrentAudioLanguageTrack', track);
    return this.playbackController.setCurrentAudioLanguageTrack(this.playerType, track);
  }

  setCurrentSubtitleTrack(track: Track): Promise<unknown> {
    Log.debug(TAG, 'setCurrentSubtitleTrack', track);
    return this.playbackController.setCurrentSubtitleTrack(this.playerType, track);
  }

  /**
   * Compare the answer with undefined instead of testing its truth, because an offset of 0 is
   * falsy too.
   */
  maxForwardSkipOffset(position: number): number | undefined {
    return this.playbackController.maxForwardSkipOffset(position);
  }

  updateThumbnail(position: number): Promise<Thumbnail | undefined> {
    return this.playbackController.updateThumbnail(position);
  }

  getPostrollAdPosition(): number | undefined {
    return this.playbackController.getPostrollAdPosition();
  }

  /**
   * Read anew from the current controller on access; a value kept by the caller can go stale once
   * the controller is replaced.
   */
  get contentType(): ContentType {
    return this.playbackController.getContentType();
  }

  get playbackStartTime(): Date | null {
    return this.playbackController.getPlaybackStartTime();
  }

  get isPCBlocked(): boolean {
    return this.playbackController.isPCBlocked();
  }

  /**
   * Blocking and unblocking share one controller setter, told apart by the flag; await the promise
   * before relying on the new state.
   */
  blockPC(): Promise<unknown> {
    return this.playbackController.setPCBlocked(true);
  }

  unblockPC(): Promise<unknown> {
    return this.playbackController.setPCBlocked(false);
  }

  /**
   * Goes to a different controller method than `blockPC`, and returns nothing, so a caller cannot
   * wait for it.
   */
  setBlocked(blocked: boolean): void {
    Log.debug(TAG, 'setBlocked', blocked);
    this.playbackController.setBlocked(blocked);
  }
}
