/*
 * Takes one media from its entitlement through playback, CDN and ad sessions to a running stream,
 * passes changes to the host's player and ends the sessions at the stop. Changes go through
 * `changeParameters`, `convertParameters` and `setParameters`; the host's reports come in through
 * the `on...` methods and leave through `notify`. `playbackParameters` holds the stream's own
 * positions, ads included, and `getPlaybackParameters` converts them for the viewer. `initialize`
 * has to succeed before `changeParameters` accepts anything. `stop` and `cancelInitialize` close
 * `sessions`, which the steps of a start check after waiting, so that a late answer opens no
 * stream.
 */
import {cancelablePipeline, CancelResponse, isCancelResponse} from '@/foundation/core/async';
import {Error, Errors, ErrorType, mapNativeError} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {PlaybackStopReason, type ContentType} from '@/foundation/domain';
import {RequestHeadersKeys, UserAgent} from '@/foundation/http';
import {MediaUtils} from '@/foundation/media';
import {isAndroid, isChromecast, isIOS, isTVOS, isVidaa, isWeb} from '@/foundation/platform';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import type {Product} from '@/mw/model/media/Product';
import {mw} from '@/mw/mw';
import {youboraParameters, type YouboraContentParameters} from '@/mw/reporting/youboraParameters';
import {getPlayerModule} from '@/platform/player';
import type {
  BufferedRange,
  NativeEventPayloads,
  NativePlayerAnswer,
  Thumbnail,
} from '@/platform/player/NativePlayerModule';
import {fetchCode} from '@/platform/restart/fetchCode';
import type {Ad} from './ads/Ad';
import {AdBreakType, type AdBreak} from './ads/AdBreak';
import {findAd, limitByAds, toViewerPositions} from './ads/adsAtPosition';
import type {AdSession} from './ads/AdSession';
import {AdSessionManagerFactory} from './ads/AdSessionManagerFactory';
import type {AdvertisementFields} from './ads/advertisementHeaders';
import type {CDNSession} from './cdn/CDNSession';
import {CDNSessionManagerFactory} from './cdn/CDNSessionManagerFactory';
import type {ContentLocation} from './ContentLocation';
import {NativePlayerError, toNativePlayerError} from './nativeFailure';
import {NetworkConnectionStateListener} from './NetworkConnectionStateListener';
import {PlaybackEventProvider} from './PlaybackEventProvider';
import type {PlaybackLimitations} from './PlaybackLimitations';
import type {NamedPlace, PlaybackParameters, PlaybackParametersProvider} from './PlaybackParameters';
import type {PlaybackStopInfo} from './PlaybackStopInfo';
import {PlayerError} from './PlayerError';
import {PlayerEvent} from './PlayerEvent';
import type {PlayerLogLevel} from './PlayerLogLevel';
import type {PlayerType} from './PlayerType';
import {PlaybackRewinderEvent, type PlaybackRewinder} from './rewinder/PlaybackRewinder';
import {RewindDirection} from './rewinder/RewindDirection';
import {SetBasedPlaybackRewinder, type PlaybackPositionModifier} from './rewinder/SetBasedPlaybackRewinder';
import {getSessionTerminationReason, OpenSessions} from './sessions/OpenSessions';
import type {PlaybackSession} from './sessions/PlaybackSession';
import {PlaybackSessionEvent} from './sessions/PlaybackSessionEvent';
import {SkipQueue} from './SkipQueue';
import {TrackChoice} from './tracks/TrackChoice';
import {getDefaultAudioTrack, type Track, type TrackList} from './tracks/tracks';

const TAG = 'PlaybackController';

type Notifier = (event: PlayerEvent, payload?: unknown) => void;

/**
 * `url` is the one to open: the ad session's, or the CDN session's where there is no ad session.
 * It can differ from what the playable names.
 */
export interface StartRequest {
  url: string;
  playable: Playable;
  playbackParameters: PlaybackParameters;
}

/** What the steps of one start hand on. */
interface Start {
  media: MediaObject;
  playable: Playable;
  playbackParameters: PlaybackParameters;
  /** The first stream has failed: this one comes from the back office. */
  isFallback: boolean;
}

/** Plays one media in one view of the host's player, from its start to its stop. */
export class PlaybackController extends PlaybackEventProvider implements PlaybackParametersProvider {
  currentMedia: MediaObject | undefined;
  /** Ads are taken out of this content's positions. */
  adReportingRequired = false;
  /** Somebody has asked for the limitations. */
  playbackLimitationsSet = false;
  /** The host's view that plays the stream; 0 for none. */
  viewId = 0;
  /** The host's player has accepted the start. */
  initialized = false;
  /** The picture is hidden by parental control. */
  pcBlocked = false;
  isDebugViewEnabled = false;
  /** The stream can go back to its start; else a restart opens it anew. */
  allowInternalRestart = true;
  readonly needsNetwork: boolean = true;
  protected readonly playbackRewinder: PlaybackRewinder;
  /** The view in which the stream was started; `viewId` may have changed meanwhile. */
  protected streamViewId = 0;
  playable: Playable | undefined;
  /** The product that entitles the playable. */
  allowingProduct: Product | undefined;
  /** What the host's player plays: its `ready` and `stopped` count for this stream only. */
  url = '';
  /** Of the stop under way. */
  stopReason: PlaybackStopReason | undefined;
  protected readonly networkConnectionStateListener = new NetworkConnectionStateListener();
  private notifier: Notifier | undefined;
  /** Not by the end of the content, nor by something that covers the picture. */
  private isPausedByViewer = false;
  /** Whoever moves back from the end goes on with it. */
  private playRateAtEnd: number | undefined;
  /** As last told: during trick play the host's own positions are not. */
  private toldPosition = 0;
  advertisementHeaders: Record<string, string> | undefined;

