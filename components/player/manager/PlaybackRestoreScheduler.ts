import {debounce, type Debounced} from '@/foundation/core/async';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {PlayRateOverrideMode} from './PlayerPlaybackState';
import {PlayerStateNotSavedError, type PlayerStateManager} from './PlayerStateManager';

const TAG = 'PlaybackRestoreScheduler';

export enum PlaybackRestoreState {
  Idle = 'Idle',
  Waiting = 'Waiting',
  Restoring = 'Restoring',
  /** Given up. */
  Finished = 'Finished',
}

export enum PlaybackRestoreSchedulerEvent {
  StateChange = 'StateChange',
}

type Events = {[PlaybackRestoreSchedulerEvent.StateChange]: PlaybackRestoreState};

/** Tries again and again to restore playback after a player error. */
export interface PlaybackRestoreScheduler extends EventEmitter<Events> {
  getState(): PlaybackRestoreState;
  reset(): void;
  onPlayerError(error: unknown): void;
}

const {Idle, Waiting, Restoring, Finished} = PlaybackRestoreState;

interface Options {
  playerStateManager: PlayerStateManager;
  retryDelayInSeconds?: number;
  retryLimit?: number;
}

export class DefaultPlaybackRestoreScheduler
  extends EventEmitter<Events>
  implements PlaybackRestoreScheduler
{
  static readonly noRetryLimit = 0;
  static readonly defaultDelay = 30;
  static readonly ignoredErrors: readonly ErrorType[] = [
    // The return of the network restores that one.
    ErrorType.NetworkNoConnection,
    ErrorType.NativePlayerErrorToLogOnly,
    ErrorType.NativePlayerHdcpError,
    ErrorType.NativePlayerResolutionUnavailable,
    ErrorType.NativePlayerUnknownPlayerPosition,
    ErrorType.PlaybackSessionContentNotPlayable,
  ];

  private readonly playerStateManager: PlayerStateManager;
  private readonly retryDelay: number;
  private readonly retryLimit: number;
  private readonly restorePlaybackAfterDelay: Debounced<[], void>;
  private retryCount = 0;
  private state = Idle;

  constructor({
    playerStateManager,
    retryDelayInSeconds = DefaultPlaybackRestoreScheduler.defaultDelay,
    retryLimit = DefaultPlaybackRestoreScheduler.noRetryLimit,
  }: Options) {
    super();
    this.playerStateManager = playerStateManager;
    this.retryDelay = retryDelayInSeconds * 1000;
    this.retryLimit = retryLimit;
    this.restorePlaybackAfterDelay = debounce(() => this.restorePlayback(), this.retryDelay);
  }

  hasRetryLimit(): boolean {
    return this.retryLimit !== DefaultPlaybackRestoreScheduler.noRetryLimit;
  }

  getState(): PlaybackRestoreState {
    return this.state;
  }

  setState(state: PlaybackRestoreState): void {
    if (state === this.state) return;
    this.state = state;
    this.notify(PlaybackRestoreSchedulerEvent.StateChange, state);
  }

  reset(): void {
    Log.debug(TAG, 'reset: Resetting params');
    this.restorePlaybackAfterDelay.abort();
    this.retryCount = 0;
    this.setState(Idle);
  }

  onPlayerError(error: unknown): void {
    if (error instanceof Error && DefaultPlaybackRestoreScheduler.ignoredErrors.includes(error.type)) return;
    if (this.state === Waiting || this.state === Finished) {
      Log.info(TAG, 'onPlayerError: Playback restore is currently impossible', this.state);
      return;
    }
    if (this.state === Idle) this.reset();

    if (this.retryCount === 0) {
      Log.debug(TAG, 'onPlayerError: Start new playback restoration process');
      this.playerStateManager.savePlayerState();
    } else {
      Log.debug(TAG, 'onPlayerError: Playback restoration in progress');
      if (this.hasRetryLimit() && this.retryCount >= this.retryLimit) {
        Log.warn(TAG, 'onPlayerError: Limit reached');
        this.setState(Finished);
        return;
      }
    }

    this.retryCount++;
    this.setState(Waiting);
    Log.debug(TAG, `onPlayerError: Will try to restore playback in ${this.retryDelay}ms`);
    this.restorePlaybackAfterDelay().catch((failure: unknown) => {
      Log.error(TAG, 'onPlayerError: error restoring playback', failure);
    });
  }

  private async restorePlayback(): Promise<void> {
    this.setState(Restoring);
    const limit = this.hasRetryLimit() ? ` of ${this.retryLimit}` : '';
    Log.info(TAG, `restorePlayback: Restoring playback - try ${this.retryCount}${limit}`);
    try {
      await this.playerStateManager.restorePlayerState(PlayRateOverrideMode.InheritFromState);
    } catch (error) {
      // Reset meanwhile: a start that the viewer has called off is not to be tried again.
      if (this.state === Idle) return;
      if (error instanceof PlayerStateNotSavedError) this.setState(Finished);
      else this.onPlayerError(error);
    }
  }
}

export class DisabledPlaybackRestoreScheduler
  extends EventEmitter<Events>
  implements PlaybackRestoreScheduler
{
  getState(): PlaybackRestoreState {
    return Idle;
  }

  reset(): void {}

  onPlayerError(): void {
    Log.error('DisabledPlaybackRestoreScheduler', 'onPlayerError: PlaybackRestoreScheduler is disabled');
  }
}
