import {zelvoAppState, ZelvoAppStateEventType} from '@/foundation/core/appState';
import {startTimeout} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {isUnavailabilityErrorType} from '@/foundation/core/errors/errorTypes';
import {doNothing} from '@/foundation/core/functions/values';
import {Log} from '@/foundation/core/log';
import {NetworkConnectionEvent} from '@/foundation/device/NetworkConnectionEvent';
import {isChannel, isDownload} from '@/foundation/domain/guards';
import {EventEmitter} from '@/foundation/events';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import type {StartParameters} from '@/mw/playback/PlaybackParameters';
import type {PlayerError} from '@/mw/playback/PlayerError';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {Wish} from '@/mw/playback/Wish';
import {followMainPlayer} from './followMainPlayer';
import type {TuneQueue} from './PlayerManager';

const TAG = 'PlaybackKeeper';

const reconnectionDelay = 1000;
const offlineRetryDelay = 15_000;
const loginRenewalPatience = 5000;
/** An encoder that was stopped is soon started again. */
const encoderRestartDelay = 5000;
/** Over a slow line one fragment of a film may take long, and a new start would lose what has come of it. */
const filmPatience = 60_000;

/** After these a stream may flow again without a new start: the player goes on asking for it. */
export const passingErrors = [
  ErrorType.NetworkNoConnection,
  ErrorType.PlaybackSourceMissing,
  ErrorType.PlaybackSourceError,
];

/** Another try would not help. */
const lastingErrors = [
  ErrorType.NativePlayerErrorToLogOnly,
  ErrorType.NativePlayerHdcpError,
  ErrorType.NativePlayerResolutionUnavailable,
  ErrorType.NativePlayerUnknownPlayerPosition,
  ErrorType.PlaybackSessionContentNotPlayable,
];

export enum PlaybackRestoreState {
  Idle = 'Idle',
  Waiting = 'Waiting',
  Restoring = 'Restoring',
  /** Given up. */
  Finished = 'Finished',
}

export enum PlaybackRestoreEvent {
  StateChange = 'StateChange',
}

const {Idle, Waiting, Restoring, Finished} = PlaybackRestoreState;

const report = (error: unknown): void => Log.error(TAG, 'A command to the player has failed', error);

const readBuffer = async (): Promise<string> =>
  JSON.stringify(await mw.players.main.getBufferedRanges().catch(doNothing)) ?? '';

const getRetryDelay = (): number => mw.configuration.playbackRetryDelayInSeconds * 1000;

const isPlaying = (wish: Wish): boolean => wish.isInHand && mw.players.main.isPlayerInitialized();

/** Compares what the viewer has asked for with what really plays, and does the least that is missing. */
export class PlaybackKeeper extends EventEmitter<{[PlaybackRestoreEvent.StateChange]: PlaybackRestoreState}> {
  private state = Idle;
  private retryCount = 0;
  /** What all of this is about. */
  private wish: Wish | undefined;
  /** The stream may still be open, but is dead. */
  private failure: ErrorType | undefined;
  /** For the next try, or for ever: then only a change can help. */
  private isWaiting = false;
  private stopTimer = doNothing;
  private stopStandstill = doNothing;
  private isRenewingLogin = false;
  /** The screens in front that show what plays. */
  private readonly viewers = new Set<unknown>();
  /** What covers the picture. */
  private readonly covers = new Set<unknown>();
  private covered: Wish | undefined;
  /** What must not play for now, until something else is asked for. */
  private concealed: Wish | undefined;
  private wasMuted = false;
  private appState: {remove: () => void} | undefined;

  constructor(private readonly tune: TuneQueue['tune']) {
    super();
  }

  readonly observe = followMainPlayer(
    (player, listen) => {
      this.appState = zelvoAppState.addEventListener(ZelvoAppStateEventType.Change, state =>
        state === 'active' ? this.onReturn() : this.interrupt(),
      );
      listen(mw, MWEvent.appStateActiveHandled, () => this.isRenewingLogin && this.endWait());
      listen(mw.bo, BackOfficeEvent.loginSessionRenewed, () => this.onNewLogin());
      listen(mw.networkConnectionManager, NetworkConnectionEvent.NetworkConnected, () => {
        if (this.isWaiting && !this.isRenewingLogin) this.wait(reconnectionDelay);
      });
      listen(player, PlayerEvent.Initialize, () => this.fulfil());
      listen(player, PlayerEvent.StopRequested, () => this.fulfil());
      listen(player, PlayerEvent.EndOfContent, () => {
        const wish = this.readWish();
        if (wish && !wish.hasEnded) this.onSilence(encoderRestartDelay);
        else this.reset();
      });
      listen(player, PlayerEvent.Buffering, () => this.watchStandstill());
      listen(player, PlayerEvent.Seek, () => this.holdUnderCover());
      listen(player, PlayerEvent.Error, error => this.onError(error));
      listen(player, PlayerEvent.Ready, () => this.onSuccess());
      listen(player, PlayerEvent.Buffered, () => {
        this.stopStandstill();
        if (this.failure !== undefined && passingErrors.includes(this.failure)) this.onSuccess();
      });
    },
    () => {
      this.appState?.remove();
      this.reset();
    },
  );