  /**
   * Counts as the stream does: a position of 60 behind 20 seconds of ads stays 60 here and is 40
   * for the viewer.
   */
  playbackParameters: PlaybackParameters = {
    beginPosition: 0,
    endPosition: 0,
    duration: 0,
    playRate: 1,
    position: 0,
    volume: 1,
    audioMuted: false,
  };

  /**
   * Holds the playback, CDN and ad sessions. Once it is closed, `isOver` is true and the waiting
   * steps of a start give up.
   */
  protected readonly sessions = new OpenSessions();
  private readonly tracks = new TrackChoice(this);
  /**
   * Conversion happens when a change is sent, not when it is asked for, so a skip that has waited
   * is checked against the position and the ads of that moment.
   */
  private readonly skips = new SkipQueue(
    change => this.setParameters(this.convertParameters(change)),
    change => this.changeParameters(change),
  );

  static getSessionTerminationReason = getSessionTerminationReason;

  constructor(
    readonly playerType: PlayerType,
    public contentType: ContentType,
  ) {
    super();
    // Clears the viewer's pause as well, or `positionChanged` would set an ad that stands at the
    // end going again.
    const onEnd = () => {
      this.playbackParameters.playRate = 0;
      this.isPausedByViewer = false;
    };
    this.on(PlayerEvent.EndOfContent, () => {
      // Has to run before `onEnd` sets the rate to 0. With `??=` a repeated end keeps the first
      // value: 1 is put by, the held rate becomes 0, and the next end does not replace the 1.
      this.playRateAtEnd ??= this.playbackParameters.playRate;
      onEnd();
    });
    this.on(PlayerEvent.Stopped, onEnd);
    // Both getters are called while this constructor runs. A subclass that overrides them cannot
    // read its own fields at that time, since those are set after `super` returns; it has to read
    // them later, inside the functions it hands out.
    const rewinder = new SetBasedPlaybackRewinder(
      this.getPlaybackParametersProvider(),
      change => this.setPlayerModuleParameters(this.convertParameters(change)),
      this,
      this.getPlaybackPositionModifier(),
    );
    rewinder.on(PlaybackRewinderEvent.Rewinding, change => this.onRewinding(change));
    rewinder.on(PlaybackRewinderEvent.PositionChanged, change => this.onRewindingPositionChanged(change));
    rewinder.on(PlaybackRewinderEvent.Stopped, () => this.onRewindingStopped());
    this.playbackRewinder = rewinder;
  }

  get session(): PlaybackSession | undefined {
    return this.sessions.held.playback;
  }

  get cdnSession(): CDNSession | undefined {
    return this.sessions.held.cdn;
  }

  get adSession(): AdSession | undefined {
    return this.sessions.held.ad;
  }

  protected get isOver(): boolean {
    return this.sessions.isClosed;
  }

  // Audio and subtitles

  getAudioLanguages(): TrackList {
    return this.tracks.getAudioLanguages();
  }

  getCurrentAudioTrack(): Track | undefined {
    return this.tracks.getCurrentAudioTrack();
  }

  getDefaultAudioTrack(): Track | undefined {
    return getDefaultAudioTrack(this.getAudioLanguages().tracks);
  }

  onAudioLanguagesChanged(record: NativeEventPayloads['audioLanguagesChanged']): void {
    this.tracks.onAudioLanguagesChanged(record);
  }

  setCurrentAudioLanguageTrack(playerType: PlayerType, track: Track): Promise<unknown> {
    return this.tracks.setCurrentAudioLanguageTrack(playerType, track);
  }

  getSubtitleLanguages(): TrackList {
    return this.tracks.getSubtitleLanguages();
  }

  onSubtitlesChanged(record: NativeEventPayloads['subtitlesChanged']): void {
    this.tracks.onSubtitlesChanged(record);
  }

  setCurrentSubtitleTrack(playerType: PlayerType, track: Track): Promise<unknown> {
    return this.tracks.setCurrentSubtitleTrack(playerType, track);
  }

  // Where playback is

  getPosition(): number {
    return this.playbackParameters.position ?? 0;
  }

  /** As the viewer sees them: without ads, or within the ad that plays. */
  getPlaybackParameters(): PlaybackParameters {
    return {...this.playbackParameters, ...this.mapPositionParameters(this.playbackParameters)};
  }

  /**
   * For parts that count in the stream's own positions, such as the rewinder. The inner
   * `getPlaybackParameters` hands out the held object itself and not a copy, so writing to it
   * would change the controller.
   */
  getPlaybackParametersProvider(): PlaybackParametersProvider {
    return {getPosition: () => this.getPosition(), getPlaybackParameters: () => this.playbackParameters};
  }

  getPlaybackPositionModifier(): PlaybackPositionModifier {
    // There is no offset here. A subclass whose host counts from another origin can override this;
    // `toNotification` and `getPostrollAdPosition` pass their positions through it.
    return {removeOffset: position => position};
  }

  mapPositionParameters(parameters: PlaybackParameters): PlaybackParameters {
    const {position} = parameters;
    if (position === undefined || !this.adSession || !this.adReportingRequired) {
      // Without ads to take out, the duration alone is laid over the held values. Dividing by 1000
      // gives seconds: 5400000 becomes 5400.
      return {duration: MediaUtils.getMediaDuration(this.currentMedia, this.contentType) / 1000};
    }
    return toViewerPositions(this.adSession, position, parameters);
  }

  /** The start of the last ad that must be watched between the two positions. */
  maxForwardSkipOffset(target: number, from = this.getPosition()): number | undefined {
    // With such an ad at 30, going from 10 to 80 gives 30. Undefined means that nothing holds the
    // move up, also where there is no ad session.
    return this.adSession?.info.findForwardSkippedAd(from, target)?.timeOffset;
  }

