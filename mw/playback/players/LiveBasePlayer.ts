/*
 * Lets a viewer move between a channel's live picture and its buffer. The first position after
 * Ready decides whether the buffer can be used. After that a parameter change passes
 * beforeSetParameters, which enters buffer mode and looks up the programme at the target, then
 * applyChangedParameters, which works out where playback has landed, and afterSetParameters, which
 * clears up. Position reports refresh the buffer's bounds and the programme in between.
 * EndOfNPLTVContent is the signal that leads back to live mode.
 */
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {ContentType, isChannel} from '@/foundation/domain';
import {withinBoundaries} from '@/foundation/utils';
import {mw} from '@/mw/mw';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import type {NativeEventPayloads, NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {StartRequest} from '../PlaybackController';
import type {PlaybackLimitations} from '../PlaybackLimitations';
import type {PlaybackParameters} from '../PlaybackParameters';
import {PlayerEvent} from '../PlayerEvent';
import type {PositionChange} from '../PlayerEvents';
import type {PlayerType} from '../PlayerType';
import type {LiveEventUpdater, LiveEventUpdaterOptions} from '../updaters/LiveEventUpdater';
import {GuidedLivePlayer} from './GuidedLivePlayer';
import {PositionChangesInFlight} from './PositionChangesInFlight';

const TAG = 'LiveBasePlayer';

/** Shorter buffers are not worth winding back in. */
const shortestBufferS = 300;
/** So near to the end of the buffer playback counts as live. */
const liveEdgeS = 5;

/**
 * Plays a channel from the network. A pause, a skip or a seek leaves the live edge for the channel's buffer; a seek to
 * the buffer's end leads back.
 */
export abstract class LiveBasePlayer<
  U extends LiveEventUpdater = LiveEventUpdater,
> extends GuidedLivePlayer<U> {
  /** Decided once in each playback. */
  private isNPLTVAvailable = false;
  /** Playing from the buffer. */
  private npltvMode = false;
  /**
   * Bounds of the buffer in seconds since the epoch, taken from the latest position report. An end
   * of 0 means that none is known.
   */
  private playbackBeginPosition = 0;
  private playbackEndPosition = 0;
  /**
   * Where playback stood when the latest change was sent; a skip is counted from here if
   * `arrivedAt` is not set.
   */
  private beforeSetParametersPosition = 0;
  /** Where the latest seek or skip has led, until the host's player reports a position. */
  private arrivedAt: number | undefined;
  private readonly positionChanges = new PositionChangesInFlight();
  /** As the latest change will leave it. */
  private comingPlayRate: number | undefined;

  constructor(
    playerType: PlayerType,
    updater: new (options: LiveEventUpdaterOptions) => U,
    private readonly npltvAllowed = true,
  ) {
    super(playerType, updater);
    // The nested subscription makes sure that only a position reported after Ready is taken as the
    // first one.
    this.once(PlayerEvent.Ready, () => {
      this.once(PlayerEvent.PositionChanged, change => this.onFirstPosition(change));
    });
    this.on(PlayerEvent.EndOfNPLTVContent, () => {
      // The live picture goes on without who stands still at the buffer's end.
      if (this.npltvMode && this.comingPlayRate !== 0) this.switchPlayerMode(ContentType.LIVE);
    });
  }

  override positionChanged(record: NativeEventPayloads['positionChanged']): void {
    // A position of 0 counts as missing too. It is replaced by the last known position in the
    // buffer, or by the present time when live.
    const position = record.position || this.getDefaultPosition();
    this.playbackBeginPosition = record.beginPosition ?? 0;
    this.playbackEndPosition = record.endPosition ?? 0;
    this.arrivedAt = undefined;
    super.positionChanged({...record, position});
    // A seek on its way has already looked up the programme at its target.
    if (this.isRewinding() || this.positionChanges.sum !== 0) return;
    this.eventUpdater?.triggerUpdate(position);
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    const granted = super.getPlaybackLimitations();
    const {allowRestart = true, allowPause = true, allowSkipBackward = true, allowRewind = true} = granted;
    const event = this.eventUpdater?.getCurrentEvent();
    if (!event) {
      Log.info(
        TAG,
        'Playback limitations requested before current event was fetched, omitting TSTV options.',
      );
    }
    const canWindBack = this.npltvMode || this.isNPLTVAvailable;
    return {
      allowRestart: allowRestart && !!event?.hasTstv,
      allowPause: canWindBack && allowPause,
      allowSkipBackward: canWindBack && allowSkipBackward,
      allowRewind: canWindBack && allowRewind,
      ...(this.npltvMode && {
        allowSkipForward: granted.allowSkipForward ?? true,
        allowFastForward: granted.allowFastForward ?? true,
        allowGoToLive: true,
      }),
    };
  }

  override convertParameters(change: PlaybackParameters): PlaybackParameters {
    const converted = super.convertParameters(change);
    // The first condition guards both others: without a usable buffer no change is sent as NPLTV,
    // not even a pause.
    if (this.isNPLTVAvailable && (this.npltvMode || this.shouldSwitchToNPLTVMode(converted))) {
      converted.contentType = ContentType.NPLTV;
    }
    return converted;
  }

  protected override getDefaultPosition(): number {
    return this.npltvMode ? this.getPosition() : super.getDefaultPosition();
  }

  protected override startPlayback(request: StartRequest): Promise<NativePlayerAnswer> {
    const hideVideo = this.isHiddenAtStart();
    // A hidden picture is muted as well, or the sound of a programme that may be blocked would be
    // heard.
    const mute = !!request.playbackParameters.mute || hideVideo;
    const playbackParameters = {
      ...request.playbackParameters,
      forcePCUnlock: false,
      hideVideo,
      mute,
      ...(!isChannel(this.currentMedia) && {hasEnd: true}),
    };
    return super.startPlayback({...request, playbackParameters});
  }

  /** Until the programme on air is known. */
  protected isHiddenAtStart(): boolean {
    return isChannel(this.currentMedia) && !isPCDisabled();
  }

  protected override async beforeSetParameters(parameters: PlaybackParameters): Promise<void> {
    await super.beforeSetParameters(parameters);
    this.comingPlayRate = parameters.playRate ?? this.playbackParameters.playRate;
    this.beforeSetParametersPosition = this.arrivedAt ?? this.getPosition();
    if (!this.npltvMode && this.isNPLTVAvailable && this.shouldSwitchToNPLTVMode(parameters)) {
      this.switchPlayerMode(ContentType.NPLTV);
    }
    const {position, skip} = parameters;
    if (!this.npltvMode || !this.eventUpdater || (position === undefined && skip === undefined)) return;
    const updateInProgress = this.eventUpdater.getUpdateInProgress();
    if (updateInProgress) {
      // During the wait a position report or another change may have come in, so the whole method
      // is run again with fresh values instead of going on from here.
      await updateInProgress;
      this.throwIfOver();
      await this.beforeSetParameters(parameters);
      return;
    }
    // The record itself is the key, so the later removals must be given the same object. At
    // position 2000 with a skip of 30 on its way, another skip of 30 makes the sum 60 and the
    // lookup target 2060; a seek to 2500 would drop both and leave 500.
    this.positionChanges.add(parameters, this.getPosition());
    await this.updateEventAtTarget(this.eventUpdater, !!position);
  }

  protected override applyChangedParameters(parameters: PlaybackParameters): void {
    super.applyChangedParameters(parameters);
    const {position, skip} = parameters;
    if (!this.isNPLTVAvailable || (!skip && !position)) return;
    // Removed before the sum is read below, so that the sum covers only the other changes still on
    // their way.
    this.positionChanges.remove(parameters);
    const from = this.arrivedAt ?? this.beforeSetParametersPosition;
    const target = position || from + (skip ?? 0);
    // The bounds limit `arrivedAt`, while the checks below use the raw target. With a buffer from
    // 1000 to 4600, a skip of -30 from 1010 gives 980: `arrivedAt` becomes 1000 and BeginOfContent
    // is sent.
    this.arrivedAt = withinBoundaries(this.playbackBeginPosition, this.playbackEndPosition, target);
    // Of several changes on their way the last one says where playback is.
    if (!this.npltvMode || this.positionChanges.sum !== 0) return;
    if (target <= this.playbackBeginPosition) this.notify(PlayerEvent.BeginOfContent);
    else if (this.isSkippingToLive(target)) this.notify(PlayerEvent.EndOfNPLTVContent);
  }

  protected override afterSetParameters(parameters: PlaybackParameters): void {
    // applyChangedParameters can return before its own removal, so it is done here too; a second
    // one has no effect. A record left behind could keep the sum from being 0 and so hold back the
    // updates that position reports trigger.
    this.positionChanges.remove(parameters);
  }

  /** The programme there is known before the host's player arrives. */
  private async updateEventAtTarget(updater: LiveEventUpdater, isSeek: boolean): Promise<void> {
    const offset = this.positionChanges.sum;
    if (offset === 0) return;
    const target = withinBoundaries(
      this.playbackBeginPosition,
      this.playbackEndPosition,
      this.getPosition() + offset,
    );
    // Sent before the wait, so a seek to the end switches to live mode at once unless playback is
    // paused. A skip is judged only when it has been applied.
    if (isSeek && this.isSkippingToLive(target)) this.notify(PlayerEvent.EndOfNPLTVContent);
    await updater.waitForUpdate(target, {scheduledOnPositionChangeRequest: true});
    this.throwIfOver();
  }

  private onFirstPosition({position = 0, beginPosition = 0, endPosition = 0}: PositionChange): void {
    this.playbackStartTime = new Date(position * 1000);
    const {playbackSeekBeforeZapTimeEnabled, npltvEnabled} = mw.configuration;
    if (!playbackSeekBeforeZapTimeEnabled) this.setPlaybackBoundaries(position, 0).catch(doNothing);
    // The buffer must be longer than the limit: from 1000 to 1300 is 300 seconds and not enough,
    // to 1301 is.
    const isAvailable = this.npltvAllowed && npltvEnabled && endPosition - beginPosition > shortestBufferS;
    if (isAvailable === this.isNPLTVAvailable) return;
    this.isNPLTVAvailable = isAvailable;
    this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
  }

  private isSkippingToLive(position: number): boolean {
    // With an end of 4600 anything from 4595 on is live. Without the check for 0, every position
    // would count as live before an end is known.
    return this.playbackEndPosition !== 0 && position >= this.playbackEndPosition - liveEdgeS;
  }

  private shouldSwitchToNPLTVMode({skip, position, playRate = 1}: PlaybackParameters): boolean {
    // A pause has play rate 0 and so qualifies, as does a skip of any length; a seek does not if
    // it leads to the live edge.
    return (
      skip !== undefined || (position !== undefined && !this.isSkippingToLive(position)) || playRate !== 1
    );
  }

  private switchPlayerMode(contentType: ContentType.LIVE | ContentType.NPLTV): void {
    if (!this.eventUpdater) {
      Log.error(TAG, 'switchPlayerMode: player not started');
      return;
    }
    if (contentType === ContentType.LIVE) void this.stopRewind();
    this.contentType = contentType;
    this.npltvMode = contentType === ContentType.NPLTV;
    // Comes last because getPlaybackLimitations reads the mode that was just set.
    this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
  }
}