  getState(): PlaybackRestoreState {
    return this.state;
  }

  /** A screen in front shows what plays: only then it is started again. Answers the end of that. */
  watch(): () => void {
    const viewer = {};
    this.viewers.add(viewer);
    return () => {
      this.viewers.delete(viewer);
      if (this.viewers.size === 0) this.reset();
    };
  }

  /** A channel goes on without sound, anything else pauses as well, until the last owner has gone. */
  cover(owner: unknown): Promise<void> {
    this.covers.add(owner);
    return this.followCovers();
  }

  uncover(owner: unknown): Promise<void> {
    this.covers.delete(owner);
    return this.followCovers();
  }

  /** Its place is taken by something else; it goes on as it was when it is revealed. */
  conceal(): void {
    const {main} = mw.players;
    this.concealed = main.wish;
    if (main.isPlayerActive()) main.interrupt().catch(report);
  }

  /** Answers whether there was anything to go on with. */
  reveal(): boolean {
    const {concealed} = this;
    this.concealed = undefined;
    if (!concealed || concealed !== mw.players.main.wish || concealed.hasEnded) return false;
    // It may have been given up before.
    if (!this.isRenewingLogin) this.reset();
    this.fulfil();
    return true;
  }

  /** Nothing plays unseen. What can be paused is found paused on the return. */
  interrupt(): void {
    const {main} = mw.players;
    this.reset();
    this.wait();
    if (main.wish && !main.wish.isLive) main.wish.playRate = 0;
    if (main.isPlayerActive()) main.interrupt().catch(report);
  }

  /** Whatever changes, it is called again; calling it twice does no harm. */
  fulfil(isDue = false): void {
    const {main} = mw.players;
    const wish = this.readWish();
    if (!wish || wish.hasEnded || wish === this.concealed || zelvoAppState.currentState !== 'active') return;
    if (main.isPlayerActive() && this.failure === undefined) {
      this.followCovers().catch(report);
    } else if (!this.isWaiting && this.viewers.size > 0) {
      if (isDue || !wish.needsNetwork || mw.networkConnectionManager.networkConnected) this.startAgain(wish);
      else this.wait(offlineRetryDelay);
    }
  }

  /** Whoever asks for something else, or stops, is no longer interested in what has failed. */
  private readWish(): Wish | undefined {
    const {wish} = mw.players.main;
    const isOther = wish !== this.wish;
    this.wish = wish;
    if (isOther) this.reset();
    return wish;
  }

  private startAgain(wish: Wish): void {
    const {main} = mw.players;
    const {source, viewId, playRate} = wish;
    this.failure = undefined;
    if (this.state === Waiting) this.setState(Restoring);
    const parameters: StartParameters = wish.isLive ? {playRate: 1} : {playRate, position: wish.position};
    Log.info(TAG, `Starting ${source.id} again, try ${this.retryCount}`, parameters);
    if (isDownload(source)) main.start(viewId, source, parameters).catch(report);
    else this.tune(source, viewId, {parameters, retune: true});
    // It is still the same one.
    this.wish = main.wish;
  }

  private onReturn(): void {
    // Asked for just before the viewer left, it may have come to nobody's ears.
    this.readWish();
    this.reset();
    this.isRenewingLogin = mw.configuration.isLoginSessionRenewEnabled && !mw.players.main.isPlayerActive();
    if (this.isRenewingLogin) this.wait(loginRenewalPatience);
    else this.fulfil();
  }

  private onNewLogin(): void {
    const wish = this.readWish();
    if (this.isWaiting) this.endWait();
    else if (wish && !wish.hasEnded && this.viewers.size > 0 && isPlaying(wish)) this.startAgain(wish);
  }

  private onSuccess(): void {
    this.reset();
    this.fulfil();
  }