  /** Of the content, as `changeParameters` takes it. */
  getPostrollAdPosition(): number | undefined {
    const info = this.adSession?.info;
    const postroll = info?.adBreaks.find(({type}) => type === AdBreakType.PostRoll);
    if (!info || !postroll) return undefined;
    // Goes the opposite way to `convertParameters`: if 41 seconds of ads come before a postroll at
    // 130.2, the result is about 89.2, which `changeParameters` maps back.
    const position = this.getPlaybackPositionModifier().removeOffset(postroll.timeOffset);
    return Math.max(info.mapToUserPosition(position), 0);
  }

  positionChanged({beginPosition, endPosition, position = 0}: NativeEventPayloads['positionChanged']): void {
    const held = this.playbackParameters;
    const {position: oldPosition} = held;
    const {ad, adBreak} = findAd(this.adSession, position);
    // Worked out before listeners are told, since they may change the rate or the trick play. An
    // ad that must be watched does not stay paused, unless the viewer is winding backwards.
    const isPausedInForcedAd =
      !!ad &&
      !ad.isSkippable &&
      this.isPausedByViewer &&
      this.getRewindDirection() !== RewindDirection.FastBackwards;
    Object.assign(held, {beginPosition, endPosition, position});
    this.notifyPositionChanged(oldPosition, ad, adBreak);
    if (isPausedInForcedAd) {
      // Not awaited, so the report is finished without the host's answer. Until that has come the
      // viewer's pause still stands, and a further report from the same ad asks again.
      this.changeParameters({playRate: 1}).catch((error: unknown) => {
        Log.error(TAG, 'positionChanged: could not resume the ad', error);
      });
    }
    Log.ta(TAG, 'positionChanged', position);
  }

  notifyPositionChanged(
    oldPosition: number | undefined,
    ad: Ad | undefined,
    adBreak: AdBreak | undefined,
  ): void {
    // During trick play the held position still follows the host, but the positions of the
    // rewinder are the ones told.
    if (!this.isRewinding()) this.notifyPosition(oldPosition, ad, adBreak);
  }

  onRewindingPositionChanged({position}: {position: number}): void {
    const oldPosition = this.playbackParameters.position;
    // Written before telling, because `notifyPosition` and the limitations read the held value.
    this.playbackParameters.position = position;
    const {ad, adBreak} = findAd(this.adSession, position);
    this.notifyPosition(oldPosition, ad, adBreak);
  }

  getPlaybackLimitations(): PlaybackLimitations {
    this.playbackLimitationsSet = true;
    const {position} = this.playbackParameters;
    const granted = this.session?.getCurrentAsset()?.playbackLimitations;
    // With no position there is no ad to look for, so a copy of what the session's asset grants is
    // the answer.
    if (position === undefined) return {...granted};
    return limitByAds(
      granted,
      this.adSession,
      position,
      this.getRewindDirection() === RewindDirection.FastBackwards,
    );
  }

  private notifyPosition(
    oldPosition: number | undefined,
    ad: Ad | undefined,
    adBreak: AdBreak | undefined,
  ): void {
    const info = this.adSession?.info;
    // Compares with the position last told, not the one last held: during trick play the host may
    // have moved the held one to 31, inside an ad, while 29 was told, and the entry would go
    // unnoticed. An old position of 0 or undefined counts as a beginning, at which the limitations
    // are told in any case.
    const told = oldPosition && this.toldPosition;
    // Renewed before the events go out, so that a listener which causes another report finds the
    // current value.
    this.toldPosition = this.getPosition();
    if (
      !told ||
      info?.findAdBreakInPosition(told) !== adBreak ||
      info?.findAdInPosition(told, adBreak) !== ad
    ) {
      Log.debug(TAG, 'progressing into/from ads, sending PlaybackLimitationsChanged');
      // Goes out before the position, so that listeners know the new permissions when it arrives.
      this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
    }
    const {beginPosition, endPosition, position, ad: playingAd} = this.getPlaybackParameters();
    this.notify(PlayerEvent.PositionChanged, {beginPosition, endPosition, position, ad: playingAd});
  }

  // Changes of the running stream

  async changeParameters(change: PlaybackParameters): Promise<NativePlayerAnswer | undefined> {
    Log.debug(TAG, 'changeParameters', change);
    // The start itself does not come this way: `startPlayback` calls `setParameters` directly, as
    // `initialized` is still false then.
    if (!this.initialized) throw Errors.PlayerNotStarted;
    return this.skips.add(change);
  }

  /** From what a caller asks, in the viewer's positions, to what the host's player is sent. */
  convertParameters(change: PlaybackParameters): PlaybackParameters {
    Log.debug(TAG, 'convertParameters', change);
    const converted: PlaybackParameters = {
      ...change,
      playerType: this.playerType,
      contentType: this.contentType,
      maxVideoHeight: mw.configuration.playbackMaxResolution,
    };
    const isMove = change.position !== undefined || change.skip !== undefined;
    // A move away from the end takes the former rate along, unless the caller names one.
    // `applyChangedParameters` clears it once the host has accepted.
    if (isMove && this.playRateAtEnd !== undefined) converted.playRate ??= this.playRateAtEnd;
    const info = this.adSession?.info;
    // The rewinder's seeks are already positions of the stream, and mapping them would count the
    // ads twice.
    if (!info?.initialized || this.isRewinding()) return converted;
    const held = this.getPosition();
    if (change.position !== undefined) {
      const target = info.mapToAbsolutePosition(change.position);
      // Checked for moves forward. Held at 10 with an ad from 30 to 50, a wish for 60 is 80 in the
      // stream and ends at 30; from 80 a wish for 70 is 90 and goes through.
      const adStart = target >= held ? this.maxForwardSkipOffset(target, held) : undefined;
      if (adStart !== undefined) {
        Log.debug(
          TAG,
          `convertParameters: requested position: ${target}, skipping to position at the start of Ad: ${adStart}`,
        );
      }
      converted.position = adStart ?? target;
    }
    if (change.skip !== undefined && change.skip > 0) {
      // From 10 a skip of 60 would reach 70, past the ad at 30, so 30 - 10 = 20 is sent. Skips
      // backwards stay as they are.
      const adStart = this.maxForwardSkipOffset(held + change.skip, held);
      if (adStart !== undefined) converted.skip = adStart - held;
    }
    return converted;
  }

