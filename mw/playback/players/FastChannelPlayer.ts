/*
 * Starts a channel only after its guide has been asked what is on now. initialize sets up the
 * event updater and waits for its answer: with a programme the inherited start runs and
 * beforeStart marks the stream as started, without one the player counts as initialized but has no
 * stream. Afterwards onNewEPGEvent keeps event tracking on for as long as an update brings no
 * event.
 */
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isChannel} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {StartRequest} from '../PlaybackController';
import type {PlaybackParameters} from '../PlaybackParameters';
import {PlayerEvent} from '../PlayerEvent';
import type {MediaUpdate} from '../PlayerEvents';
import type {PlayerType} from '../PlayerType';
import {FastChannelEventUpdater} from '../updaters/FastChannelEventUpdater';
import {LiveBasePlayer} from './LiveBasePlayer';

const TAG = 'FastChannelPlayer';

/** Plays a channel that exists on the network only. In a gap of its guide there is no stream to start. */
export class FastChannelPlayer extends LiveBasePlayer<FastChannelEventUpdater> {
  private playbackStarted = false;

  constructor(playerType: PlayerType) {
    super(playerType, FastChannelEventUpdater);
  }

  override async initialize(
    viewId: number,
    media: MediaObject | undefined,
    playbackParameters: PlaybackParameters,
  ): Promise<NativePlayerAnswer> {
    if (!isChannel(media)) throw new Error(ErrorType.InvalidParameter, 'Not supported media');
    this.viewId = viewId;
    this.setCurrentMedia(media);
    this.eventUpdaterHandler.initialize(media);
    const updater = this.eventUpdater;
    if (!updater) throw new Error(ErrorType.UnknownError, 'Event updater not initialized');
    // Has to be set before the wait below. The flag stays with the updater: startPlayback sends
    // the host's player forcePCUnlock false.
    updater.setForcePCUnlock(!!playbackParameters.forcePCUnlock);
    await updater.waitForUpdate(DateUtils.getSeconds(new Date()));
    this.throwIfOver();
    const currentEvent = updater.getCurrentEvent();
    if (!currentEvent) return this.waitForProgramme(playbackParameters);

    Log.info(TAG, 'Got current event, proceeding initialization');
    this.notify(PlayerEvent.FastChannelInitialized, {currentEvent});
    // The view may have been switched meanwhile.
    const answer = await super.initialize(this.viewId, media, playbackParameters);
    // The inherited onNewEPGEvent passes an event on only once `initialized` is set, so the one
    // found before the start is handed over here.
    this.updateYouboraParameters(currentEvent);
    return answer;
  }

  /** Before the stream there is nothing to hide: the start does it. */
  override async setPCBlocked(blocked: boolean): Promise<unknown> {
    return this.playbackStarted ? super.setPCBlocked(blocked) : this.onChangePCBlocked(blocked);
  }

  protected override async beforeStart(request: StartRequest): Promise<void> {
    // From here on setPCBlocked acts on the stream. The updater was already set up in initialize,
    // so this override leaves out the inherited setup.
    this.playbackStarted = true;
    this.eventUpdaterHandler.beforeStart(request);
  }

  protected override isHiddenAtStart(): boolean {
    // The programme is known by now, so a start hides the picture only while that programme is
    // blocked.
    return super.isHiddenAtStart() && this.pcBlocked;
  }

  protected override onNewEPGEvent(update: MediaUpdate | undefined): void {
    Log.debug(TAG, 'onNewEPGEvent', update);
    super.onNewEPGEvent(update);
    if (update?.event) this.eventUpdater?.stopTrackEventChange();
    else this.eventUpdater?.startTrackEventChange();
  }

  /**
   * Ends the start without a stream, which the id -1 tells the caller. The closing
   * onNewEPGEvent(undefined) is what turns event tracking on.
   */
  private waitForProgramme({position}: PlaybackParameters): NativePlayerAnswer {
    Log.info(TAG, 'Current event is not available');
    this.initialized = true;
    this.notify(PlayerEvent.Initialize, {position});
    this.notify(PlayerEvent.FastChannelInitialized);
    this.onNewEPGEvent(undefined);
    return {streamId: -1};
  }
}
