/*
 * Plays a channel's buffer across programme borders while everybody outside sees one programme at
 * a time. Reports of the host enter through positionChanged, which keeps them as stream positions,
 * hands them on less positionOffset and lets the LiveEventUpdater look up the programme at that
 * moment. A change of programme comes back through onNewEPGEvent, which either ends playback or
 * moves the offset and the current media. Seeks go the other way: convertParameters adds the
 * offset, then beforeSetParameters holds the seek until the guide has been asked about its target.
 * The updater exists from beforeStart until the stop.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain';
import {withinBoundaries} from '@/foundation/utils';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {NativeEventPayloads, NativePlayerAnswer, Thumbnail} from '@/platform/player/NativePlayerModule';
import type {StartRequest} from '../PlaybackController';
import type {PlaybackParameters, PlaybackParametersProvider} from '../PlaybackParameters';
import type {PlaybackStopInfo} from '../PlaybackStopInfo';
import {PlayerEvent} from '../PlayerEvent';
import type {BlockingStatus, MediaUpdate} from '../PlayerEvents';
import type {PlaybackPositionModifier} from '../rewinder/SetBasedPlaybackRewinder';
import {LiveEventUpdater, type PCManager} from '../updaters/LiveEventUpdater';
import {applyPCStatus} from './applyPCStatus';
import {PositionChangesInFlight} from './PositionChangesInFlight';
import {TstvPlayer} from './TstvPlayer';

const TAG = 'RollingBufferTSTVPlayer';

const secondsOf = (date: Date): number => date.getTime() / 1000;

/**
 * Plays a programme from the channel's buffer, and on into those that follow. The host's player counts from the start of
 * the first programme (stream positions), everybody else from the start of the current one.
 */
export class RollingBufferTSTVPlayer extends TstvPlayer implements PCManager {
  /** A restart stays in the buffer while the first programme plays. */
  override allowInternalRestart = true;
  /**
   * Undefined before a start and after a stop; positions and seeks then go through without asking
   * the guide.
   */
  private eventUpdater: LiveEventUpdater | undefined;
  /**
   * Stays the first programme for the whole playback, because its start is the zero of all stream
   * positions.
   */
  private startEvent: EventObject | undefined;
  /** The first programme was over before the start: the buffer does not grow. */
  private isStaticBuffer = false;
  /** The current programme's start as a stream position. */
  private positionOffset = 0;
  /**
   * These three hold the host's last report unchanged, as stream positions. The same values in
   * playbackParameters count from the current programme.
   */
  private playbackBeginPosition = 0;
  private playbackEndPosition = 0;
  private playbackPosition = 0;
  /**
   * Changes that the host has not finished yet. Their sum is taken as the distance from
   * playbackPosition to where they lead.
   */
  private readonly positionChanges = new PositionChangesInFlight();

  override async stop(info: PlaybackStopInfo): Promise<void> {
    Log.info(TAG, 'stop', info.reason);
    // Goes first, so that a position reported while the base is stopping no longer asks the guide.
    this.clearUpdater();
    await super.stop(info);
  }

  override onStopped(record: NativeEventPayloads['stopped']): void {
    Log.info(TAG, 'onStopped');
    // Playback can also end without a call of stop, so the updater is released here too. After a
    // stop there is none left to release.
    this.clearUpdater();
    super.onStopped(record);
  }

  override onEndOfContent({url}: NativeEventPayloads['endOfContent']): void {
    Log.info(TAG, 'onEndOfContent');
    this.notify(PlayerEvent.EndOfContent, {media: this.startEvent, url});
  }

  changePCStatus(status: BlockingStatus): Promise<void> {
    return applyPCStatus(this, status);
  }

  /** Runs while the base is being constructed: what it reads is there only later. */
  override getPlaybackParametersProvider(): PlaybackParametersProvider {
    return {
      // Gives stream positions, unlike getPosition of the player itself, and reads the fields at
      // each call.
      getPosition: () => this.playbackPosition,
      getPlaybackParameters: () => ({
        ...this.playbackParameters,
        position: this.playbackPosition,
        beginPosition: this.playbackBeginPosition,
        endPosition: this.playbackEndPosition,
      }),
    };
  }