  async setParameters(parameters: PlaybackParameters): Promise<NativePlayerAnswer> {
    // The rewinder comes first and is awaited: where the change ends trick play, the closing seek
    // has to reach the host before the change does.
    await this.playbackRewinder.updateParameters(parameters);
    return this.setPlayerModuleParameters(parameters);
  }

  /** Past the rewinder, whose own seeks must not end it. */
  async setPlayerModuleParameters(parameters: PlaybackParameters): Promise<NativePlayerAnswer> {
    if (!this.viewId) {
      Log.warn(TAG, 'Cannot apply parameters, missing viewId');
      throw Errors.PlayerNotStarted;
    }
    try {
      // Rate and pause follow in `applyChangedParameters`, after the host has accepted. If it
      // refuses, they stay as they were and no `ParametersChanged` is told.
      await this.beforeSetParameters(parameters);
      const answer = await this.sendToPlayer(parameters);
      Log.debug(TAG, 'setParameters succeeded', answer);
      this.applyChangedParameters(parameters);
      this.notify(PlayerEvent.ParametersChanged, this.toNotification(parameters));
      return answer;
    } catch (failure) {
      const error = toNativePlayerError(failure);
      // A start that was called off comes through here too; it is thrown on, but is no failure to
      // log.
      if (!isCancelResponse(error)) Log.error(TAG, 'setParameters failed', error);
      throw error;
    } finally {
      this.afterSetParameters(parameters);
    }
  }

  /** The host's player may count from elsewhere than everybody else. */
  private toNotification(parameters: PlaybackParameters): PlaybackParameters {
    const {position} = parameters;
    if (position === undefined) return parameters;
    return {...parameters, position: this.getPlaybackPositionModifier().removeOffset(position)};
  }

  private async sendToPlayer(parameters: PlaybackParameters): Promise<NativePlayerAnswer> {
    const player = await getPlayerModule();
    // A url marks the record that opens a stream. The check follows the wait for the player
    // module, during which a stop may have come; records without a url, the stop's own among them,
    // must pass even then.
    if (parameters.url) {
      this.throwIfOver();
      this.streamViewId = this.viewId;
    }
    return player.setParameters(this.viewId, parameters);
  }

  protected throwIfOver(): void {
    if (this.isOver) throw new CancelResponse();
  }

  protected async beforeSetParameters({hideVideo, position}: PlaybackParameters): Promise<void> {
    // Set before the host is asked, so that `setAudioMuted` sees the block while the answer is
    // still due.
    if (hideVideo !== undefined) this.onChangePCBlocked(hideVideo);
    // Kept before sending, because a report of the new position may arrive while the answer is
    // awaited.
    if (position !== undefined) this.playbackParameters.positionBeforeSeek = this.playbackParameters.position;
  }

  protected applyChangedParameters({playRate, position, ignoreBookmark}: PlaybackParameters): void {
    if (playRate !== undefined) {
      this.playbackParameters.playRate = playRate;
      // Rate 0 from the viewer sets it. With `ignoreBookmark` an earlier pause stays and a new one
      // does not count; any other rate clears it.
      this.isPausedByViewer = playRate === 0 && (!ignoreBookmark || this.isPausedByViewer);
      // An accepted rate replaces the one put by at the end, so the next move goes out without it.
      this.playRateAtEnd = undefined;
    }
    if (position === undefined) return;
    const {positionBeforeSeek} = this.playbackParameters;
    this.notify(PlayerEvent.Seek, {positionBeforeSeek, position});
  }

  protected afterSetParameters(_parameters: PlaybackParameters): void {}

  restartInternally(): Promise<NativePlayerAnswer | undefined> {
    // Being an ordinary change, it also takes up the rate from before the end and is refused until
    // the start has succeeded.
    return this.changeParameters({position: 0});
  }

  startRewind(direction: RewindDirection): Promise<void> {
    return this.playbackRewinder.start(direction);
  }

  stopRewind(): Promise<void> {
    return this.playbackRewinder.stop();
  }

  isRewinding(): boolean {
    return this.playbackRewinder.isRewinding();
  }

  getRewindDirection(): RewindDirection | undefined {
    return this.playbackRewinder.getRewindDirection();
  }

  onRewinding(change: {position: number; delta: number}): void {
    this.notify(PlayerEvent.Rewinding, change);
  }

  onRewindingStopped(): void {
    this.notify(PlayerEvent.RewindStopped);
  }

  async setVolume(volume: number): Promise<NativePlayerAnswer | undefined> {
    try {
      const answer = await this.changeParameters({volume});
      // Held and told once the host has accepted; a refusal leaves the old volume.
      this.playbackParameters.volume = volume;
      this.notify(PlayerEvent.VolumeChanged, {volume});
      return answer;
    } catch (error) {
      Log.warn(TAG, 'setVolume failed', error);
      throw error;
    }
  }

  async setAudioMuted(muted: boolean): Promise<NativePlayerAnswer | undefined> {
    let answer: NativePlayerAnswer | undefined = {streamId: 0};
    // The sound is already off, so just the wish is kept. `setPCBlocked(false)` reads it later: if
    // the viewer has muted meanwhile, it sends no `mute` and the silence lasts.
    if (this.pcBlocked) {
      Log.debug(TAG, `setAudioMuted:${muted} skipped, audio muted by PC`);
    } else {
      const wasMuted = this.playbackParameters.audioMuted;
      // At once: parental control, which may speak meanwhile, leaves a muted sound alone.
      this.playbackParameters.audioMuted = muted;
      try {
        answer = await this.changeParameters({mute: muted});
      } catch (error) {
        // Takes the early assignment back, as the host has not accepted the change.
        this.playbackParameters.audioMuted = wasMuted;
        Log.error(TAG, 'setAudioMuted failed', error);
        throw error;
      }
    }
    this.playbackParameters.audioMuted = muted;
    this.notify(PlayerEvent.AudioMuteChange, {audioMuted: muted});
    return answer;
  }

