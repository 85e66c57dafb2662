import {zelvoAppState, ZelvoAppStateEventType} from '@/foundation/core/appState';
import {
  cancelablePipeline,
  CancelEvent,
  CancelResponse,
  createPromise,
  createVoidPromise,
  isCancelResponse,
  makeCancelable,
} from '@/foundation/core/async';
import {Error, Errors, ErrorType} from '@/foundation/core/errors';
import {doNothing, returnTrue} from '@/foundation/core/functions/values';
import {Log} from '@/foundation/core/log';
import {isDownload, PlaybackStopReason, type ContentType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {isDesktopBrowser} from '@/foundation/platform';
import {Storage} from '@/foundation/storage';
import {withinBoundaries} from '@/foundation/utils';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {
  BufferedRange,
  NativePlaybackEvent,
  NativePlayerAnswer,
  Thumbnail,
} from '@/platform/player/NativePlayerModule';
import {dispatchNativeEvent} from './dispatchNativeEvent';
import type {PlaybackController} from './PlaybackController';
import type {PlaybackLimitations} from './PlaybackLimitations';
import type {PlaybackParameters, StartParameters} from './PlaybackParameters';
import type {PlaybackStopInfo} from './PlaybackStopInfo';
import {isBookmarkedPlayer} from './playbackUtils';
import {PlayerError} from './PlayerError';
import {PlayerEvent} from './PlayerEvent';
import type {PlayerEvents} from './PlayerEvents';
import {DefaultPlayerLogLevel, type PlayerLogLevel} from './PlayerLogLevel';
import {PlayerMediaValidator} from './PlayerMediaValidator';
import {createPlayer, isDvb, type PlaybackSource} from './playerRegistry';
import {InvalidPlayer} from './players/InvalidPlayer';
import {PlayerState} from './PlayerState';
import {PlayerTasks} from './PlayerTasks';
import {PlayerType} from './PlayerType';
import type {RewindDirection} from './rewinder/RewindDirection';
import {announceSession} from './sessions/announceSession';
import type {Track, TrackList} from './tracks/tracks';
import {PersistentVolumeStorage} from './volume/PersistentVolumeStorage';
import {VolatileVolumeStorage} from './volume/VolatileVolumeStorage';
import {VolumeController} from './volume/VolumeController';
import type {VolumeStorage} from './volume/VolumeStorage';
import {Wish} from './Wish';

const TAG = 'Player';

export {ContentLocation} from './ContentLocation';
export {RewindDirection} from './rewinder/RewindDirection';

const MAX_QUEUED_EVENTS = 10;

interface StartOrder {
  viewId: number;
  source: PlaybackSource;
  parameters: StartParameters;
}

/** The one way to play media: one instance for each `PlayerType`. */
export class Player extends EventEmitter<PlayerEvents> {
  /** From a start to the next one, or to the stop that somebody asks for. */
  wish: Wish | undefined;
  /** Every start asks it, whoever wants it: the answer may wait for a PIN. */
  gate: (source: PlaybackSource, viewId: number) => boolean | Promise<boolean> = returnTrue;
  private playbackController: PlaybackController | InvalidPlayer = InvalidPlayer.getInstance();
  private readonly volumeController = new VolumeController();
  /** The host's stream that the current playback owns. */
  private streamId = -1;
  private queuedEvents: NativePlaybackEvent[] = [];
  private viewId = 0;
  private logLevel = DefaultPlayerLogLevel;
  private playbackState = PlayerState.Invalid;
  private readonly debugViewStorage = new Storage<boolean>('playbackDebugViewTag');
  private readonly playerMediaValidator = new PlayerMediaValidator();

  private readonly tasks: PlayerTasks;

  constructor(readonly playerType: PlayerType) {
    super();
    this.tasks = new PlayerTasks(playerType);
  }

  getCurrentMedia(): MediaObject | undefined {
    return this.playbackController.getCurrentMedia();
  }

  getPlayerViewId(): number {
    return this.playbackController.getPlayerViewId();
  }

  /** What is being started takes it once it plays. */
  async changeParameters(parameters: PlaybackParameters): Promise<NativePlayerAnswer | undefined> {
    Log.debug(TAG, 'changeParameters', this.playerType, parameters);
    const {playRate, ignoreBookmark} = parameters;
    const {wish} = this;
    const {next} = this.tasks;
    // At once: it may have to be started again. What runs tells itself whether it has obeyed.
    const isToCome = !!next || this.isIdle;
    if (wish && isToCome && playRate !== undefined && !ignoreBookmark) wish.playRate = playRate;
    await next?.promise.catch(doNothing);
    // It was not meant for what has taken its place.
    if (next && wish !== this.wish) return undefined;
    return this.playbackController.changeParameters(parameters);
  }

  getParameters(): PlaybackParameters {
    const parameters = this.playbackController.getPlaybackParameters();
    const isToCome = !this.canPlayerHandleEvents();
    return isToCome && this.wish ? {...parameters, playRate: this.wish.playRate} : parameters;
  }

  startNativeSeekGesture(): Promise<unknown> {
    return this.playbackController.startNativeSeekGesture();
  }

  endNativeSeekGesture(): Promise<unknown> {
    return this.playbackController.endNativeSeekGesture();
  }

  cancelNativeSeekGesture(): Promise<unknown> {
    return this.playbackController.cancelNativeSeekGesture();
  }

  startRewind(direction: RewindDirection): Promise<void> {
    return this.playbackController.startRewind(direction);
  }

  stopRewind(): Promise<void> {
    return this.playbackController.stopRewind();
  }

  isRewinding(): boolean {
    return this.playbackController.isRewinding();
  }

  getRewindDirection(): RewindDirection | undefined {
    return this.playbackController.getRewindDirection();
  }

  getBufferedRanges(): Promise<BufferedRange[] | undefined> {
    return this.playbackController.getBufferedRanges();
  }

  getPlaybackLimitations(): PlaybackLimitations {
    return this.playbackController.getPlaybackLimitations();
  }

  getAudioLanguages(): TrackList {
    return this.playbackController.getAudioLanguages();
  }

  getSubtitleLanguages(): TrackList {
    return this.playbackController.getSubtitleLanguages();
  }

  setCurrentAudioLanguageTrack(track: Track): Promise<unknown> {
    Log.debug(TAG, 'setCurrentAudioLanguageTrack', track);
    return this.playbackController.setCurrentAudioLanguageTrack(this.playerType, track);
  }

  setCurrentSubtitleTrack(track: Track): Promise<unknown> {
    Log.debug(TAG, 'setCurrentSubtitleTrack', track);
    return this.playbackController.setCurrentSubtitleTrack(this.playerType, track);
  }

  maxForwardSkipOffset(position: number): number | undefined {
    return this.playbackController.maxForwardSkipOffset(position);
  }

  updateThumbnail(position: number): Promise<Thumbnail | undefined> {
    return this.playbackController.updateThumbnail(position);
  }

  getPostrollAdPosition(): number | undefined {
    return this.playbackController.getPostrollAdPosition();
  }

  get contentType(): ContentType {
    return this.playbackController.getContentType();
  }

  get playbackStartTime(): Date | null {
    return this.playbackController.getPlaybackStartTime();
  }

  get isPCBlocked(): boolean {
    return this.playbackController.isPCBlocked();
  }

  blockPC(): Promise<unknown> {
    return this.playbackController.setPCBlocked(true);
  }

  unblockPC(): Promise<unknown> {
    return this.playbackController.setPCBlocked(false);
  }

  setBlocked(blocked: boolean): void {
    Log.debug(TAG, 'setBlocked', blocked);
    this.playbackController.setBlocked(blocked);
  }

  private readonly cancelableStart = cancelablePipeline(
    (viewId: number, source: PlaybackSource | undefined, parameters: StartParameters) =>
      this.clearTheWay(viewId, source, parameters),
    order => this.startController(order),
    () => Log.info(TAG, 'Started player:', this.playerType),
  );

  /** Settles when playback has started. A newer start or stop calls it off. */
  async start(
    viewId: number,
    source: PlaybackSource | undefined,
    parameters: StartParameters = {},
  ): Promise<void> {
    this.wish = source && new Wish(source, viewId, parameters, this.wish);
    return this.tasks.start({
      viewId,
      run: async () => {
        Log.info(TAG, 'start', this.playerType, viewId, source?.id);
        if (this.isIdle && !isDownload(source)) this.playbackController.setCurrentMedia(source);
        return this.cancelableStart(viewId, source, parameters);
      },
      cancel: () => this.cancelableStart.cancel(),
    });
  }

  /** From a view that the playback does not belong to it does nothing. */
  async stop(reason = PlaybackStopReason.UserAction, viewId?: number): Promise<void> {
    if (viewId !== undefined && this.willInterruptPlaybackOnOtherView(viewId)) return;
    this.wish = undefined;
    await this.interrupt(reason);
  }

  /** Ends the playback, but not the wish for it. */
  async interrupt(reason = PlaybackStopReason.UserAction): Promise<void> {
    Log.info(TAG, 'stop', this.playerType, reason);
    await this.tasks.stop(() => this.stopIndefinitely({reason}));
  }

  async restart(): Promise<unknown> {
    if (this.playbackController.allowInternalRestart) {
      const answer = await this.playbackController.restartInternally();
      Log.debug(TAG, 'Restarted internally', answer);
      return answer;
    }
    const media = this.getCurrentMedia();
    if (this.viewId && media) return this.start(this.viewId, media, {});
    throw new Error(ErrorType.InvalidParameter, 'Player should be initialized first');
  }

  async switchPlayerView(viewId: number): Promise<NativePlayerAnswer> {
    const state = this.getPlayerState();
    if (state === PlayerState.Invalid) {
      throw new Error(
        ErrorType.PlayerNotStarted,
        'Player needs to be started before calling switchPlayerView',
      );
    }
    this.viewId = viewId;
    if (this.wish) this.wish.viewId = viewId;
    this.tasks.moveStart(viewId);
    // The start moves the stream as soon as there is one.
    if (state === PlayerState.Starting && !this.playbackController.getPlayerViewId()) return {streamId: -1};
    return this.playbackController.switchPlayerView(viewId, this.playerType);
  }

  handleEvent(event: NativePlaybackEvent): void {
    if (!this.canPlayerHandleEvents()) {
      const isError = event.eventType === PlayerEvent.Error;
      if (isError || this.queuedEvents.length < MAX_QUEUED_EVENTS) this.queuedEvents.push(event);
      else Log.debug(TAG, 'Dropping playback event:', event.eventType);
    } else if (event.streamId !== this.streamId) {
      Log.debug(TAG, 'Caught event for unowned stream ID:', event.streamId, event.eventType);
    } else if (!(this.playbackController instanceof InvalidPlayer)) {
      dispatchNativeEvent(this.playbackController, event);
    }
  }

  getPlayerState(): PlayerState {
    if (!this.isIdle) return this.playbackState;
    return this.tasks.isStarting ? PlayerState.Starting : PlayerState.Invalid;
  }

  isPlayerInitialized(): boolean {
    return this.getPlayerState() === PlayerState.Initialized;
  }

  /** Whether anything plays once all that was asked for is done: a start may still wait, or a stop. */
  isPlayerActive(): boolean {
    return this.tasks.next ? this.tasks.next.type === 'start' : this.isPlayerInitialized();
  }

  /** During a start nobody knows yet which stream is the own one. */
  canPlayerHandleEvents(): boolean {
    return ![PlayerState.Invalid, PlayerState.Starting].includes(this.getPlayerState());
  }

  /** Whether a stop asked for from this view would end playback that belongs to another one. */
  willInterruptPlaybackOnOtherView(viewId: number): boolean {
    const task = this.tasks.next;
    if (task) return task.type === 'start' && task.viewId !== viewId;
    return this.viewId !== 0 && this.viewId !== viewId;
  }

  /** While resumable media is being stopped. */
  getBookmarkedPlayerRunningStopRequest():
    {promise: Promise<void>; mediaId: string | undefined; position: number} | undefined {
    const promise = this.tasks.runningStop;
    if (!promise || !isBookmarkedPlayer(this.contentType)) return undefined;
    return {promise, mediaId: this.getCurrentMedia()?.id, position: this.playbackController.getPosition()};
  }

  async setVolume(volume: number): Promise<unknown> {
    const applied = withinBoundaries(0, 1, volume);
    if (applied !== volume) Log.warn(TAG, 'setVolume: volume out of range', volume, applied);
    void this.volumeController.setVolume(applied);
    return this.playbackController.setVolume(applied);
  }

  getVolume(): number {
    return this.volumeController.getVolume();
  }

  /** The next playback starts with it, too, unless it is only for the present one. */
  async setAudioMuted(muted: boolean, isLasting = true): Promise<unknown> {
    if (isLasting) void this.volumeController.setAudioMuted(muted);
    return this.playbackController.setAudioMuted(muted);
  }

  isAudioMuted(): boolean {
    return this.isPlayerInitialized()
      ? this.playbackController.isAudioMuted()
      : this.volumeController.isAudioMuted();
  }

  async isDebugViewEnabled(): Promise<boolean> {
    return !!(await this.debugViewStorage.get());
  }

  async setDebugViewEnabled(enabled: boolean): Promise<void> {
    if (enabled === (await this.readDebugView())) return;
    this.debugViewStorage.save(enabled).catch((error: unknown) => {
      Log.error(TAG, 'Could not write debugViewStorage', error);
    });
    await this.playbackController.setDebugViewEnabled(enabled);
  }

  getLogLevel(): PlayerLogLevel {
    return this.logLevel;
  }

  setLogLevel(level: PlayerLogLevel): void {
    this.logLevel = level;
    this.playbackController.setLogLevel(level);
    this.notify(PlayerEvent.LogLevelChanged, {level});
  }

  isDvb(channel: ChannelObject): boolean {
    return isDvb(channel);
  }

  async validatePlayingMedia(): Promise<void> {
    const media = this.getCurrentMedia();
    await this.playerMediaValidator.validateMedia(media, async (event, payload) => {
      // The answer may come when the viewer has gone on to something else.
      if (this.getCurrentMedia() === media) await this.stopPlaybackAndNotify(event, payload);
    });
  }

  async stopPlaybackAndNotify(event: PlayerEvent, payload?: unknown): Promise<void> {
    try {
      await this.stop();
    } catch (error) {
      Log.error(TAG, 'stopPlaybackAndNotify: error during player stop', error);
    }
    this.notify(event, payload);
  }

  private get isIdle(): boolean {
    return this.playbackController === InvalidPlayer.getInstance();
  }

  private async clearTheWay(
    viewId: number,
    source: PlaybackSource | undefined,
    parameters: StartParameters,
  ): Promise<StartOrder> {
    if (!source) throw Errors.PlayerSourceMissing;
    if (!viewId) throw new Error(ErrorType.InvalidParameter, 'ViewId cannot be empty or 0');
    this.viewId = viewId;
    const {wish} = this;
    const answer = this.gate(source, viewId);
    const permission = answer === true || this.unlessCalledOff(answer);
    const stopping = this.stopTemporarily({reason: PlaybackStopReason.UserAction});
    if (answer === true && !this.isUnseen) announceSession(source);
    await stopping;
    if (this.isUnseen) await this.waitForViewer();
    const isRefused = (await permission) === false;
    // Who has gone on meanwhile has called this start off.
    if (isRefused && this.wish === wish) await this.turnAway(source);
    return {viewId, source, parameters};
  }

  private async turnAway(source: PlaybackSource): Promise<void> {
    Log.info(TAG, 'Stays locked:', source.id);
    this.wish = undefined;
    await this.stopIndefinitely({reason: PlaybackStopReason.UserAction});
    this.notify(PlayerEvent.StayedLocked, source);
    throw new CancelResponse();
  }

  private async unlessCalledOff<T>(waiting: T | Promise<T>): Promise<T | undefined> {
    const {promise: end, resolve} = createPromise<undefined>();
    const onCancel = () => resolve(undefined);
    this.cancelableStart.once(CancelEvent.Cancel, onCancel);
    try {
      return await Promise.race([waiting, end]);
    } finally {
      this.cancelableStart.off(CancelEvent.Cancel, onCancel);
    }
  }

  private get isUnseen(): boolean {
    return this.playerType === PlayerType.MAIN && zelvoAppState.currentState !== 'active';
  }

  /** Nothing plays while nobody can see it: what was asked for meanwhile starts on the viewer's return. */
  private async waitForViewer(): Promise<void> {
    Log.info(TAG, 'In the background: the start waits');
    const {promise, resolve} = createVoidPromise();
    const onChange = (state: string) => state === 'active' && resolve();
    const subscription = zelvoAppState.addEventListener(ZelvoAppStateEventType.Change, onChange);
    await this.unlessCalledOff(promise);
    subscription.remove();
  }

  private async startController(order: StartOrder): Promise<void> {
    let callOff = (): void => {};
    let isCalledOff = false;
    const onCancel = () => {
      isCalledOff = true;
      callOff();
    };
    const checkCalledOff = () => {
      if (isCalledOff) throw new CancelResponse();
    };
    this.cancelableStart.once(CancelEvent.Cancel, onCancel);
    try {
      const {viewId, source, parameters} = order;
      const controller = await this.prepareController(order, checkCalledOff);
      const media = isDownload(source) ? undefined : source;
      const {position: place} = parameters;
      const finding = makeCancelable(
        typeof place === 'string' ? controller.findPlace(place, media) : Promise.resolve(place),
      );
      callOff = () => finding.cancel();
      const position = await finding;
      checkCalledOff();
      const initialization = makeCancelable(controller.initialize(viewId, media, {...parameters, position}));
      callOff = () => {
        controller.cancelInitialize();
        initialization.cancel();
      };
      this.streamId = (await initialization).streamId;
      await this.applySound(controller, parameters);
      checkCalledOff();
      this.playbackState = PlayerState.Initialized;
      for (let event = this.queuedEvents.shift(); event; event = this.queuedEvents.shift()) {
        this.handleEvent(event);
      }
      if (this.viewId !== viewId) await this.followView();
    } catch (failure) {
      await this.tearDown(isCalledOff ? new CancelResponse() : failure);
      throw failure;
    } finally {
      this.cancelableStart.off(CancelEvent.Cancel, onCancel);
    }
  }

  private async prepareController(
    {source, parameters}: StartOrder,
    checkCalledOff: () => void,
  ): Promise<PlaybackController | InvalidPlayer> {
    const [controller, isDebugViewEnabled] = await Promise.all([
      createPlayer(this.playerType, source),
      this.readDebugView(),
      this.volumeController.initialize(this.getVolumeStorage(parameters)),
    ]);
    checkCalledOff();
    this.playbackController = controller;
    controller.setLogLevel(this.logLevel);
    if (isDebugViewEnabled) await controller.setDebugViewEnabled(true);
    checkCalledOff();
    parameters.volume = this.volumeController.getVolume();
    if (!(controller instanceof InvalidPlayer)) this.wish?.follow(controller);
    controller.connect((event, payload) => this.notify(event, payload));
    this.playbackState = PlayerState.Starting;
    return controller;
  }

  private async applySound(
    controller: PlaybackController | InvalidPlayer,
    parameters: StartParameters,
  ): Promise<void> {
    parameters.mute ??= this.volumeController.isAudioMuted();
    const volume = this.volumeController.getVolume();
    try {
      await controller.setAudioMuted(parameters.mute);
      // The viewer may have changed it while the stream was being opened.
      if (volume !== parameters.volume) await controller.setVolume(volume);
    } catch (error) {
      Log.error(TAG, 'Error setting audio muted state:', error);
    }
  }

  private async followView(): Promise<void> {
    try {
      await this.switchPlayerView(this.viewId);
    } catch (error) {
      Log.warn(TAG, 'Error switching the view after the start', error);
    }
  }

  private async tearDown(failure: unknown): Promise<void> {
    if (isCancelResponse(failure)) {
      await this.stopIndefinitely({reason: PlaybackStopReason.UserAction});
      return;
    }
    Log.error(TAG, 'Teardown all sessions on failure', failure);
    const error = PlayerError.from(failure, this.getCurrentMedia());
    await this.stopIndefinitely({reason: PlaybackStopReason.Error, error: failure});
    this.notify(PlayerEvent.Error, error);
  }

  private async stopIndefinitely(info: PlaybackStopInfo): Promise<void> {
    this.playbackState = PlayerState.Stopping;
    this.viewId = 0;
    await this.stopTemporarily(info);
  }

  private async stopTemporarily(info: PlaybackStopInfo): Promise<void> {
    this.queuedEvents = [];
    const controller = this.playbackController;
    try {
      await controller.stop(info);
      Log.info(TAG, 'Stopped player:', this.playerType);
    } catch (error) {
      Log.error(TAG, 'Error stopping playback', error);
    }
    this.volumeController.uninitialize();
    controller.disconnect();
    InvalidPlayer.getInstance().setCurrentMedia(undefined);
    this.playbackController = InvalidPlayer.getInstance();
  }

  private async readDebugView(): Promise<boolean> {
    try {
      return await this.isDebugViewEnabled();
    } catch (error) {
      Log.error(TAG, 'Could not read debugViewStorage', error);
      return false;
    }
  }

  private getVolumeStorage({storageTag = ''}: StartParameters): VolumeStorage {
    const tag = this.playerType + storageTag;
    return isDesktopBrowser ? new PersistentVolumeStorage(tag) : new VolatileVolumeStorage(tag);
  }
}
