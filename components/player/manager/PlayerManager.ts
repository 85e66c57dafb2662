import {TopLevelPortalManager, TopLevelPortalType} from '@/components/kit/portals/TopLevelPortalManager';
import {createVoidPromise, isCancelResponse, type SettledOutside} from '@/foundation/core/async';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {doNothing} from '@/foundation/core/functions/values';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent} from '@/foundation/domain/guards';
import {isWeb} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {MediaObserver} from './MediaObserver';
import {PlaybackKeeper} from './PlaybackKeeper';
import {PlaybackRetuneScheduler} from './PlaybackRetuneScheduler';
import {PlayerManagerNotifier, type TuneNotifier} from './PlayerManagerNotifier';
import {
  isDuplicate,
  TuneRequestState,
  type TuneCallback,
  type TuneOptions,
  type TuneRequest,
} from './TuneRequest';

const TAG = 'PlayerManager';
const {Accepted, Completed, Rejected, UnavailableByPolicy} = TuneRequestState;

/** The player drops a start that still waits when a newer one comes. */
const isDropped = (error: unknown): boolean =>
  error instanceof Error && error.type === ErrorType.OperationCanceled;

/** The screens' way to the main player, which itself plays only the newest of quick requests. */
export class TuneQueue extends MediaObserver {
  /** Keeps playing what was asked for. */
  readonly keeper = new PlaybackKeeper((...request) => this.tune(...request));
  /** Until it ends. */
  private latest: TuneRequest | undefined;
  private idle: SettledOutside<void> | undefined;

  constructor(private readonly notifier: TuneNotifier) {
    super();
  }

  /** The outcome goes to the callback and the notifier. */
  tune(
    media: MediaObject | null | undefined,
    playerView: PlayerViews,
    options: TuneOptions = {},
    callback: TuneCallback = doNothing,
  ): void {
    if (!media) return;
    const request: TuneRequest = {media, playerView, parameters: options, callback};
    const {latest} = this;
    // A stop may have called it off.
    if (latest && isDuplicate(request, latest) && mw.players.main.isPlayerActive()) {
      Log.debug(TAG, `Already being tuned: ${media} on view ${playerView}`);
      this.tell(Rejected, request);
      return;
    }

    Log.debug(TAG, `Accepted tune request for ${media} on view ${playerView}`);
    this.latest = request;
    this.idle ??= createVoidPromise();
    this.tell(Accepted, request);
    this.carryOut(request, !latest).then(
      state => this.end(request, state),
      (error: unknown) => this.end(request, Completed, error),
    );
  }

  /** Resolves once no request runs and none waits. */
  awaitPendingTunes(): Promise<void> {
    return this.idle?.promise ?? Promise.resolve();
  }

  async stop(logPrefix = '', onStopped?: (media: MediaObject | undefined) => void): Promise<void> {
    PlaybackRetuneScheduler.getInstance().cancelScheduledRetune();
    const portals = TopLevelPortalManager.getInstance();
    if (portals.getCurrentPortal() === TopLevelPortalType.Fullscreen) {
      Log.debug(TAG, `${logPrefix}Hiding top level portal used from fullscreen playback`);
      portals.hideTopLevelPortal();
    }
    const {main} = mw.players;
    const media = main.getCurrentMedia();
    const wasActive = main.isPlayerActive();
    // Also what has failed and would be tried again.
    const stopping = main.stop();
    this.keeper.fulfil();
    if (!wasActive) return;
    Log.debug(TAG, `${logPrefix}Stopping the player`);
    await stopping;
    onStopped?.(media);
  }

  suspend(owner: unknown): Promise<void> {
    return this.keeper.cover(owner);
  }

  resume(owner: unknown): Promise<void> {
    return this.keeper.uncover(owner);
  }

  private async carryOut(
    {media, playerView, parameters: options}: TuneRequest,
    isOnlyOne: boolean,
  ): Promise<TuneRequestState> {
    const {main} = mw.players;
    const {parameters = {}, restart, retune} = options;
    const playing = main.getCurrentMedia();
    const isReady = isOnlyOne && main.isPlayerInitialized();

    if (isChannel(media) && !media.isAvailableByPolicy) {
      Log.info(TAG, `Channel is blocked by policy: ${media.id}`);
      await main.stop();
      return UnavailableByPolicy;
    }

    if (restart && isReady) {
      await main.restart().catch((error: unknown) => Log.error(TAG, 'Restarting media failed', error));
      return Completed;
    }

    const isSameLiveItem = (isChannel(playing) || isEvent(playing)) && playing.id === media.id;
    if (!isWeb && !retune && isReady && isSameLiveItem) {
      if (playerView !== main.getPlayerViewId()) await main.switchPlayerView(playerView);
      const {position, ...others} = parameters;
      await main.changeParameters(typeof position === 'number' ? {...others, position} : others);
      return Completed;
    }

    await main.start(playerView, media, parameters);
    return Completed;
  }

  private end(request: TuneRequest, state: TuneRequestState, error?: unknown): void {
    const isLatest = request === this.latest;
    if (isLatest) this.latest = undefined;
    // One that was replaced while it waited gets no further word.
    if (!isLatest && isDropped(error)) return;
    const isCalledOff = isCancelResponse(error) || isDropped(error);
    if (error && !isCalledOff) Log.error(TAG, 'Media tuning failed:', error);
    this.tell(state, request, isCalledOff ? undefined : error);
    if (this.latest) return;
    this.idle?.resolve();
    this.idle = undefined;
  }

  private tell(state: TuneRequestState, request: TuneRequest, error?: unknown): void {
    // A listener that fails must not hold up the others.
    for (const tell of [
      () => request.callback(state, request, error),
      () => this.notifier.notify(state, request),
    ]) {
      try {
        tell();
      } catch (failure) {
        Log.error(TAG, `A listener failed on ${state}`, failure);
      }
    }
  }
}

export const PlayerManager = new TuneQueue(PlayerManagerNotifier);
export default PlayerManager;