  isAudioMuted(): boolean {
    return this.playbackParameters.audioMuted ?? false;
  }

  /** Hides or shows picture and sound; a sound that the viewer muted stays so. */
  async setPCBlocked(blocked: boolean): Promise<unknown> {
    const parameters: PlaybackParameters = {playerType: this.playerType, hideVideo: blocked};
    if (!this.isAudioMuted()) parameters.mute = blocked;
    try {
      // Goes to `setParameters` directly, past the check of `initialized`, so blocking does not
      // need a finished start; it does need a view.
      const answer = await this.setParameters(parameters);
      Log.debug(TAG, 'setPCBlocked succeeded', blocked);
      return answer;
    } catch (error) {
      Log.error(TAG, 'setPCBlocked failed', blocked, error);
      throw error;
    }
  }

  isPCBlocked(): boolean {
    return this.pcBlocked;
  }

  /** The screen's answer to a start that waits for parental control. */
  setBlocked(_blocked: boolean): void {}

  onChangePCBlocked(hideVideo: boolean): void {
    this.pcBlocked = hideVideo;
    this.onPCBlockedChanged();
  }

  protected onPCBlockedChanged(): void {
    // Takes away a wait left by an earlier unblocking. Otherwise the sound event after a new block
    // would tell the state once more, and two unblockings would tell it twice.
    this.off(PlayerEvent.AudioEnabled, this.notifyVideoHidden);
    // Android shows the picture only once the sound is there.
    if (isAndroid && !this.pcBlocked && !this.isAudioMuted()) {
      this.once(PlayerEvent.AudioEnabled, this.notifyVideoHidden);
    } else {
      this.notifyVideoHidden();
    }
  }

  /**
   * An arrow function in a field, so that `once` and `off` get the same function with `this`
   * bound. It reads `pcBlocked` when it is called, not when it is registered.
   */
  protected readonly notifyVideoHidden = (): void => {
    Log.debug(TAG, 'notifyVideoHidden: Setting video to', this.pcBlocked ? 'hidden' : 'visible');
    this.notify(PlayerEvent.VideoHidden, this.pcBlocked);
  };

  async setDebugViewEnabled(enabled: boolean): Promise<void> {
    // Kept in any case, because `startPlayback` reads it when the stream is opened later.
    this.isDebugViewEnabled = enabled;
    if (!this.initialized) {
      Log.debug(TAG, 'setDebugViewEnabled: left to the start', enabled);
      return;
    }
    try {
      await this.setParameters({playerType: this.playerType, enableDebugView: enabled});
    } catch (error) {
      Log.error(TAG, 'setDebugViewEnabled failed', error);
      throw error;
    }
  }

  setLogLevel(level: PlayerLogLevel): void {
    // Does nothing outside the web or on Chromecast. A player without `setLogLevel` is passed
    // over, and a failure is logged, as the caller gets no promise.
    if (!isWeb || isChromecast) return;
    getPlayerModule()
      .then(player => player.setLogLevel?.(this.playerType, level))
      .catch((error: unknown) => Log.error(TAG, 'setLogLevel failed', error));
  }

  startNativeSeekGesture(): Promise<unknown> {
    return this.runSeekGesture('startSeekGesture');
  }

  endNativeSeekGesture(): Promise<unknown> {
    return this.runSeekGesture('endSeekGesture');
  }

  cancelNativeSeekGesture(): Promise<unknown> {
    return this.runSeekGesture('cancelSeekGesture');
  }

  private async runSeekGesture(
    operation: 'startSeekGesture' | 'endSeekGesture' | 'cancelSeekGesture',
  ): Promise<unknown> {
    // Resolves to undefined on other platforms, before the player module is asked for, and also
    // where the player lacks the operation.
    if (!isIOS && !isTVOS) return undefined;
    return (await getPlayerModule())[operation]?.(this.playerType);
  }

  async getBufferedRanges(): Promise<BufferedRange[] | undefined> {
    if (!isWeb || isChromecast) return undefined;
    return (await getPlayerModule()).getBufferedRanges?.(this.playerType);
  }

  async setPlaybackBoundaries(begin: number, end: number): Promise<void> {
    try {
      const player = await getPlayerModule();
      await player.setPlaybackBoundaries(this.playerType, begin, end);
      Log.debug(TAG, 'setPlaybackBoundaries succeeded');
    } catch (failure) {
      const error = toNativePlayerError(failure);
      Log.error(TAG, 'setPlaybackBoundaries failed', error);
      throw error;
    }
  }

  async updateThumbnail(position: number): Promise<Thumbnail | undefined> {
    if (isChromecast) return undefined;
    // The caller gives the viewer's position: with 20 seconds of ads before it, 70 asks for the
    // picture at 90.
    const target = this.adSession?.info.mapToAbsolutePosition(position) ?? position;
    const {endPosition = 0} = this.getPlaybackParametersProvider().getPlaybackParameters();
    const player = await getPlayerModule();
    // Stays one second before the end: with an end of 120, a target of 125 becomes 119.
    return player.updateThumbnail(this.playerType, Math.min(target, endPosition - 1));
  }

  // The host's events

  connect(notifier: Notifier): void {
    // Until a notifier is set, events reach the controller's own listeners and nobody else.
    this.notifier = notifier;
    this.networkConnectionStateListener.initialize();
  }

  disconnect(): void {
    this.notifier = undefined;
    this.networkConnectionStateListener.uninitialize();
  }