  override getPlaybackPositionModifier(): PlaybackPositionModifier {
    // With an offset of 600, stream position 605 becomes 5.
    return {removeOffset: position => position - this.positionOffset};
  }

  override convertParameters(change: PlaybackParameters): PlaybackParameters {
    if (change.position === undefined) return super.convertParameters(change);
    // A named position wins over a skip. A skip alone is relative and needs no offset, so it
    // leaves through the line above.
    const {skip: _skip, ...others} = change;
    const converted = super.convertParameters(others);
    return {...converted, position: this.positionInStream(converted.position ?? change.position)};
  }

  /** Trick play asks, without `from`, in stream positions; a change of parameters in those of the programme. */
  override maxForwardSkipOffset(target: number, from?: number): number | undefined {
    if (from === undefined) return super.maxForwardSkipOffset(target - this.positionOffset);
    // Here the base answers with a stream position. The offset is taken off because
    // convertParameters adds it again: an ad at 700 with offset 600 gives 100, which goes out as
    // 700.
    const adStart = super.maxForwardSkipOffset(target, from);
    return adStart === undefined ? undefined : adStart - this.positionOffset;
  }

  override mapPositionParameters(parameters: PlaybackParameters): PlaybackParameters {
    const mapped = super.mapPositionParameters(parameters);
    // An ad counts from its own start, which is a stream position.
    return mapped.ad ? {...mapped, position: this.positionInStream(mapped.position ?? 0)} : mapped;
  }

  override updateThumbnail(position: number): Promise<Thumbnail | undefined> {
    return super.updateThumbnail(this.positionInStream(position));
  }

  override positionChanged({
    position,
    beginPosition = 0,
    endPosition = 0,
  }: NativeEventPayloads['positionChanged']): void {
    // Stored before anything else, because a change of programme set off at the end of this method
    // calculates from these fields.
    this.playbackBeginPosition = beginPosition;
    this.playbackEndPosition = endPosition;
    this.playbackPosition = position ?? 0;
    // Without a position playback is where it was.
    const inProgramme = position === undefined ? this.getPosition() : position - this.positionOffset;
    // In a later programme the begin is usually negative: 605 in a buffer from 0 to 1000, with
    // offset 600, is told as 5 between -600 and 400.
    super.positionChanged({
      position: inProgramme,
      beginPosition: beginPosition - this.positionOffset,
      endPosition: endPosition - this.positionOffset,
    });
    // A seek on its way has already looked up the programme at its target.
    if (this.isRewinding() || this.positionChanges.sum !== 0) return;
    this.eventUpdater?.triggerUpdate(this.positionToEpoch(inProgramme));
  }

  positionToEpoch(position: number): number {
    return (this.startEvent ? secondsOf(this.startEvent.start) : 0) + this.positionInStream(position);
  }

  positionInStream(position: number): number {
    return position + this.positionOffset;
  }

  protected override async startPlayback(request: StartRequest): Promise<NativePlayerAnswer> {
    // Comes before the base opens anything, so a source that is no programme or has no channel
    // fails without reaching the host.
    await this.beforeStart(request);
    return super.startPlayback(request);
  }

  protected override async beforeStart(request: StartRequest): Promise<void> {
    this.clearUpdater();
    const event = this.currentMedia;
    if (!isEvent(event)) {
      const message = `not supported source type: ${event?.getType()}`;
      throw new Error(ErrorType.PlayerNotSupportedSource, message);
    }
    // Decided once, at the start. A programme that ends while it plays still counts as a growing
    // buffer.
    this.isStaticBuffer = event.isPast;
    this.startEvent = event;
    const channel = mw.catalog.getChannelById(event.channelId);
    if (!channel) {
      Log.error(TAG, 'beforeStart', 'no channel to start LiveEventUpdater');
      throw new Error(ErrorType.PlayerNotSupportedSource, 'No channel data');
    }
    this.eventUpdater = new LiveEventUpdater({
      channel,
      event,
      pcManager: this,
      forcePCCheck: true,
      onNewEPGEvent: update => this.onNewEPGEvent(update),
    });
    this.eventUpdater.beforeStart(request);
  }

