/*
 * Starts a programme at its beginning within the asset unless a position is named, and decides
 * from the reported positions whether the viewer may go back to the programme before. That
 * programme is looked up in the background whenever the media changes, so the offer can appear
 * later than the picture. A reverse binge takes three steps: startPlayback opens the stream hidden
 * and muted, the first positionChanged after the ad session is initialized works out the target,
 * and startNearEnd jumps there before it shows anything.
 */
import {Log} from '@/foundation/core/log';
import {ContentType, isContent, isEvent} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import {mw} from '@/mw/mw';
import type {NativeEventPayloads, NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {StartRequest} from '../PlaybackController';
import type {PlaybackLimitations} from '../PlaybackLimitations';
import {addRegion} from '../playbackUtils';
import {PlayerEvent} from '../PlayerEvent';
import type {PlayerType} from '../PlayerType';
import type {PlaybackSession} from '../sessions/PlaybackSession';
import {BookmarkedPlayer} from './BookmarkedPlayer';

const TAG = 'TstvPlayer';

/**
 * Plays a programme of the guide after it has begun. In its first seconds the viewer may go on to the programme before,
 * which then starts near its end: the reverse binge.
 */
export class TstvPlayer extends BookmarkedPlayer {
  protected override readonly beginning: number | undefined = undefined;
  /** Seconds before the end at which a reverse binge begins, until the end is known. */
  private skipToEndOffsetWhenReady: number | null = null;
  /**
   * False until the guide has answered for the current media.
   */
  private previousEventHasTstv = false;
  /**
   * The last result, kept so that only entering or leaving the window is announced and not each
   * report.
   */
  private inReverseBingeVisibilityWindow = false;

  constructor(playerType: PlayerType) {
    super(playerType, ContentType.TSTV);
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    const granted = super.getPlaybackLimitations();
    if (!isEvent(this.currentMedia)) return granted;
    const allowGoToPreviousEvent =
      this.previousEventHasTstv &&
      this.isPositionInReverseBingeVisibilityWindow(this.playbackParameters.position);
    return {...granted, allowGoToLive: true, allowGoToPreviousEvent};
  }

  override setCurrentMedia(media: MediaObject | undefined): void {
    // Cleared before the base runs, so that the former programme's offer cannot be shown for the
    // new one.
    this.previousEventHasTstv = false;
    super.setCurrentMedia(media);
    // With a visibility of 0 no position lies in the window, so the guide need not be asked.
    if (isEvent(media) && mw.configuration.reverseBingeButtonVisibility > 0) {
      void this.loadPreviousEvent(media);
    }
  }

  override restartInternally(): Promise<NativePlayerAnswer | undefined> {
    return this.changeParameters({position: this.getBeginning(this.playable)});
  }

  override positionChanged(record: NativeEventPayloads['positionChanged']): void {
    const {position, beginPosition = 0, endPosition = 0} = record;
    if (isEvent(this.currentMedia) && position !== undefined) void this.refreshAds();
    const offset = this.skipToEndOffsetWhenReady;
    if (offset !== null) {
      // Nothing is passed on while a hidden start waits for the ads, so nobody hears of positions
      // before the jump.
      if (!this.adSessionInitialized) return;
      // Cleared before the jump begins, or the next report would jump again.
      this.skipToEndOffsetWhenReady = null;
      // With an end of 3600 and an offset of 120 the target is 3480. An offset of 9000 would give
      // -5400, so a programme that begins at 300 starts there.
      const target = Math.max(endPosition - offset, this.getBeginning(this.playable), beginPosition);
      void this.startNearEnd(target);
    }
    super.positionChanged(record);
    const isInWindow = this.isPositionInReverseBingeVisibilityWindow(position);
    if (isInWindow === this.inReverseBingeVisibilityWindow) return;
    this.inReverseBingeVisibilityWindow = isInWindow;
    this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
  }

  isPositionInReverseBingeVisibilityWindow(position: number | undefined): boolean {
    // With a visibility of 60, positions 0 and 59 are inside, 60 and -1 are not. Negative ones
    // occur in the rolling buffer, before the programme's own start.
    return (
      position !== undefined && position >= 0 && position < mw.configuration.reverseBingeButtonVisibility
    );
  }

  protected override async createPlaybackSession(
    playable: Playable,
    media: MediaObject,
  ): Promise<PlaybackSession> {
    return addRegion(await super.createPlaybackSession(playable, media));
  }

  protected override startPlayback(request: StartRequest): Promise<NativePlayerAnswer> {
    // The start names an absolute position, so a relative skip has no place in it.
    const {skip: _skip, ...parameters} = request.playbackParameters;
    const {reverseBingeOffset} = mw.configuration;
    // Without a configured offset a reverse binge starts at the beginning, visible like any other.
    if (parameters.reverseBinge && reverseBingeOffset > 0) this.skipToEndOffsetWhenReady = reverseBingeOffset;
    const isHidden = this.skipToEndOffsetWhenReady !== null;
    const playbackParameters = {
      ...parameters,
      position: parameters.position ?? this.getBeginning(request.playable),
      hideVideo: isHidden,
      mute: !!parameters.mute || isHidden,
    };
    return super.startPlayback({...request, playbackParameters});
  }

  protected override onAdSessionInitialized(): void {
    // The near-end jump replaces the one that the base would make now, so it has to be dropped
    // before the base runs.
    if (this.skipToEndOffsetWhenReady !== null) this.skipOnAdSessionInitialized = null;
    super.onAdSessionInitialized();
  }

  /** Inside the asset, which may begin earlier. */
  protected override getBeginning(playable: Playable | undefined): number {
    return isContent(playable) ? playable.recommendedPlaybackOffset : 0;
  }

  private async startNearEnd(position: number): Promise<void> {
    // Awaited while the picture is still hidden, so that the viewer does not see the beginning
    // first.
    await this.changeWhileStarting({position});
    // Sound comes back only if the viewer has not muted it. Otherwise the field is left out and
    // the host stays muted.
    const sound = !this.isAudioMuted() && {mute: false};
    // A start that had to wait for the ads is still paused.
    const play = this.playbackParameters.playRate === 0 && {playRate: 1};
    await this.changeWhileStarting({hideVideo: false, ...sound, ...play});
  }

  private async refreshAds(): Promise<void> {
    // Without an ad session, or when nothing was refreshed, the limitations are as before and
    // nobody is told.
    if (!this.adReportingRequired || !(await this.adSession?.info.refreshVMAPIfNeeded())) return;
    this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
  }

  private async loadPreviousEvent(event: EventObject): Promise<void> {
    try {
      const previous = await mw.catalog.getPreviousEvent(event);
      // The media may have changed while the guide was asked; a late answer must not count for its
      // successor.
      if (this.currentMedia !== event) return;
      this.previousEventHasTstv = previous.hasTstv;
      // Before the limitations are first set there is nothing to correct, and the flag is already
      // there for whoever asks later.
      if (!this.playbackLimitationsSet) return;
      this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
    } catch (error) {
      // A failed lookup only costs the offer to go back; playback itself goes on.
      Log.error(TAG, 'Failed to get previous event:', error);
    }
  }
}