  /** Own listeners first, then the player's, the reporters and the delivery network. */
  override notify(event: PlayerEvent, payload?: unknown): void {
    super.notify(event, payload);
    // The host may answer after the end: by then the reports are about the next playback.
    if (!this.notifier) return;
    this.notifier(event, payload);
    if (this.currentMedia) {
      boProxy.reportingManager?.handlePlayerEvent(event, payload, {
        allowingProduct: this.allowingProduct,
        playable: this.playable,
        contentType: this.contentType,
        media: this.currentMedia,
        position: this.getPosition(),
        isRewinding: this.isRewinding(),
        playbackSessionId: this.session?.id,
      });
    }
    this.cdnSession?.handlePlayerEvent(event, payload);
  }

  validateUrl(url: string | undefined): boolean {
    return url === this.url;
  }

  onAudioEnabled(value: NativeEventPayloads['audioEnabled']): void {
    this.notify(PlayerEvent.AudioEnabled, value);
  }

  onBeginOfContent({url}: NativeEventPayloads['beginOfContent']): void {
    this.notify(PlayerEvent.BeginOfContent, {media: this.currentMedia, url});
  }

  onEndOfContent({url}: NativeEventPayloads['endOfContent']): void {
    this.notify(PlayerEvent.EndOfContent, {media: this.currentMedia, url});
  }

  onBuffering(value: NativeEventPayloads['buffering']): void {
    this.notify(PlayerEvent.Buffering, value);
  }

  onBuffered(value: NativeEventPayloads['buffered']): void {
    this.notify(PlayerEvent.Buffered, value);
  }

  onBitrateChanged(value: NativeEventPayloads['bitrateChanged']): void {
    this.notify(PlayerEvent.BitrateChanged, value);
  }

  onReady(record: NativeEventPayloads['ready']): void {
    this.notify(PlayerEvent.Ready, record);
  }

  onStopped(_record: NativeEventPayloads['stopped']): void {
    this.notify(PlayerEvent.Stopped, {reason: this.stopReason, media: this.currentMedia});
    // Used up by this event: a further one from the host would otherwise carry a reason that is no
    // longer its own.
    this.stopReason = undefined;
  }

  onVisualSeekSupported(supported: boolean): void {
    this.notify(PlayerEvent.VisualSeekSupported, supported);
  }

  /** Playback goes on or not as the screens decide. */
  async onError(error: number, message?: string, extra?: unknown): Promise<void> {
    // Read before the wait for the network check, during which another media may be set.
    const media = this.currentMedia;
    // Offline, the host's error is taken for a consequence and becomes a network error that quotes
    // it.
    const cause = (await this.networkConnectionStateListener.isConnected())
      ? mapNativeError(error, message, extra)
      : offlineError(error, message);
    this.notify(PlayerEvent.Error, PlayerError.from(cause, media));
  }

  // Start and stop

  /** A fallback start calls it again, with its playable, from the last step. */
  protected readonly cancelableInitialize = cancelablePipeline(
    (media: MediaObject, playbackParameters: PlaybackParameters, fallback?: Playable) =>
      this.checkEntitlement(media, playbackParameters, fallback),
    start => this.openPlaybackSession(start),
    start => this.openCDNSession(start),
    start => this.openAdSession(start),
    start => this.startStream(start),
  );

  /** In seconds, where the start has to name any. */
  async findPlace(_place: NamedPlace, _media: MediaObject | undefined): Promise<number | undefined> {
    return undefined;
  }

  /** Answers the stream's id; -1 when there is nothing to play for now. */
  async initialize(
    viewId: number,
    media: MediaObject | undefined,
    playbackParameters: PlaybackParameters,
  ): Promise<NativePlayerAnswer> {
    // Set before the media is checked, so `switchPlayerView` is allowed even after a start that
    // has failed.
    this.viewId = viewId;
    if (!media) throw new Error(ErrorType.PlaybackSourceNotPlayable, 'No media');
    this.setCurrentMedia(media);
    return this.cancelableInitialize(media, playbackParameters);
  }

  /** Calls the start off; the stop that has to follow ends what it has opened. */
  cancelInitialize(): void {
    // Makes `throwIfOver` end a step that wakes up later, even one that is already deep inside
    // `startStream`.
    this.sessions.close();
    this.cancelableInitialize.cancel();
  }

  async stop(info: PlaybackStopInfo): Promise<void> {
    Log.debug(TAG, 'stop', info.reason);
    // Comes before any wait, so that a start still running opens no stream behind the stop.
    this.sessions.close(info.reason);
    this.allowInternalRestart = false;
    this.stopReason = info.reason;
    // Trick play has to be over before the stop goes out, or its seeks could hit the stream that
    // follows.
    await this.playbackRewinder.stop();
    await this.onStop(info, {playerType: this.playerType});
  }

  protected async onStop(info: PlaybackStopInfo, parameters: PlaybackParameters): Promise<unknown> {
    this.url = '';
    this.notify(PlayerEvent.StopRequested, info);
    try {
      // The record from `stop` names the player type and no url, which is how the host's player is
      // told to stop.
      return await this.setParameters(parameters);
    } finally {
      // Runs even when the host refuses to stop. A session still being opened has to be waited
      // for, or it would escape the ending and stay open.
      await this.sessions.waitForOpening();
      await this.sessions.end(info.reason);
    }
  }

  async switchPlayerView(viewId: number, playerType: PlayerType): Promise<NativePlayerAnswer> {
    if (!this.viewId) {
      throw new Error(ErrorType.InvalidParameter, 'Calling switchPlayerView before initialize is forbidden');
    }
    this.viewId = viewId;
    // Until the start is accepted the new id is just noted; `startStream` notices the change and
    // tries again if the old view was gone.
    if (!this.initialized) return {streamId: -1};
    const oldViewId = this.streamViewId;
    // Noted before the wait, so that a second switch meanwhile begins at the right view: from 1 to
    // 2 and then to 3 gives the pairs (1, 2) and (2, 3).
    this.streamViewId = viewId;
    try {
      const player = await getPlayerModule();
      return await player.switchPlayerView(oldViewId, viewId, playerType);
    } catch (failure) {
      const error = toNativePlayerError(failure);
      Log.error(TAG, 'switchPlayerView failed', error);
      throw error;
    }
  }

