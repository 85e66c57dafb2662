import {TopLevelPortalManager, TopLevelPortalType} from '@/components/kit/portals/TopLevelPortalManager';
import {zelvoAppState} from '@/foundation/core/appState';
import {createVoidPromise, type SettledOutside} from '@/foundation/core/async';
import {doNothing} from '@/foundation/core/functions/values';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent} from '@/foundation/domain/guards';
import {isWeb} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {MediaObserver} from './MediaObserver';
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

/** The screens' way to the main player: one request runs, one waits, and of those that wait the newest wins. */
export class TuneQueue extends MediaObserver {
  private processingTuneRequest: TuneRequest | null = null;
  private pendingTuneRequest: TuneRequest | null = null;
  private idle: SettledOutside<void> | null = null;
  private readonly suspendedBy = new Set<unknown>();
  /** Undoes the suspension, if that found anything playing. */
  private restore: (() => Promise<unknown>) | null = null;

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
    Log.debug(TAG, `Tune request for media ${media} on view ${playerView}`);

    // With another one waiting, a repeat means "back to this one".
    const running = this.pendingTuneRequest ? null : this.processingTuneRequest;
    // A stop may have called it off.
    if (running && isDuplicate(request, running) && mw.players.main.isPlayerActive()) {
      Log.debug(
        TAG,
        `Found tune request for media ${media} that is already processing - rejecting the duplicate`,
      );
      this.resolveTuneRequest(Rejected, request);
      return;
    }

    this.pendingTuneRequest = request;
    this.noteStart(media, playerView, options.parameters);
    Log.debug(TAG, `Accepted tune request for media ${media}`);
    this.resolveTuneRequest(Accepted, request);
    if (this.processingTuneRequest) {
      Log.debug(TAG, `We are currently tunning - postponing tune request for media ${media}`);
      // In the background the one in progress waits for the viewer's return, and would come first.
      if (zelvoAppState.currentState !== 'active') void mw.players.main.stop();
    } else {
      this.handleNextTuneRequest();
    }
  }

  /** Resolves once no request runs and none waits. */
  awaitPendingTunes(): Promise<void> {
    return this.idle?.promise ?? Promise.resolve();
  }

  /** Leaves the queue alone. */
  async stop(logPrefix = '', onStopped?: (media: MediaObject | undefined) => void): Promise<void> {
    PlaybackRetuneScheduler.getInstance().cancelScheduledRetune();
    const portals = TopLevelPortalManager.getInstance();
    if (portals.getCurrentPortal() === TopLevelPortalType.Fullscreen) {
      Log.debug(TAG, `${logPrefix}Hiding top level portal used from fullscreen playback`);
      portals.hideTopLevelPortal();
    }
    const {main} = mw.players;
    if (!main.isPlayerActive()) return;
    const media = main.getCurrentMedia();
    Log.debug(TAG, `${logPrefix}Stopping the player`);
    await main.stop();
    onStopped?.(media);
  }

  /** A channel goes on without sound, anything else pauses as well, until the last owner resumes. */
  async suspend(owner: unknown): Promise<void> {
    const wasSuspended = this.suspendedBy.size > 0;
    this.suspendedBy.add(owner);
    if (wasSuspended) {
      Log.debug(TAG, 'Player is already suspended');
      return;
    }
    const {main} = mw.players;
    const media = main.getCurrentMedia();
    if (!media) return;

    if (isChannel(media)) {
      const wasMuted = main.isAudioMuted();
      this.restore = () => {
        Log.debug(TAG, `Restoring LiveTV playback with mute ${wasMuted}`);
        return main.setAudioMuted(wasMuted);
      };
      Log.debug(TAG, 'Muting current LiveTV playback');
      await main.setAudioMuted(true);
      return;
    }

    const {playRate, audioMuted: mute} = main.getParameters();
    this.restore = () => {
      Log.debug(TAG, `Restoring playback with play rate ${playRate} and mute ${mute}`);
      return main.changeParameters({playRate, mute});
    };
    Log.debug(TAG, 'Pause and mute current playback');
    await main.changeParameters({playRate: 0, mute: true});
  }

  async resume(owner: unknown): Promise<void> {
    this.suspendedBy.delete(owner);
    if (this.suspendedBy.size > 0) return;
    const {restore} = this;
    this.restore = null;
    await restore?.();
  }

  private handleNextTuneRequest(): void {
    const request = this.pendingTuneRequest;
    this.processingTuneRequest = request;
    this.pendingTuneRequest = null;
    if (!request) {
      this.idle?.resolve();
      this.idle = null;
      Log.debug(TAG, 'There are no pending tune requests to handle');
      return;
    }

    this.idle ??= createVoidPromise();
    Log.debug(TAG, `Handling tune request for media ${request.media}`);
    const end = (state: TuneRequestState, error?: unknown) => {
      this.resolveTuneRequest(state, request, error);
      Log.debug(TAG, `Tune request for media ${request.media} was handled`);
      this.handleNextTuneRequest();
    };
    this.handleTuneRequest(request).then(end, (error: unknown) => {
      Log.error(TAG, 'Media tuning failed:', error);
      end(Completed, error);
    });
  }

  private async handleTuneRequest({media, playerView, parameters: options}: TuneRequest) {
    const {main} = mw.players;
    const {parameters = {}, restart, retune} = options;
    const playing = main.getCurrentMedia();

    if (isChannel(media) && !media.isAvailableByPolicy) {
      await main.stop();
      Log.info(TAG, `Channel is blocked by policy: ${media.id}`);
      return UnavailableByPolicy;
    }

    if (restart && main.isPlayerInitialized()) {
      await main.restart().catch((error: unknown) => Log.error(TAG, 'Restarting media failed', error));
      return Completed;
    }

    const isSameLiveItem = (isChannel(playing) || isEvent(playing)) && playing.id === media.id;
    if (!isWeb && !retune && main.isPlayerInitialized() && isSameLiveItem) {
      if (playerView !== main.getPlayerViewId()) await main.switchPlayerView(playerView);
      await main.changeParameters(parameters);
      return Completed;
    }

    Log.debug(TAG, `Starting media ${media} on view ${playerView}`);
    await main.start(playerView, media, parameters);
    return Completed;
  }

  private resolveTuneRequest(state: TuneRequestState, request: TuneRequest, error?: unknown): void {
    // A listener that fails must not hold up the queue.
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
