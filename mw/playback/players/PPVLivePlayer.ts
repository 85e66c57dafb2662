/*
 * Ties the stream of a channel to the right to watch the programme on air. loadEntitlement waits
 * for the guide and refuses a programme that is not bought; initialize turns that refusal into a
 * start without a stream. Each later update passes onNewEPGEvent, which stops a running stream
 * when the right is lost and asks for a restart when it is there again. The event updater outlives
 * such stops, and only the public stop ends it.
 */
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {isChannel, PlaybackStopReason} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import type {NativeEventPayloads, NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {StartRequest} from '../PlaybackController';
import type {PlaybackLimitations} from '../PlaybackLimitations';
import type {PlaybackParameters} from '../PlaybackParameters';
import type {PlaybackStopInfo} from '../PlaybackStopInfo';
import {PlayerEvent} from '../PlayerEvent';
import type {MediaUpdate} from '../PlayerEvents';
import {LiveEventUpdaterHandler} from '../updaters/LiveEventUpdaterHandler';
import {PPVLiveEventUpdater} from '../updaters/PPVLiveEventUpdater';
import {LivePlaybackController} from './LivePlaybackController';

const TAG = 'PPVLivePlayer';

/**
 * No known event means no playback. A programme that is not sold singly is allowed, one that is
 * needs the entitlement.
 */
const isPlaybackAllowed = (event: EventObject | null | undefined): boolean =>
  !!event && (!event.isPPV || event.isEntitled);

/**
 * Plays a channel whose programmes are sold one by one. It stops before one that the customer has not bought and goes on
 * following the guide.
 */
export class PPVLivePlayer extends LivePlaybackController {
  /**
   * Blocked until told otherwise: as long as this holds, a start is hidden and muted unless
   * parental control is disabled.
   */
  override pcBlocked = true;
  private playbackStarted = false;
  /** Also without a stream: before a programme that the customer has not bought. */
  private isStartOver = false;
  private readonly eventUpdaterHandler = new LiveEventUpdaterHandler(
    PPVLiveEventUpdater,
    this,
    update => this.onNewEPGEvent(update),
    doNothing,
  );

  override async initialize(
    viewId: number,
    media: MediaObject | undefined,
    playbackParameters: PlaybackParameters,
  ): Promise<NativePlayerAnswer> {
    try {
      return await super.initialize(viewId, media, playbackParameters);
    } catch (error) {
      // Only the missing entitlement is a normal outcome; every other error goes to the caller.
      // The updater keeps running, so a later programme can still bring the stream.
      if (!(error instanceof Error) || error.type !== ErrorType.PlaybackPPVEventNotEntitled) throw error;
      Log.warn(TAG, 'loadEntitlement:', error);
      return {streamId: -1};
    } finally {
      // Until this is set onNewEPGEvent asks for no restart. An update that arrives while
      // loadEntitlement is still waiting would otherwise request a second start during the first.
      this.isStartOver = true;
    }
  }

  override async stop(info: PlaybackStopInfo): Promise<void> {
    Log.debug(TAG, 'stop', info.reason);
    this.eventUpdaterHandler.stop();
    await this.internalStop(info);
  }

  override positionChanged(record: NativeEventPayloads['positionChanged']): void {
    const position = record.position || this.getDefaultPosition();
    super.positionChanged({...record, position});
    if (!this.isRewinding()) this.eventUpdaterHandler.eventUpdater?.triggerUpdate(position);
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    return {allowRestart: false, allowPause: false, allowSkipBackward: false, allowRewind: false};
  }

  override convertParameters(change: PlaybackParameters): PlaybackParameters {
    // Position and skip are taken out, so a seek sent to this player moves nothing; this matches
    // the limitations above.
    const {position: _position, skip: _skip, ...converted} = super.convertParameters(change);
    return converted;
  }

  /** Behind the paywall there is no stream to tell. */
  override async setAudioMuted(audioMuted: boolean): Promise<NativePlayerAnswer | undefined> {
    if (this.playbackStarted) return super.setAudioMuted(audioMuted);
    // Keeps the wish in the parameters and tells the listeners, though there is no stream to pass
    // it to.
    this.playbackParameters.audioMuted = audioMuted;
    this.notify(PlayerEvent.AudioMuteChange, {audioMuted});
    return undefined;
  }

  /** Before the stream there is nothing to hide: the start does it. */
  override async setPCBlocked(blocked: boolean): Promise<unknown> {
    return this.playbackStarted ? super.setPCBlocked(blocked) : this.onChangePCBlocked(blocked);
  }

  protected override async loadEntitlement(
    media: MediaObject,
    {forcePCUnlock = false}: PlaybackParameters,
  ): Promise<Playable> {
    if (!isChannel(media)) throw new Error(ErrorType.InvalidParameter, 'loadEntitlement: Channel not set');
    this.eventUpdaterHandler.initialize(media);
    const updater = this.eventUpdaterHandler.eventUpdater;
    updater?.setForcePCUnlock(forcePCUnlock);
    // The entitlement can be judged only after this wait, as the current event comes from the
    // updater. Without an updater the event is undefined and the start is refused.
    await updater?.waitForUpdate(DateUtils.getSeconds(new Date()));
    // Also in a short hole of the guide behind what was bought.
    if (isPlaybackAllowed(updater?.getCurrentEvent())) return media;
    throw new Error(
      ErrorType.PlaybackPPVEventNotEntitled,
      'customer do not have entitlement to play PPV event',
    );
  }

  protected override async beforeStart(request: StartRequest): Promise<void> {
    // The updater was set up in loadEntitlement, so it only has to be given the request here.
    this.playbackStarted = true;
    this.eventUpdaterHandler.beforeStart(request);
  }

  protected override async startPlayback(request: StartRequest): Promise<NativePlayerAnswer> {
    const hideVideo = !isPCDisabled() && this.pcBlocked;
    const mute = !!request.playbackParameters.mute || hideVideo;
    const playbackParameters = {...request.playbackParameters, forcePCUnlock: false, hideVideo, mute};
    try {
      return await super.startPlayback({...request, playbackParameters});
    } finally {
      // Runs after a failed start as well, so the programme's data is updated in either case.
      const event = this.eventUpdaterHandler.eventUpdater?.getCurrentEvent();
      if (event) this.updateYouboraParameters(event);
    }
  }

  /** The guide is still followed. */
  protected override stopOnSessionError(info: PlaybackStopInfo): Promise<void> {
    return this.internalStop(info);
  }

  private async internalStop(info: PlaybackStopInfo): Promise<void> {
    Log.debug(TAG, 'internalStop', info.reason);
    // Set before the first await, so it holds as soon as the method is called: a further blocked
    // update does not stop twice, and parental control no longer addresses the stream.
    this.playbackStarted = false;
    await super.stop(info);
  }

  private onNewEPGEvent(update: MediaUpdate | undefined): void {
    const event = update?.event;
    const blocked = !isPlaybackAllowed(event);
    // Assigned before the notifications, so a listener that reads it from the player gets the
    // product of this event.
    this.allowingProduct = event?.getAllowingProduct();
    this.notify(PlayerEvent.MediaUpdate, update);
    this.notify(PlayerEvent.BlockedByPayPerView, {blocked, event, channel: this.currentMedia});
    const updater = this.eventUpdaterHandler.eventUpdater;
    if (blocked) {
      if (this.playbackStarted) this.stopForWantOfEntitlement();
      // Tracking runs while playback is blocked and is turned off below once a programme may be
      // played.
      updater?.startTrackEventChange();
      return;
    }
    updater?.stopTrackEventChange();
    if (!this.isStartOver) return;
    if (!this.playbackStarted) {
      Log.debug(TAG, 'onNewEPGEvent: PlaybackRestartIsNeeded');
      // The player does not start itself again; it passes itself along and leaves the restart to
      // whoever listens.
      this.notify(PlayerEvent.PlaybackRestartIsNeeded, this);
    }
    if (event) this.updateYouboraParameters(event);
  }

  private stopForWantOfEntitlement(): void {
    Log.debug(TAG, 'onNewEPGEvent: user lost entitlement to PPV event: stop playback');
    // Goes through internalStop, as the public stop would end the updater and no later programme
    // could be noticed. Nobody awaits the result, so a failure is caught and logged here.
    this.internalStop({reason: PlaybackStopReason.PayPerViewEntitlement}).catch((error: unknown) => {
      Log.error(TAG, 'onNewEPGEvent: could not stop playback', error);
    });
  }
}