  getPlayerViewId(): number {
    return this.viewId;
  }

  getCurrentMedia(): MediaObject | undefined {
    return this.currentMedia;
  }

  setCurrentMedia(media: MediaObject | undefined): void {
    this.currentMedia = media;
  }

  getContentType(): ContentType {
    return this.contentType;
  }

  /** Only live players know it. */
  getPlaybackStartTime(): Date | null {
    return null;
  }

  protected async loadEntitlement(
    media: MediaObject,
    _playbackParameters: PlaybackParameters,
  ): Promise<Playable | undefined> {
    const playable = media.getPlayable();
    this.allowingProduct = media.getAllowingProduct(playable);
    return playable;
  }

  private async checkEntitlement(
    media: MediaObject,
    playbackParameters: PlaybackParameters,
    fallback?: Playable,
  ): Promise<Start> {
    // The first round has checked the entitlement and told `Initialize`; the fallback does neither
    // again.
    if (fallback) return {media, playbackParameters, playable: fallback, isFallback: true};
    const playable = await this.loadEntitlement(media, playbackParameters);
    this.throwIfOver();
    // Told before the playable is checked, so that a start which fails for want of one is reported
    // too.
    this.notify(PlayerEvent.Initialize, {position: playbackParameters.position});
    if (!playable) throw new Error(ErrorType.PlaybackSourceNotPlayable, 'No playable');
    this.playable = playable;
    return {media, playbackParameters, playable, isFallback: false};
  }

  protected async createPlaybackSession(playable: Playable, media: MediaObject): Promise<PlaybackSession> {
    return boProxy.playbackSessionManager.createSession({playbackParametersProvider: this, playable, media});
  }

  protected async createFallbackPlaybackSession(
    playable: Playable,
    media: MediaObject,
  ): Promise<PlaybackSession> {
    return boProxy.playbackSessionManager.createFallbackSession({
      playbackParametersProvider: this,
      playable,
      media,
    });
  }

  private async openPlaybackSession(start: Start): Promise<Start> {
    this.throwIfOver();
    this.stopReason = undefined;
    const opening = start.isFallback
      ? this.createFallbackPlaybackSession(start.playable, start.media)
      : this.createPlaybackSession(start.playable, start.media);
    // Gets the promise and not the finished session, so that a stop meanwhile can wait for the
    // opening.
    await this.sessions.keep('playback', opening);
    return start;
  }

  private async openCDNSession(start: Start): Promise<Start> {
    this.throwIfOver();
    if (!this.session) throw Errors.PlaybackSessionMissing;
    // The start position decides which of the session's assets is played; without one it is taken
    // as 0.
    const asset = this.session.getAsset(this.getAsset(start.playbackParameters.position ?? 0));
    const manager = await CDNSessionManagerFactory.getCDNSessionManager(start.media, asset);
    this.throwIfOver();
    await this.sessions.keep('cdn', manager.createSession(asset.url, {}));
    return start;
  }

  /** The index of the session's stream to play. */
  protected getAsset(_position: number): number {
    return 0;
  }

  private async openAdSession(start: Start): Promise<Start & StartRequest> {
    this.throwIfOver();
    // The ad session builds on the url that the CDN session has settled on, which is why the steps
    // run in this order.
    const url = this.cdnSession?.url;
    if (!url) throw Errors.PlaybackSessionMissing;
    // Comes before the ad session, which may be given these headers too. Undefined clears those of
    // an earlier round.
    this.advertisementHeaders = this.shouldAddAdvertisementHeaders()
      ? await this.getAdvertisementHeaders(start.playbackParameters.contentLocation)
      : undefined;
    this.throwIfOver();
    const opening = AdSessionManagerFactory.getAdSession(
      url,
      this.session?.getCurrentAsset()?.isAdvertisement ?? false,
      this.getPlaybackParametersProvider(),
      this.contentType,
      start.media,
      this.getAdSessionHeaders(),
    );
    await this.sessions.keep('ad', opening);
    const {adSession} = this;
    // With no ad session the stream is opened from the CDN url as it is.
    if (!adSession) return {...start, url};
    // Again when a later try has brought the ad breaks.
    adSession.info.on('initialized', () => {
      // A session that a fallback has replaced may still report; its ad breaks do not belong to
      // this stream.
      if (this.adSession === adSession) this.onAdSessionInitialized();
    });
    this.adReportingRequired = AdSessionManagerFactory.isReportingRequiredForContent(this.contentType);
    return {...start, url: adSession.url};
  }

  protected onAdSessionInitialized(): void {
    this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
  }

  /** Whether the stream comes from an ad server, which wants to know who watches. */
  protected shouldAddAdvertisementHeaders(): boolean {
    const {isAdvertisement} = this.session?.getCurrentAsset() ?? {};
    return isAdvertisement || AdSessionManagerFactory.isSessionNeeded(this.cdnSession?.url ?? '');
  }

  protected async getAdvertisementHeaders(
    contentLocation: ContentLocation | undefined,
  ): Promise<Record<string, string>> {
    // The import is dynamic: the code for the headers is fetched when a stream calls for them, not
    // with the controller.
    const {advertisementHeaders} = await fetchCode(() => import('./ads/advertisementHeaders'));
    return advertisementHeaders.build({
      contentLocation,
      media: this.currentMedia,
      playable: this.playable,
      session: this.session,
      addFields: fields => this.addAdditionalAdvertisementHeaders(fields),
    });
  }

  protected addAdditionalAdvertisementHeaders(_fields: AdvertisementFields): void {}

