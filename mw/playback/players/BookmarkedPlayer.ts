import {debounce} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent, isTitle, type ContentType} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import {isWeb} from '@/foundation/platform';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {places} from '@/mw/customer/places';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import {mw} from '@/mw/mw';
import type {NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {Ad} from '../ads/Ad';
import type {AdBreak} from '../ads/AdBreak';
import type {AdSession} from '../ads/AdSession';
import {PlaybackController, type StartRequest} from '../PlaybackController';
import type {PlaybackLimitations} from '../PlaybackLimitations';
import type {NamedPlace, PlaybackParameters} from '../PlaybackParameters';
import type {PlaybackStopInfo} from '../PlaybackStopInfo';
import {PlayerEvent} from '../PlayerEvent';
import type {PlayerType} from '../PlayerType';

const TAG = 'BookmarkedPlayer';

/** Seconds: a player may land a little beside the place that was asked for. */
const leastProgress = 2;

/**
 * Plays what can be resumed later, and keeps its bookmark. With ads in the stream a start at a bookmark waits, paused and
 * hidden at the stream's beginning, until it is known where the ads are, or their server has kept it waiting too long.
 */
export abstract class BookmarkedPlayer extends PlaybackController {
  /** The content's second to jump to as soon as the ads are known. */
  protected skipOnAdSessionInitialized: number | null = null;
  /** What was paused comes back paused. */
  private playRateAfterSkip = 1;
  /** The content's second asked for at the start, until the host's player has reported where it is. */
  private startPosition = 0;
  /** Nothing more is to be learnt of the ads, also when their server did not answer. */
  protected adSessionInitialized = false;
  /** The last bookmark is on its way: what comes later of this playback may meet the next viewer. */
  private isFinalBookmarkTaken = false;
  /** What need not be written again: what only stood still may have gone on on another device. */
  private kept: {media: MediaObject | undefined; position: number} | undefined;
  /** Of this another place than its beginning is known to the operator: who goes back to the beginning, tells it. */
  private begun: MediaObject | undefined;
  /** Seconds; absent where only the start can tell. */
  protected readonly beginning: number | undefined = 0;
  private readonly viewerId = mw.customer.currentProfile?.id;
  private readonly scheduleBookmarkUpdate = this.createBookmarkTimer();

  constructor(playerType: PlayerType, contentType: ContentType) {
    super(playerType, contentType);
  }

  override async stop(info: PlaybackStopInfo): Promise<void> {
    this.scheduleBookmarkUpdate?.abort();
    // At once: the page may be about to close, or the profile to change. Nobody waits for the servers to take it.
    this.updateBookmark().catch((error: unknown) => Log.error(TAG, 'stop: set bookmark error', error));
    this.isFinalBookmarkTaken = true;
    await super.stop(info);
  }

  override async findPlace(place: NamedPlace, media: MediaObject | undefined): Promise<number | undefined> {
    if (place !== 'bookmark' || !media || (isTitle(media) && media.isTrailer)) return this.beginning;
    if (media.readBookmark === undefined) await places.refresh(media);
    return media.isPartiallyViewed() ? media.bookmark : this.beginning;
  }

  override getPlaybackParameters(): PlaybackParameters {
    return this.isWaitingForSkip
      ? {beginPosition: 0, endPosition: 0, duration: 0, audioMuted: false}
      : super.getPlaybackParameters();
  }

  /** Until the ads are known, seconds of an ad would pass for the content's. */
  override mapPositionParameters(parameters: PlaybackParameters): PlaybackParameters {
    const mapped = super.mapPositionParameters(parameters);
    return this.adSessionInitialized || mapped.position === undefined ? mapped : {...mapped, position: 0};
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    if (this.isWaitingForSkip) {
      Log.info(TAG, 'getPlaybackLimitations: returning empty object while waiting for skip to bookmark');
      return {};
    }
    const granted = super.getPlaybackLimitations();
    const {allowPause = true, allowRestart = true} = granted;
    return this.adSessionInitialized ? {...granted, allowRestart} : {allowPause, allowRestart};
  }

  override notifyPositionChanged(
    oldPosition: number | undefined,
    ad: Ad | undefined,
    adBreak: AdBreak | undefined,
  ): void {
    if (this.isWaitingForSkip) {
      Log.info(TAG, 'positionChanged, not sending events, waiting for skip to bookmark');
      return;
    }
    this.startPosition = 0;
    const position = this.adSession?.info.mapToUserPosition(this.getPosition()) ?? this.getPosition();
    // Who comes back there later has been elsewhere.
    if (this.kept && Math.abs(position - this.kept.position) >= leastProgress) this.kept = undefined;
    super.notifyPositionChanged(oldPosition, ad, adBreak);
  }

  /** Who leaves before playback has reached its start position keeps the bookmark. */
  async updateBookmark(): Promise<void> {
    const isUnreached = this.isWaitingForSkip || this.startPosition > 0;
    if (!this.isFinalBookmarkTaken && !isUnreached)
      await this.setBookmark(this.getPosition(), this.adSession);
  }

  /** Positions include the ads that the session knows of. */
  async setBookmark(positionInStream: number, adSession: AdSession | undefined): Promise<void> {
    const media = this.currentMedia;
    if (!media || !this.initialized || (isTitle(media) && media.isTrailer)) return;
    const position = adSession?.info.mapToUserPosition(positionInStream) ?? positionInStream;
    const isBack = !this.kept && this.begun === media;
    const keptPosition = this.kept?.media === media ? this.kept.position : 0;
    if (!isBack && Math.abs(position - keptPosition) < leastProgress) return;
    Log.info(
      TAG,
      `Setting bookmark, position in stream: ${positionInStream} position in content:${position}`,
    );
    const profile = mw.customer.currentProfile;
    if (!profile) throw new Error(ErrorType.UnknownError, 'No current profile');
    // A start that can no longer be called off ends only when the next viewer is there.
    if (profile.id !== this.viewerId) return;
    const duration = MediaUtils.getMediaDuration(media, this.contentType) / 1000;
    const bookmark = duration ? Math.min(position, duration) : position;
    this.kept = {media, position};
    this.begun = media;
    const keeping = profile.setBookmark(media, bookmark);
    // It counts already.
    this.notify(PlayerEvent.BookmarkUpdate, {media, bookmark});
    await keeping;
  }

  protected override async startPlayback(request: StartRequest): Promise<NativePlayerAnswer> {
    const {playbackParameters} = request;
    const media = this.currentMedia;
    if (media?.isViewedCompletely) this.resetBookmark(media);
    this.startBookmarkTimer();
    this.adSessionInitialized = !this.adSession;
    const {position: start = 0} = playbackParameters;
    const beginning = this.getBeginning(request.playable);
    // What has been seen begins anew, without a place.
    this.startAt(start, media?.isViewedCompletely ? beginning : start, beginning);
    // A start that failed may have waited for the ads of another stream.
    this.skipOnAdSessionInitialized = null;
    const {adSession} = this;
    if (this.startPosition || playbackParameters.hideVideo)
      adSession?.info.once('overdue', () => {
        if (this.adSession === adSession) this.onAdSessionInitialized();
      });
    if (!adSession || !this.startPosition) return super.startPlayback(request);

    this.skipOnAdSessionInitialized = this.startPosition;
    this.playRateAfterSkip = playbackParameters.playRate ?? 1;
    const {position: _position, ...others} = playbackParameters;
    // A browser joins a running broadcast only by playing.
    const playRate = isWeb && isEvent(media) && media.isNow ? 1 : 0;
    return super.startPlayback({...request, playbackParameters: {...others, playRate, hideVideo: true}});
  }

  /** `known` is the place that the operator has. */
  protected startAt(position: number, known = position, beginning = 0): void {
    const media = this.currentMedia;
    this.startPosition = position;
    this.kept = {media, position: known};
    this.begun = Math.abs(known - beginning) < leastProgress ? undefined : media;
  }

  /** The content's second at which it begins. */
  protected getBeginning(_playable: Playable | undefined): number {
    return 0;
  }

  protected override onAdSessionInitialized(): void {
    this.adSessionInitialized = true;
    void this.skipToBookmark();
    super.onAdSessionInitialized();
  }

  protected override applyChangedParameters(parameters: PlaybackParameters): void {
    // An alert may come while the ads are still being asked for.
    if (this.isWaitingForSkip && !parameters.url)
      this.playRateAfterSkip = parameters.playRate ?? this.playRateAfterSkip;
    const {playRate} = this.playbackParameters;
    if (playRate === 1 && parameters.playRate === 0 && !parameters.ignoreBookmark) {
      this.scheduleBookmarkUpdate?.abort();
      this.updateBookmark().catch((error: unknown) => Log.error(TAG, 'pause: set bookmark error', error));
    } else if (playRate === 0 && parameters.playRate === 1) {
      this.startBookmarkTimer();
    }
    super.applyChangedParameters(parameters);
  }

  /** Changes the stream as part of the start, when a failure may not hold up what follows. */
  protected async changeWhileStarting(parameters: PlaybackParameters): Promise<void> {
    if (this.isOver) return;
    try {
      await this.setParameters({playerType: this.playerType, ...parameters});
    } catch (error) {
      Log.error(TAG, 'Could not change the stream at its start', error);
    }
  }

  private get isWaitingForSkip(): boolean {
    return this.skipOnAdSessionInitialized !== null;
  }

  /** Without a word of the ad server the picture must come all the same. */
  private async skipToBookmark(): Promise<void> {
    const position = this.skipOnAdSessionInitialized;
    if (position === null || !this.adSession) return;
    const absolute = this.adSession.info.mapToAbsolutePosition(position);
    Log.info(
      TAG,
      `AdSession initialized, skipping to bookmark: ${position} absolute position in vod + ads:${absolute}`,
    );
    await this.changeWhileStarting({position: absolute});
    // While the picture was hidden the sound was left alone.
    const mute = this.isAudioMuted() && {mute: true};
    const playRate = this.playRateAfterSkip;
    // The viewer's own pause is known already; this one may be an alert's.
    const pause = playRate === 0 && {ignoreBookmark: true};
    await this.changeWhileStarting({playRate, hideVideo: false, ...pause, ...mute});
    this.skipOnAdSessionInitialized = null;
    this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
  }

  private resetBookmark(media: MediaObject): void {
    boProxy.bo.deleteBookmark(media).catch((error: unknown) => {
      Log.error(TAG, 'start: reset bookmark error', error);
    });
  }

  private startBookmarkTimer(): void {
    if (!this.isOver) void this.scheduleBookmarkUpdate?.();
  }

  /** Once started it writes bookmarks until it is aborted. */
  private createBookmarkTimer() {
    const interval = mw.configuration.settingBookmarkInterval;
    if (interval <= 0) return undefined;
    return debounce(() => {
      this.updateBookmark().catch((error: unknown) => {
        Log.error(TAG, 'bookmark timer: set bookmark error', error);
      });
      this.startBookmarkTimer();
    }, interval * 1000);
  }
}
