/*
 * Ties a live player to an event updater that follows the channel's guide. beforeStart sets the
 * updater up, stops and rewinding positions are passed to its handler before the base class acts
 * on them, and each update comes back through onNewEPGEvent. That method tells the listeners about
 * the programme and about what the viewer may do with it, since the limitations can depend on the
 * event.
 */
import {isChannel} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {NativeEventPayloads} from '@/platform/player/NativePlayerModule';
import type {StartRequest} from '../PlaybackController';
import type {PlaybackStopInfo} from '../PlaybackStopInfo';
import {PlayerEvent} from '../PlayerEvent';
import type {MediaUpdate} from '../PlayerEvents';
import type {PlayerType} from '../PlayerType';
import type {LiveEventUpdater, LiveEventUpdaterOptions} from '../updaters/LiveEventUpdater';
import {LiveEventUpdaterHandler} from '../updaters/LiveEventUpdaterHandler';
import {LivePlaybackController} from './LivePlaybackController';

/** A live player that knows from the guide what it plays. */
export abstract class GuidedLivePlayer<
  U extends LiveEventUpdater = LiveEventUpdater,
> extends LivePlaybackController {
  protected eventUpdater: U | undefined;
  protected readonly eventUpdaterHandler: LiveEventUpdaterHandler<U>;

  constructor(playerType: PlayerType, updater: new (options: LiveEventUpdaterOptions) => U) {
    super(playerType);
    // The arrow function looks up onNewEPGEvent at each call, so a subclass's override is what
    // runs. The last callback keeps `eventUpdater` in step with the handler.
    this.eventUpdaterHandler = new LiveEventUpdaterHandler(
      updater,
      this,
      update => this.onNewEPGEvent(update),
      eventUpdater => {
        this.eventUpdater = eventUpdater;
      },
    );
  }

  override stop(info: PlaybackStopInfo): Promise<void> {
    this.eventUpdaterHandler.stop();
    return super.stop(info);
  }

  override onStopped(record: NativeEventPayloads['stopped']): void {
    this.eventUpdaterHandler.onStopped();
    super.onStopped(record);
  }

  override onRewindingPositionChanged(change: {position: number}): void {
    this.eventUpdaterHandler.onRewindingPositionChanged(change);
    super.onRewindingPositionChanged(change);
  }

  /** A live event is on no channel: it has neither a guide nor parental control. */
  protected override async beforeStart(request: StartRequest): Promise<void> {
    // Returning here leaves `eventUpdater` unset, so code that uses it has to cope with undefined.
    if (!isChannel(this.currentMedia)) return;
    this.eventUpdaterHandler.initialize(this.currentMedia);
    this.eventUpdaterHandler.beforeStart(request);
  }

  protected onNewEPGEvent(update: MediaUpdate | undefined): void {
    this.notify(PlayerEvent.MediaUpdate, update);
    this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
    // Only an explicit false starts the lookup; an undefined hasTstv does not. The result is not
    // awaited, so the update itself is not held up.
    if (update?.event?.hasTstv === false) void this.lookForTimeShift(update.event);
    if (update?.event && this.initialized) this.updateYouboraParameters(update.event);
  }

  private async lookForTimeShift(event: EventObject): Promise<void> {
    await mw.catalog.readTimeShift(event);
    // The programme may have changed during the wait. Comparing the object itself keeps a late
    // answer for the previous event from announcing limitations again.
    if (event.hasTstv && this.eventUpdater?.getCurrentEvent() === event)
      this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
  }
}
