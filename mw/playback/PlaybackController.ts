import {cancelablePipeline} from '@/foundation/core/async';
import {Error, Errors, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {PlaybackStopReason, type ContentType} from '@/foundation/domain';
import {RequestHeadersKeys, UserAgent} from '@/foundation/http';
import {isVidaa} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import {youboraParameters, type YouboraContentParameters} from '@/mw/reporting/youboraParameters';
import {getPlayerModule} from '@/platform/player';
import type {NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {AdvertisementFields} from './ads/advertisementHeaders';
import {AdSessionManagerFactory} from './ads/AdSessionManagerFactory';
import {CDNSessionManagerFactory} from './cdn/CDNSessionManagerFactory';
import type {ContentLocation} from './ContentLocation';
import {offlineError} from './EventControls';
import {NativePlayerError, toNativePlayerError} from './nativeFailure';
import type {PlaybackParameters} from './PlaybackParameters';
import type {PlaybackStopInfo} from './PlaybackStopInfo';
import {PlayerError} from './PlayerError';
import {PlayerEvent} from './PlayerEvent';
import type {PlayerType} from './PlayerType';
import {PlaybackSessionEvent} from './sessions/PlaybackSessionEvent';
import {SessionControls} from './SessionControls';

const TAG = 'PlaybackController';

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
export class PlaybackController extends SessionControls {
  advertisementHeaders: Record<string, string> | undefined;
  /** The start shows the picture unless its parameters hide it. */
  protected readonly isExternalPCCheck: boolean = true;

  /** A fallback start calls it again, with its playable, from the last step. */
  protected readonly cancelableInitialize = cancelablePipeline(
    (media: MediaObject, playbackParameters: PlaybackParameters, fallback?: Playable) =>
      this.checkEntitlement(media, playbackParameters, fallback),
    start => this.openPlaybackSession(start),
    start => this.openCDNSession(start),
    start => this.openAdSession(start),
    start => this.startStream(start),
  );

  /** Answers the stream's id; -1 when there is nothing to play for now. */
  async initialize(
    viewId: number,
    media: MediaObject | undefined,
    playbackParameters: PlaybackParameters,
  ): Promise<NativePlayerAnswer> {
    this.viewId = viewId;
    if (!media) throw new Error(ErrorType.PlaybackSourceNotPlayable, 'No media');
    this.setCurrentMedia(media);
    return this.cancelableInitialize(media, playbackParameters);
  }

  /** Calls the start off; the stop that has to follow ends what it has opened. */
  cancelInitialize(): void {
    this.isOver = true;
    this.cancelableInitialize.cancel();
  }

  async stop(info: PlaybackStopInfo): Promise<void> {
    Log.debug(TAG, 'stop', info.reason);
    this.isOver = true;
    this.allowInternalRestart = false;
    this.stopReason = info.reason;
    await this.playbackRewinder.stop();
    await this.onStop(info, {playerType: this.playerType});
  }

  protected async onStop(info: PlaybackStopInfo, parameters: PlaybackParameters): Promise<unknown> {
    this.url = '';
    this.notify(PlayerEvent.StopRequested, info);
    try {
      return await this.setParameters(parameters);
    } finally {
      await this.waitForOpeningSession();
      await this.endSessions(info.reason);
    }
  }

  async switchPlayerView(viewId: number, playerType: PlayerType): Promise<NativePlayerAnswer> {
    if (!this.viewId) {
      throw new Error(ErrorType.InvalidParameter, 'Calling switchPlayerView before initialize is forbidden');
    }
    this.viewId = viewId;
    if (!this.initialized) return {streamId: -1};
    const oldViewId = this.streamViewId;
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
    if (fallback) return {media, playbackParameters, playable: fallback, isFallback: true};
    const playable = await this.loadEntitlement(media, playbackParameters);
    this.throwIfOver();
    this.notify(PlayerEvent.Initialize, {position: playbackParameters.position});
    if (!playable) throw new Error(ErrorType.PlaybackSourceNotPlayable, 'No playable');
    this.playable = playable;
    return {media, playbackParameters, playable, isFallback: false};
  }

  private async openPlaybackSession(start: Start): Promise<Start> {
    this.throwIfOver();
    this.stopReason = undefined;
    const opening = start.isFallback
      ? this.createFallbackPlaybackSession(start.playable, start.media)
      : this.createPlaybackSession(start.playable, start.media);
    await this.keepSession(opening, session => {
      this.session = session;
    });
    return start;
  }

  private async openCDNSession(start: Start): Promise<Start> {
    this.throwIfOver();
    if (!this.session) throw Errors.PlaybackSessionMissing;
    const asset = this.session.getAsset(this.getAsset(start.playbackParameters.position ?? 0));
    const manager = await CDNSessionManagerFactory.getCDNSessionManager(start.media, asset);
    this.throwIfOver();
    await this.keepSession(manager.createSession(asset.url, {}), session => {
      this.cdnSession = session;
    });
    return start;
  }

  /** The index of the session's stream to play. */
  protected getAsset(_position: number): number {
    return 0;
  }

  private async openAdSession(start: Start): Promise<Start & StartRequest> {
    this.throwIfOver();
    const url = this.cdnSession?.url;
    if (!url) throw Errors.PlaybackSessionMissing;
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
    await this.keepSession(opening, adSession => {
      this.adSession = adSession;
    });
    const {adSession} = this;
    if (!adSession) return {...start, url};
    adSession.info.once('initialized', () => {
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
    const {advertisementHeaders} = await import('./ads/advertisementHeaders');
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
    return isVidaa ? this.advertisementHeaders : undefined;
  }

  private async startStream(start: Start & StartRequest): Promise<NativePlayerAnswer> {
    const {url, playable, playbackParameters} = start;
    this.throwIfOver();
    this.url = url;
    const {viewId} = this;
    let answer: NativePlayerAnswer;
    try {
      answer = await this.startPlayback({url, playable, playbackParameters});
    } catch (failure) {
      this.throwIfOver();
      const isViewMissing =
        failure instanceof NativePlayerError && failure.errorCode === ErrorType.NativePlayerPlayerNotFound;
      if (!isViewMissing || viewId === this.viewId) return this.recover(failure, start);
      Log.info(
        TAG,
        `View id changed while starting playback from ${viewId} to ${this.viewId}. Retrying in new view id.`,
      );
      return this.startStream(start);
    }
    this.throwIfOver();
    this.session?.on(PlaybackSessionEvent.SessionError, error => this.onSessionError(error));
    this.initialized = true;
    return answer;
  }

  private async recover(failure: unknown, start: Start): Promise<NativePlayerAnswer> {
    const {type, message} = PlayerError.from(failure);
    if (!(await this.networkConnectionStateListener.isConnected())) throw offlineError(type, message);
    this.throwIfOver();
    if (start.isFallback) throw failure;
    if (start.playable.hasFallbackPlayback()) {
      Log.warn(TAG, 'Start playback failed, creating fallback session', failure);
      await this.endSessions(PlaybackStopReason.Error);
      this.throwIfOver();
      return this.cancelableInitialize(start.media, start.playbackParameters, start.playable);
    }
    throw type === ErrorType.NativePlayerNoDVBSignal ? Errors.NativePlayerNoSignal : failure;
  }

  protected async beforeStart(_request: StartRequest): Promise<void> {}

  protected async startPlayback(request: StartRequest): Promise<NativePlayerAnswer> {
    Log.debug(TAG, 'startPlayback');
    await this.beforeStart(request);
    this.throwIfOver();
    const parameters = this.convertParameters(request.playbackParameters);
    this.url = request.url;
    parameters.url = request.url;
    const userAgent = UserAgent.value;
    if (this.advertisementHeaders || userAgent) {
      parameters.requestHeaders = {
        ...this.advertisementHeaders,
        ...(userAgent && {[RequestHeadersKeys.UserAgent]: userAgent}),
      };
    }
    const youbora = this.getYouboraParameters();
    if (youbora) parameters.youbora = youbora;
    if (this.isDebugViewEnabled) parameters.enableDebugView = true;
    if (this.isExternalPCCheck && !parameters.hideVideo) parameters.hideVideo = false;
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
      await this.stopOnSessionError({reason: PlaybackStopReason.Error, error}).catch(doNothing);
    }
    this.notify(PlayerEvent.Error, error && PlayerError.from(error, media));
  }

  protected stopOnSessionError(info: PlaybackStopInfo): Promise<void> {
    return this.stop(info);
  }
}
