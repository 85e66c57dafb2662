/*
 * Offers the calls of a playback controller while having no stream behind them. Starting,
 * switching the view and blocking are rejected, and most other actions resolve or return without
 * effect. The current media, volume and mute state are kept, however, so getPlaybackParameters can
 * report them. One shared instance serves all callers, so that state is common to them.
 */
import {Error, Errors, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ContentType} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PlaybackController} from '../PlaybackController';
import {PlaybackEventProvider} from '../PlaybackEventProvider';
import type {PlaybackParameters} from '../PlaybackParameters';
import {getContentType} from '../playbackUtils';
import {PlayerEvent} from '../PlayerEvent';

const TAG = 'InvalidPlayer';

/**
 * Has to stand above the class: the static instance is built while the class is being evaluated,
 * and its fields read this constant at that moment. Moved below, it would throw a ReferenceError
 * on load.
 */
const doNothing = async (): Promise<undefined> => undefined;
/**
 * Both language getters hand out this same object, so a caller that changed it would change it for
 * everyone.
 */
const noTracks = {tracks: [], currentTrack: -1};

/**
 * Stands for the absence of a player: while nothing plays, and for what cannot be played. It answers like a controller
 * that has not started, without the weight of one: there is one from the application's first moment on.
 */
export class InvalidPlayer extends PlaybackEventProvider {
  private static readonly instance = new InvalidPlayer();

  readonly allowInternalRestart = true;
  private currentMedia: MediaObject | undefined;
  private contentType = ContentType.UNKNOWN;
  private volume = 1;
  private audioMuted = false;

  private constructor() {
    super();
  }

  static getInstance(): InvalidPlayer {
    return this.instance;
  }

  /**
   * The rest parameter takes its types from the controller's own initialize and names only the
   * third argument, the one that is logged.
   */
  async initialize(...[, , parameters]: Parameters<PlaybackController['initialize']>): Promise<never> {
    Log.debug(TAG, 'initialize', parameters);
    throw Errors.PlayerNotSupportedSource;
  }

  async changeParameters(change: PlaybackParameters): Promise<undefined> {
    Log.debug(TAG, 'changeParameters', change);
  }

  async stop(): Promise<void> {
    Log.debug(TAG, 'stop');
  }

  async switchPlayerView(): Promise<never> {
    throw new Error(ErrorType.InvalidParameter, 'Calling switchPlayerView before initialize is forbidden');
  }

  async setPCBlocked(): Promise<never> {
    throw Errors.PlayerNotStarted;
  }

  setCurrentMedia(media: MediaObject | undefined): void {
    this.currentMedia = media;
    // Media without a content type, or no media at all, gives UNKNOWN, so getContentType has a
    // value to return in either case.
    this.contentType = getContentType(media) ?? ContentType.UNKNOWN;
  }

  getCurrentMedia = () => this.currentMedia;
  getContentType = () => this.contentType;

  getPlaybackParameters(): PlaybackParameters {
    const {audioMuted, contentType, currentMedia, volume} = this;
    // The division turns milliseconds into the seconds used for positions: 5400000 becomes 5400.
    const duration = MediaUtils.getMediaDuration(currentMedia, contentType) / 1000;
    return {beginPosition: 0, endPosition: 0, duration, playRate: 1, position: 0, volume, audioMuted};
  }

  async setVolume(volume: number): Promise<undefined> {
    // Kept although nothing is playing: getPlaybackParameters returns it and listeners are told,
    // just as with the mute state below.
    this.volume = volume;
    this.notify(PlayerEvent.VolumeChanged, {volume});
  }

  async setAudioMuted(audioMuted: boolean): Promise<undefined> {
    this.audioMuted = audioMuted;
    this.notify(PlayerEvent.AudioMuteChange, {audioMuted});
  }

  isAudioMuted = () => this.audioMuted;
  isPCBlocked = () => false;
  isRewinding = () => false;
  getRewindDirection = () => undefined;
  getPosition = () => 0;
  getPlayerViewId = () => 0;
  getPlaybackStartTime = () => null;
  getPlaybackLimitations = () => ({});
  getAudioLanguages = () => noTracks;
  getSubtitleLanguages = () => noTracks;
  maxForwardSkipOffset = () => undefined;
  getPostrollAdPosition = () => undefined;

  // There is nothing that these could change.
  connect = () => {};
  disconnect = () => {};
  cancelInitialize = () => {};
  setBlocked = () => {};
  setLogLevel = () => {};
  findPlace = doNothing;
  setDebugViewEnabled = doNothing;
  restartInternally = doNothing;
  startRewind = doNothing;
  stopRewind = doNothing;
  startNativeSeekGesture = doNothing;
  endNativeSeekGesture = doNothing;
  cancelNativeSeekGesture = doNothing;
  getBufferedRanges = doNothing;
  updateThumbnail = doNothing;
  setCurrentAudioLanguageTrack = doNothing;
  setCurrentSubtitleTrack = doNothing;
}