  private onError({type = ErrorType.UnknownError, media}: Partial<PlayerError> = {}): void {
    const wish = this.readWish();
    const source = wish?.source;
    // What is asked for may just have run on into the next programme.
    const isCurrent = wish?.isInHand && media?.equals(mw.players.main.getCurrentMedia());
    const isLate = media && !isDownload(source) && !media.equals(source) && !isCurrent;
    if (!source || isLate || this.viewers.size === 0) return;
    // A film that is gone stays away; of a channel it may be said while its server is being replaced.
    const isGone = type === ErrorType.PlaybackSessionNoContent && !wish.isLive;
    if (isGone || lastingErrors.includes(type)) {
      if (!this.isWaiting) this.wait();
      if (this.state === Restoring) this.setState(Finished);
      return;
    }
    this.failure = type;
    const {networkConnected} = mw.networkConnectionManager;
    if (type === ErrorType.NetworkNoConnection) this.wait(networkConnected ? offlineRetryDelay : undefined);
    else if (isUnavailabilityErrorType(type)) this.awaitServers();
    else if (this.state === Idle || this.state === Restoring) this.scheduleRetry();
    else if (!this.isWaiting) this.wait();
  }

  /** A player may wait for ever, and report nothing: for an encoder that was started anew, or for what it cannot read. */
  private watchStandstill(): void {
    this.stopStandstill();
    const wish = this.readWish();
    if (!wish?.needsNetwork || wish.hasEnded) return;
    const before = readBuffer();
    let isWatched = true;
    const stopTimer = startTimeout(
      async () => {
        const after = await readBuffer();
        // Of a film more may be on its way where the host does not tell.
        const isSlow = (await before) !== after || (!wish.isLive && !after);
        if (!isWatched) return;
        // Who has paused gives the player time, and over a slow line a new start would lose what has come.
        if (wish.playRate === 0 || isSlow) this.watchStandstill();
        else this.onSilence(0);
      },
      wish.isLive ? getRetryDelay() : filmPatience,
    );
    this.stopStandstill = () => {
      isWatched = false;
      stopTimer();
    };
  }

  /** Nothing more comes of this stream, but of a new one. */
  private onSilence(delay: number): void {
    if (this.failure !== undefined || this.isWaiting || this.viewers.size === 0) return;
    this.failure = ErrorType.PlaybackSourceMissing;
    this.scheduleRetry(delay);
  }

  /** Nobody was there to refuse anything: that is no try. */
  private awaitServers(): void {
    this.wait(Math.min(offlineRetryDelay, getRetryDelay()));
    this.setState(Waiting);
  }

  private scheduleRetry(delay = getRetryDelay()): void {
    const {playbackRetryLimit: limit} = mw.configuration;
    if (limit > 0 && this.retryCount >= limit) {
      Log.warn(TAG, 'Given up after try', this.retryCount);
      this.wait();
      this.setState(Finished);
      return;
    }
    this.retryCount++;
    this.wait(delay);
    this.setState(Waiting);
  }

  private wait(milliseconds?: number): void {
    this.stopTimer();
    this.isWaiting = true;
    this.stopTimer =
      milliseconds === undefined ? doNothing : startTimeout(() => this.endWait(), milliseconds);
  }

  private endWait(): void {
    const isDue = !this.isRenewingLogin;
    this.stopTimer();
    this.isWaiting = false;
    this.isRenewingLogin = false;
    this.fulfil(isDue);
  }

  private reset(): void {
    this.stopTimer();
    this.stopStandstill();
    this.isWaiting = false;
    this.isRenewingLogin = false;
    this.failure = undefined;
    this.retryCount = 0;
    this.setState(Idle);
  }

  private setState(state: PlaybackRestoreState): void {
    if (state === this.state) return;
    this.state = state;
    this.notify(PlaybackRestoreEvent.StateChange, state);
  }

  /** Who was just going back from the end when the alert came would else play on under it. */
  private holdUnderCover(): void {
    const {main} = mw.players;
    const isHeld = !this.covered || this.covered !== main.wish || main.getParameters().playRate === 0;
    if (!isHeld && !isChannel(main.getCurrentMedia()))
      main.changeParameters({playRate: 0, ignoreBookmark: true}).catch(report);
  }

  private async followCovers(): Promise<void> {
    const {main} = mw.players;
    const {wish} = main;
    const covered = this.covers.size > 0 ? wish : undefined;
    if (covered === this.covered || !wish || !isPlaying(wish)) return;
    const isOther = wish !== this.covered;
    this.covered = covered;
    // What has started meanwhile is as it was asked for.
    if (isOther && !covered) return;
    if (isOther) this.wasMuted = main.isAudioMuted();
    const mute = !!covered || this.wasMuted;
    const isPausable = !wish.hasEnded && !isChannel(main.getCurrentMedia());
    const playRate = covered ? 0 : wish.playRate;
    if (isPausable) await main.changeParameters({playRate, mute, ignoreBookmark: true});
    // A channel brings its sound back with each programme unless it counts as muted.
    if (main.isAudioMuted() !== mute && !(covered && isPausable)) await main.setAudioMuted(mute, false);
  }
}
