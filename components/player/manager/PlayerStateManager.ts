/*
 * Keeps one saved playback state and plays it again through the tune queue. A save captures media,
 * view, rate and position together with the queue's last start; a later read compares that start
 * with the current one, so that a newer choice makes the state void. A restore turns the state
 * into a retune and settles its promise from the queue's callback. Stopping and restarting are
 * built from these steps and must save before they stop the player.
 */
import {Error as TypedError} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {Log} from '@/foundation/core/log';
import type {Player} from '@/mw/playback/Player';
import type {LastStart} from './MediaObserver';
import type {TuneQueue} from './PlayerManager';
import {
  createPlaybackRequestParameters,
  getPlayerPlaybackState,
  PlayRateOverrideMode,
  type PlayerPlaybackState,
} from './PlayerPlaybackState';
import {TuneRequestState} from './TuneRequest';

const TAG = 'DefaultPlayerStateManager';

/** Saves what plays before an interruption, and tunes it again afterwards. */
export interface PlayerStateManager {
  /** The state stays saved. */
  restorePlayerState(mode: PlayRateOverrideMode): Promise<void>;
  savePlayerState(): void;
  getSavedPlayerState(): PlayerPlaybackState | undefined;
  clearSavedPlayerState(): void;
  restartPlayer(): Promise<void>;
  /** Saves the state first. */
  stopPlayer(): Promise<void>;
}

/**
 * Extends the built-in `Error`; the project's own class goes by `TypedError` in this module.
 */
export class PlayerStateNotSavedError extends Error {}

/**
 * Holds one state at most and leaves it to `capture` how that is obtained.
 */
export class PlayerPlaybackStateManager {
  private state: PlayerPlaybackState | undefined;

  constructor(private readonly capture: () => PlayerPlaybackState | undefined) {}

  get savedState(): PlayerPlaybackState | undefined {
    return this.state;
  }

  saveCurrentState(): void {
    // An empty capture replaces an older state as well, so after a save with nothing to store
    // nothing is saved.
    this.state = this.capture();
    Log.debug(
      'PlayerPlaybackStateManager',
      `saveCurrentState: ${this.state ? 'state stored' : 'no state to store'}`,
    );
  }

  clearSavedState(): void {
    if (!this.state) return;
    this.state = undefined;
    Log.debug('PlayerPlaybackStateManager', 'clearSavedState: state cleared');
  }
}

export class DefaultPlayerStateManager implements PlayerStateManager {
  private readonly player: Player;
  private readonly playerManager: TuneQueue;
  private readonly holder: PlayerPlaybackStateManager;
  /**
   * The queue's last start at the moment of the save, kept to tell later whether another has
   * followed.
   */
  private startBeforeSave: LastStart | null = null;

  constructor({player, playerManager}: {player: Player; playerManager: TuneQueue}) {
    this.player = player;
    this.playerManager = playerManager;
    // Runs at each save. The start is noted in the same step as the state, so that the two
    // describe the same moment.
    this.holder = new PlayerPlaybackStateManager(() => {
      this.startBeforeSave = playerManager.lastStart;
      return getPlayerPlaybackState(player, playerManager.lastStart);
    });
  }

  restorePlayerState(mode: PlayRateOverrideMode): Promise<void> {
    const state = this.getSavedPlayerState();
    if (!state) return Promise.reject(new PlayerStateNotSavedError('No player state to restore'));
    const {media, playerView, contentType} = state;
    // A film saved at 600 while playing gives `{playRate: 0, position: 600}` with `PauseIfAllowed`
    // and `{playRate: 1, position: 600}` with `InheritFromState`. Live television gives
    // `{playRate: 1}` in both modes.
    const parameters = createPlaybackRequestParameters(state, mode);
    Log.debug(TAG, `restorePlayerState: ${media} as ${contentType} on view ${playerView}`, mode, parameters);

    return new Promise((resolve, reject) => {
      this.playerManager.tune(media, playerView, {parameters, retune: true}, (outcome, _request, error) => {
        // Acceptance is not yet an outcome, so the promise goes on waiting. A request replaced in
        // the queue hears nothing more, and its promise then stays pending.
        if (outcome === TuneRequestState.Accepted) return;
        Log.debug(TAG, `restorePlayerState: tune request ${outcome}`);
        // A failure arrives as `Completed` with an error, so the error has to be looked at before
        // resolving.
        if (outcome === TuneRequestState.Rejected) reject(new Error('Tune request rejected'));
        else if (error) reject(error);
        else resolve();
      });
    });
  }

  savePlayerState(): void {
    Log.debug(TAG, 'savePlayerState: saving player state');
    this.holder.saveCurrentState();
  }

  /** None once the viewer has asked for something else: that is what he wants now. */
  getSavedPlayerState(): PlayerPlaybackState | undefined {
    const {savedState} = this.holder;
    const {lastStart} = this.playerManager;
    // Two ways to stay valid: no start since the save, or a newer one of the same media, such as
    // the restore itself. With the film saved and a news channel tuned afterwards, neither holds
    // and the answer is `undefined`.
    const isLatest = lastStart === this.startBeforeSave || lastStart?.media.equals(savedState?.media);
    return isLatest ? savedState : undefined;
  }

  clearSavedPlayerState(): void {
    Log.debug(TAG, 'clearSavedPlayerState: clearing saved player state');
    this.holder.clearSavedState();
  }

  async restartPlayer(): Promise<void> {
    // A state that is already saved comes back paused where its content allows it. Without one, a
    // running player is stopped and goes on at the rate it had.
    if (this.getSavedPlayerState()) {
      Log.debug(TAG, 'restartPlayer: restoring player state');
      await this.restorePlayerState(PlayRateOverrideMode.PauseIfAllowed);
    } else if (this.player.isPlayerActive()) {
      Log.debug(TAG, 'restartPlayer: restarting player');
      this.savePlayerState();
      // Awaited, so that the new tune is not asked for while the old playback is still stopping.
      await this.player.stop();
      await this.restorePlayerState(PlayRateOverrideMode.InheritFromState);
    } else {
      Log.debug(TAG, 'restartPlayer: player is not active, skipping');
    }
  }

  async stopPlayer(): Promise<void> {
    // Returning here also protects an earlier saved state, which a save from an inactive player
    // could overwrite.
    if (!this.player.isPlayerActive()) {
      Log.debug(TAG, 'stopPlayer: player is not active, skipping');
      return;
    }
    Log.debug(TAG, 'stopPlayer: stopping player ');
    // Comes before the stop, while the player can still tell its media and position.
    this.savePlayerState();
    await this.player.stop();
  }
}

const disabled = 'PlayerStateManager is disabled';
/**
 * A function rather than one shared promise: the rejection arises at the call, where the caller
 * can handle it.
 */
const refuse = (): Promise<void> => Promise.reject(new TypedError(ErrorType.NotSupported, disabled));
/**
 * The `undefined` it returns reads as "nothing saved" to callers of `getSavedPlayerState`.
 */
const complain = (operation: string) => (): undefined => {
  Log.error('DisabledPlayerStateManager', `${operation}: ${disabled}`);
};

/** Outside of the provider: a misplaced component shows in the log and tunes nothing. */
export class DisabledPlayerStateManager implements PlayerStateManager {
  restorePlayerState = refuse;
  savePlayerState = complain('savePlayerState');
  getSavedPlayerState = complain('getSavedPlayerState');
  clearSavedPlayerState = complain('clearSavedPlayerState');
  restartPlayer = refuse;
  stopPlayer = refuse;
}
