/*
 * Sends changes of the running stream to the host's player and records what was accepted. A
 * caller's change passes through `changeParameters`, which gathers skips, `convertParameters`,
 * which fits positions to the adverts, and `setParameters`, which informs the rewinder. It ends in
 * `setPlayerModuleParameters`, which calls the player and sends the events. The rewinder's own
 * changes enter at that last step. That step needs a view, and `changeParameters` needs an
 * accepted start as well.
 */
import {CancelResponse, isCancelResponse} from '@/foundation/core/async';
import {Errors} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {ContentType} from '@/foundation/domain';
import {isAndroid, isChromecast, isIOS, isTVOS, isWeb} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {getPlayerModule} from '@/platform/player';
import type {BufferedRange, NativePlayerAnswer, Thumbnail} from '@/platform/player/NativePlayerModule';
import {toNativePlayerError} from './nativeFailure';
import type {PlaybackParameters} from './PlaybackParameters';
import {PlayerEvent} from './PlayerEvent';
import type {PlayerLogLevel} from './PlayerLogLevel';
import type {PlayerType} from './PlayerType';
import {PositionControls} from './PositionControls';
import {PlaybackRewinderEvent, type PlaybackRewinder} from './rewinder/PlaybackRewinder';
import type {RewindDirection} from './rewinder/RewindDirection';
import {SetBasedPlaybackRewinder} from './rewinder/SetBasedPlaybackRewinder';

const TAG = 'PlaybackController';

/** The part of a controller that changes the running stream: seeks, pauses, volume, hiding the picture. */
export abstract class ParameterControls extends PositionControls {
  /** The host's view that plays the stream; 0 for none. */
  viewId = 0;
  /** The host's player has accepted the start. */
  initialized = false;
  /** The picture is hidden by parental control. */
  pcBlocked = false;
  isDebugViewEnabled = false;
  /** The stream can go back to its start; else a restart opens it anew. */
  allowInternalRestart = true;
  protected readonly playbackRewinder: PlaybackRewinder;
  /** Stopped or called off: what still runs of the start may open no stream and keep no session. */
  protected isOver = false;
  /** The view in which the stream was started; `viewId` may have changed meanwhile. */
  protected streamViewId = 0;
  private accumulatedSkip = 0;
  /** The skip in flight, and the one that follows it with all that were asked for meanwhile. */
  private promiseChain: Promise<NativePlayerAnswer | undefined> | undefined;