  protected getAdSessionHeaders(): Record<string, string> | undefined {
    // On other platforms the headers go with the player's requests alone, by way of
    // `startPlayback`.
    return isVidaa ? this.advertisementHeaders : undefined;
  }

  private async startStream(start: Start & StartRequest): Promise<NativePlayerAnswer> {
    const {url, playable, playbackParameters} = start;
    this.throwIfOver();
    this.url = url;
    // Remembered, because `switchPlayerView` may set another id while the host is busy.
    const {viewId} = this;
    let answer: NativePlayerAnswer;
    try {
      answer = await this.startPlayback({url, playable, playbackParameters});
    } catch (failure) {
      // A stop in the meantime outranks the failure, and no fallback is tried then.
      this.throwIfOver();
      const isViewMissing =
        failure instanceof NativePlayerError && failure.errorCode === ErrorType.NativePlayerPlayerNotFound;
      // A vanished player is worth another try if the view has changed: begun in 1 and now in 2,
      // the start repeats with the same sessions. With the same id it is treated like other
      // failures.
      if (!isViewMissing || viewId === this.viewId) return this.recover(failure, start);
      Log.info(
        TAG,
        `View id changed while starting playback from ${viewId} to ${this.viewId}. Retrying in new view id.`,
      );
      return this.startStream(start);
    }
    // The host may have accepted just as the stop came; the controller must not count as started
    // then.
    this.throwIfOver();
    // Session errors are followed from here on, when there is a stream that they could stop.
    this.session?.on(PlaybackSessionEvent.SessionError, error => this.onSessionError(error));
    this.initialized = true;
    return answer;
  }

  private async recover(failure: unknown, start: Start): Promise<NativePlayerAnswer> {
    const {type, message} = PlayerError.from(failure);
    // Checked first, since a fallback needs the network as well and the player's own error would
    // hide the cause.
    if (!(await this.networkConnectionStateListener.isConnected())) throw offlineError(type, message);
    this.throwIfOver();
    // Allows one fallback per start; without this a failing fallback could call for the next one
    // endlessly.
    if (start.isFallback) throw failure;
    if (start.playable.hasFallbackPlayback()) {
      Log.warn(TAG, 'Start playback failed, creating fallback session', failure);
      // The sessions of the failed stream end before new ones take their places.
      await this.sessions.end(PlaybackStopReason.Error);
      this.throwIfOver();
      // The third argument makes `checkEntitlement` mark this round as a fallback.
      return this.cancelableInitialize(start.media, start.playbackParameters, start.playable);
    }
    throw type === ErrorType.NativePlayerNoDVBSignal ? Errors.NativePlayerNoSignal : failure;
  }

  protected async beforeStart(_request: StartRequest): Promise<void> {}

  protected async startPlayback(request: StartRequest): Promise<NativePlayerAnswer> {
    Log.debug(TAG, 'startPlayback');
    // A place for subclasses to wait. The check after it ends a start that was stopped meanwhile.
    await this.beforeStart(request);
    this.throwIfOver();
    const parameters = this.convertParameters(request.playbackParameters);
    // Read after `beforeStart`, which has the request in hand and may have altered it.
    this.url = request.url;
    parameters.url = request.url;
    const userAgent = UserAgent.value;
    if (this.advertisementHeaders || userAgent) {
      // The user agent is spread last and so wins over an advertisement header of the same name.
      parameters.requestHeaders = {
        ...this.advertisementHeaders,
        ...(userAgent && {[RequestHeadersKeys.UserAgent]: userAgent}),
      };
    }
    const youbora = this.getYouboraParameters();
    if (youbora) parameters.youbora = youbora;
    if (this.isDebugViewEnabled) parameters.enableDebugView = true;
    // Named in each start, so that `beforeSetParameters` passes on whether the picture is hidden;
    // a value from the caller is kept.
    parameters.hideVideo ??= false;
    return this.setParameters(parameters);
  }

  protected getYouboraParameters(): YouboraContentParameters | undefined {
    const {contentType, currentMedia: media, playable, allowingProduct} = this;
    return youboraParameters.get({contentType, media, playable, allowingProduct});
  }

  /** Tells the video analytics which programme plays now. */
  updateYouboraParameters(media: MediaObject): void {
    const youbora = this.getYouboraParameters();
    if (!youbora) return;
    const contentProgram = youboraParameters.getContentProgram(media);
    if (!contentProgram) {
      Log.warn(TAG, 'updateYouboraParameters: could not update contentTitle2');
      return;
    }
    // An empty change converts to the common fields alone, without a position, so the stream gets
    // new analytics data and does not move.
    const parameters = {...this.convertParameters({}), youbora: {...youbora, contentProgram}};
    this.setParameters(parameters).catch((error: unknown) => {
      Log.error(TAG, 'updateYouboraParameters failed', error);
    });
  }

  protected async onSessionError(error: Error | undefined): Promise<void> {
    Log.error(TAG, 'onSessionError', error);
    const media = this.currentMedia;
    if (
      error?.type === ErrorType.PlaybackEntitlementIssue ||
      error?.type === ErrorType.PlaybackSessionExpired
    ) {
      // With these two errors playback ends first. A failing stop is ignored here, so that the
      // error is still told.
      await this.stopOnSessionError({reason: PlaybackStopReason.Error, error}).catch(doNothing);
    }
    this.notify(PlayerEvent.Error, error && PlayerError.from(error, media));
  }

  protected stopOnSessionError(info: PlaybackStopInfo): Promise<void> {
    // A method of its own, so that a subclass can end playback in another way.
    return this.stop(info);
  }
}

/**
 * The type names the network, while the message keeps what was reported, for example "Base error:
 * message=refused" followed by the former type.
 */
const offlineError = (type: unknown, message: string | undefined): Error =>
  new Error(ErrorType.NetworkNoConnection, `Base error: message=${message}, type=${String(type)}`);