  protected override async beforeSetParameters(parameters: PlaybackParameters): Promise<void> {
    await super.beforeSetParameters(parameters);
    const updater = this.eventUpdater;
    if (!updater) return;
    // A lookup under way may still move positionOffset and the current programme. After waiting,
    // everything is checked from the top, since another lookup may have begun meanwhile.
    const updateInProgress = updater.getUpdateInProgress();
    if (updateInProgress) {
      await updateInProgress;
      this.throwIfOver();
      await this.beforeSetParameters(parameters);
      return;
    }
    // Added only after the waiting above, so that the repeated call does not count the change
    // twice.
    this.positionChanges.add(parameters, this.playbackPosition);
    const offset = this.positionChanges.sum;
    const isMove = parameters.position !== undefined || parameters.skip !== undefined;
    // Where the guide knows nothing the picture is hidden or shown, which must not ask the guide again.
    if (offset === 0 || !isMove) return;
    // Kept inside the buffer, in stream positions: from 6 in a buffer that begins at 0, a skip of
    // -100 leads to 0 and not to -94.
    const target = withinBoundaries(
      this.playbackBeginPosition,
      this.playbackEndPosition,
      this.playbackPosition + offset,
    );
    // The offset is taken off because positionToEpoch adds it again.
    await updater.waitForUpdate(this.positionToEpoch(target - this.positionOffset), {
      scheduledOnPositionChangeRequest: true,
    });
    this.throwIfOver();
  }

  protected override afterSetParameters(parameters: PlaybackParameters): void {
    // Until this runs, the sum can keep positionChanged from looking up the programme at the old
    // position.
    this.positionChanges.remove(parameters);
  }

  private clearUpdater(): void {
    Log.info(TAG, 'clearUpdater');
    this.eventUpdater?.release();
    this.eventUpdater = undefined;
  }

  private onNewEPGEvent(update: MediaUpdate | undefined): void {
    const event = update?.event;
    this.allowInternalRestart = false;
    // A growing buffer needs a known programme with time-shift rights. The early return leaves the
    // old programme current and announces no update. A static buffer plays on in both cases, even
    // where the guide has nothing.
    if (!this.isStaticBuffer && !event?.hasTstv) {
      Log.warn(TAG, 'onNewEPGEvent: metadata does not allow to continue playback');
      if (isEvent(this.currentMedia)) this.endOfContent(this.currentMedia);
      return;
    }
    if (event && this.startEvent) this.enterProgramme(event, this.startEvent);
    this.notify(PlayerEvent.MediaUpdate, update);
    this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
  }

  private enterProgramme(event: EventObject, startEvent: EventObject): void {
    const offset = secondsOf(event.start) - secondsOf(startEvent.start);
    // Only on leaving for a later programme than the first. It has to come before the offset and
    // the media change, so that the bookmark is that of the programme being left. Nobody waits for
    // it, and a failure is only logged.
    if (offset > 0) {
      this.updateBookmark().catch((error: unknown) => Log.error(TAG, 'pause: set bookmark error', error));
    }
    this.positionOffset = offset;
    this.adSession?.info.setPositionOffset(offset);
    // Recalculated at once, so that nobody reads the old programme's numbers until the next
    // report: 601 becomes 1 when the offset becomes 600.
    Object.assign(this.playbackParameters, {
      beginPosition: this.playbackBeginPosition - offset,
      endPosition: this.playbackEndPosition - offset,
      position: this.playbackPosition - offset,
    });
    this.setCurrentMedia(event);
    this.updateYouboraParameters(event);
  }

  private endOfContent(media: MediaObject): void {
    Log.info(TAG, 'endOfContent');
    this.notify(PlayerEvent.EndOfContent, {media, url: this.url});
  }
}