  constructor(playerType: PlayerType, contentType: ContentType) {
    super(playerType, contentType);
    // Built after the fields of this class are set but before those of a subclass, so an override
    // of the methods called here cannot count on its own fields.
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

  /** Skips that come while one is in flight go together as the next one; nothing else waits. */
  async changeParameters(change: PlaybackParameters): Promise<NativePlayerAnswer | undefined> {
    Log.debug(TAG, 'changeParameters', change);
    // There is no queue for early changes: before the host has accepted the start, the caller gets
    // a rejection.
    if (!this.initialized) throw Errors.PlayerNotStarted;
    const {skip, ...others} = change;
    if (skip === undefined) return this.setParameters(this.convertParameters(change));
    if (this.promiseChain) {
      // With one skip in flight, further skips of 10 and -5 add up to 5 and go out as a single
      // skip of 5 once the first has ended.
      this.accumulatedSkip += skip;
      const hasOthers = Object.values(others).some(value => value !== undefined);
      // Other values in the same change do not wait; they are sent now without the skip, and the
      // caller gets the answer to them. A caller with a skip alone gets the promise of the chain,
      // which settles after the gathered skip too.
      return hasOthers ? this.setParameters(this.convertParameters(others)) : this.promiseChain;
    }
    this.promiseChain = this.sendSkip(change);
    return this.promiseChain;
  }

  private async sendSkip(change: PlaybackParameters): Promise<NativePlayerAnswer | undefined> {
    let answer: NativePlayerAnswer | undefined;
    try {
      answer = await this.setParameters(this.convertParameters(change));
    } finally {
      // Cleared before the gathered skip is sent, or `changeParameters` would take that one for a
      // skip that has to wait and never send it.
      this.promiseChain = undefined;
      const skip = this.accumulatedSkip;
      this.accumulatedSkip = 0;
      // Sent even when the first skip failed; that failure is still thrown afterwards, unless this
      // skip fails with its own. A sum of 0, as from 10 and -10, sends nothing.
      if (skip !== 0) answer = await this.changeParameters({skip});
    }
    return answer;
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
    const info = this.adSession?.info;
    // Without initialized advert data, and while rewinding, position and skip go out as they came.
    if (!info?.initialized || this.isRewinding()) return converted;
    const held = this.getPosition();
    if (change.position !== undefined) {
      const target = info.mapToAbsolutePosition(change.position);
      // Only a move forward is checked for adverts. Held at 100 with a target of 500, an advert
      // start of 300 becomes the position sent; if none is found, 500 is sent.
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
      // A skip stays relative. Held at 100, a skip of 60 aims at 160, and an advert start of 130
      // shortens it to 30. Backward skips are not shortened.
      const adStart = this.maxForwardSkipOffset(held + change.skip, held);
      if (adStart !== undefined) converted.skip = adStart - held;
    }
    return converted;
  }

  async setParameters(parameters: PlaybackParameters): Promise<NativePlayerAnswer> {
    // The player gets the change only after the rewinder has dealt with it; if that fails, nothing
    // is sent.
    await this.playbackRewinder.updateParameters(parameters);
    return this.setPlayerModuleParameters(parameters);
  }

  /** Past the rewinder, whose own seeks must not end it. */
  async setPlayerModuleParameters(parameters: PlaybackParameters): Promise<NativePlayerAnswer> {
    // Checked ahead of the try, so without a view neither `beforeSetParameters` nor
    // `afterSetParameters` runs.
    if (!this.viewId) {
      Log.warn(TAG, 'Cannot apply parameters, missing viewId');
      throw Errors.PlayerNotStarted;
    }
    try {
      await this.beforeSetParameters(parameters);
      const answer = await this.sendToPlayer(parameters);
      Log.debug(TAG, 'setParameters succeeded', answer);
      // Comes after the player's answer, so a change that failed sets no play rate and sends no
      // Seek event.
      this.applyChangedParameters(parameters);
      this.notify(PlayerEvent.ParametersChanged, parameters);
      return answer;
    } catch (failure) {
      const error = toNativePlayerError(failure);
      // A cancelled call is thrown on like any other failure, but is not logged as an error.
      if (!isCancelResponse(error)) Log.error(TAG, 'setParameters failed', error);
      throw error;
    } finally {
      this.afterSetParameters(parameters);
    }
  }

  private async sendToPlayer(parameters: PlaybackParameters): Promise<NativePlayerAnswer> {
    const player = await getPlayerModule();
    if (parameters.url) {
      // A URL opens a stream. The check follows the wait for the player module, so that a stop
      // which came during that wait still prevents the opening.
      this.throwIfOver();
      this.streamViewId = this.viewId;
    }
    return player.setParameters(this.viewId, parameters);
  }

  protected throwIfOver(): void {
    if (this.isOver) throw new CancelResponse();
  }

  protected async beforeSetParameters({hideVideo, position}: PlaybackParameters): Promise<void> {
    if (hideVideo !== undefined) this.onChangePCBlocked(hideVideo);
    // Noted before the player moves, so that the Seek event sent afterwards can tell which
    // position was left.
    if (position !== undefined) this.playbackParameters.positionBeforeSeek = this.playbackParameters.position;
  }

  protected applyChangedParameters({playRate, position}: PlaybackParameters): void {
    if (playRate !== undefined) this.playbackParameters.playRate = playRate;
    // Compared with undefined because 0 is a real target: `restartInternally` seeks there.
    if (position === undefined) return;
    const {positionBeforeSeek} = this.playbackParameters;
    this.notify(PlayerEvent.Seek, {positionBeforeSeek, position});
  }

  /**
   * A hook for subclasses, called after success and failure alike.
   */
  protected afterSetParameters(_parameters: PlaybackParameters): void {}

  restartInternally(): Promise<NativePlayerAnswer | undefined> {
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
      // Set only once the player has accepted, so a failure leaves the earlier volume on record.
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
    // While parental control hides the picture, the player is not asked and the answer has stream
    // id 0. The viewer's wish is still recorded below, and `setPCBlocked` reads it when the block
    // ends.
    if (this.pcBlocked) {
      Log.debug(TAG, `setAudioMuted:${muted} skipped, audio muted by PC`);
    } else {
      try {
        answer = await this.changeParameters({mute: muted});
      } catch (error) {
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
    // For a viewer who has not muted, the sound follows the block both ways. Otherwise `mute` is
    // left out, so that lifting the block does not turn the sound on.
    if (!this.isAudioMuted()) parameters.mute = blocked;
    try {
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
    // Removes a wait left by an earlier change, so that blocking again before the sound arrives
    // does not announce the state twice.
    this.off(PlayerEvent.AudioEnabled, this.notifyVideoHidden);
    // Android shows the picture only once the sound is there.
    if (isAndroid && !this.pcBlocked && !this.isAudioMuted()) {
      this.once(PlayerEvent.AudioEnabled, this.notifyVideoHidden);
    } else {
      this.notifyVideoHidden();
    }
  }

  /**
   * An arrow function in a field, so that `once` and `off` are given the same function and `this`
   * stays bound. It reads `pcBlocked` when it runs, not when it is registered.
   */
  protected readonly notifyVideoHidden = (): void => {
    Log.debug(TAG, 'notifyVideoHidden: Setting video to', this.pcBlocked ? 'hidden' : 'visible');
    this.notify(PlayerEvent.VideoHidden, this.pcBlocked);
  };

  async setDebugViewEnabled(enabled: boolean): Promise<void> {
    // Stored first, so that a wish from before the start is kept although no call is made.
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
    // Only the web player outside Chromecast is told. The caller does not wait, and a failure is
    // just logged.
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
    // Other platforms resolve with undefined, as does a player module without the operation.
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
      // Addressed by player type, so neither a view nor an accepted start is checked here.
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
    // The viewer's position is mapped when there is an advert session and taken as it is when
    // there is none.
    const target = this.adSession?.info.mapToAbsolutePosition(position) ?? position;
    const {endPosition = 0} = this.getPlaybackParametersProvider().getPlaybackParameters();
    const player = await getPlayerModule();
    // Keeps the request below the end of the stream: with an end of 600, a target of 600 or more
    // asks for 599.
    return player.updateThumbnail(this.playerType, Math.min(target, endPosition - 1));
  }
}
