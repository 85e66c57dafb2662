/*
 * Decides when a saved playback is started again. `useRestorePlayerState` makes the attempt and,
 * without a network, one more; the network hook saves at a loss and calls it after the
 * reconnection, and the app state hook calls it on the return to the foreground. The error hook
 * instead feeds the scheduler, which keeps its own count of attempts. The saved state lives in the
 * state manager, and `active` ends what still waits when a screen loses its turn.
 */
import {useEffect} from 'react';
import {awaitEvent, isEventTimeoutException} from '@/foundation/core/async';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {Log} from '@/foundation/core/log';
import {NetworkConnectionEvent} from '@/foundation/device/NetworkConnectionEvent';
import {PlaybackStopReason} from '@/foundation/domain/playback';
import {
  useAppState,
  useChangeEffect,
  useEventListener,
  useFunction,
  useIsScreenFocused,
  useLazyEffect,
  useSafeAwait,
  useTimer,
} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import type {NetworkConnectionEventNotifier} from '@/mw/network/NetworkConnectionEventNotifier';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PlaybackRestoreScheduler} from './PlaybackRestoreScheduler';
import {usePlayerStateManager} from './PlayerManagerContext';
import {PlayRateOverrideMode} from './PlayerPlaybackState';
import type {PlayerStateManager} from './PlayerStateManager';

const reconnectionDelayMs = 1000;
const loginRenewalTimeoutMs = 5000;

/**
 * `Error` is the project's class here, imported above, and carries a `type`; a built-in error
 * therefore never counts as offline.
 */
const isOffline = (error: unknown) => error instanceof Error && error.type === ErrorType.NetworkNoConnection;

interface RestoreOptions {
  playerStateManager: PlayerStateManager;
  networkConnectionStateProvider: NetworkConnectionEventNotifier;
  noNetworkConnectionRestoreDelayMs?: number;
  /** An attempt that still waits is dropped when this turns false. */
  active?: boolean;
}

/** Restores the saved state; without a network it tries once more later. */
export function useRestorePlayerState({
  playerStateManager,
  networkConnectionStateProvider,
  noNetworkConnectionRestoreDelayMs = 15_000,
  active = true,
}: RestoreOptions): (mode?: PlayRateOverrideMode) => void {
  const TAG = 'useRestorePlayerState';
  const {setTimer, clearTimer} = useTimer();
  const safeAwait = useSafeAwait();
  // The returned `clearTimer` is the effect's cleanup: React runs it when `active` turns false,
  // and on unmount.
  useEffect(() => (active ? clearTimer : undefined), [active, clearTimer]);

  return useFunction((mode = PlayRateOverrideMode.InheritFromState) => {
    const attempt = (onFailure: (error: unknown) => void) =>
      void safeAwait(playerStateManager.restorePlayerState(mode)).catch(onFailure);
    const attemptLater = (onFailure: (error: unknown) => void) =>
      setTimer(() => attempt(onFailure), noNetworkConnectionRestoreDelayMs);
    const report = (error: unknown) =>
      Log.error(TAG, 'restorePlayerStateOnNetworkError: error restoring player state:', error);

    // Checked first because a restore without a state would reject and be logged as an error.
    if (!playerStateManager.getSavedPlayerState()) {
      Log.debug(TAG, 'restorePlayerStateOnNetworkError: no state to restore');
      return;
    }
    // Known to be offline: the one attempt comes after the delay, 15 s by default, and its failure
    // is only logged, so the state stays saved.
    if (!networkConnectionStateProvider.networkConnected) {
      attemptLater(report);
      return;
    }

    Log.debug(TAG, 'restorePlayerStateOnNetworkError: restoring player state');
    // This attempt takes the place of one that still waits; otherwise both would start the same
    // media.
    clearTimer();
    attempt(error => {
      // Only a missing network earns a second attempt. Other errors are logged, and the state is
      // kept.
      if (!isOffline(error)) return report(error);
      Log.debug(TAG, 'restorePlayerStateOnNetworkError: no network connection');
      attemptLater(secondError => {
        report(secondError);
        // Still no network: the state is kept for the next reconnection. After any other error it
        // is cleared, and a later reconnection finds nothing to restore.
        if (!isOffline(secondError)) playerStateManager.clearSavedPlayerState();
      });
    });
  });
}

/**
 * Saves when the network is lost, restores when it is back, and hands out the same restore
 * function for callers with a trigger of their own.
 */
export function useRestorePlayerStateOnNetworkLoss({
  debugName = '',
  ...options
}: RestoreOptions & {active: boolean; debugName?: string}): (mode?: PlayRateOverrideMode) => void {
  const {active, playerStateManager, networkConnectionStateProvider: network} = options;
  const restore = useRestorePlayerState(options);
  const {setTimer, clearTimer} = useTimer();
  const log = (message: string) => Log.debug('useRestorePlayerStateOnNetworkLoss', debugName + message);

  const save = (cause: string) => {
    log(`${cause}: network connection lost`);
    // One loss can be told twice, by the network and by a player error; the later save then
    // replaces the earlier one.
    playerStateManager.savePlayerState();
  };
  const onConnected = () => {
    log('onNetworkConnected: network connection restored');
    restore(PlayRateOverrideMode.InheritFromState);
  };

  const {NetworkConnected, NetworkDisconnected} = NetworkConnectionEvent;
  useEventListener(NetworkDisconnected, () => save('onNetworkDisconnected'), network, active);
  useEventListener(
    PlayerEvent.Error,
    error => isOffline(error) && save('onPlayerError'),
    mw.players.main,
    active,
  );
  // Each reconnection sets the timer anew. If the network returns at 0 and again at 900 ms, the
  // restore runs once, at 1900 ms.
  useEventListener(NetworkConnected, () => setTimer(onConnected, reconnectionDelayMs), network, active);
  // Separate from the timer inside `restore`: this one drops a reconnection that is still within
  // its second.
  useEffect(() => (active ? clearTimer : undefined), [active, clearTimer]);

  return restore;
}

/**
 * Passes player errors to the scheduler, and resets it when playback is ready, has ended or is
 * stopped by the user.
 */
export function useRestorePlayerStateOnError({
  playbackRestoreScheduler: scheduler,
  active = true,
}: {
  playbackRestoreScheduler: PlaybackRestoreScheduler;
  active?: boolean;
}): void {
  const {main} = mw.players;
  const reset = () => scheduler.reset();

  useEventListener(PlayerEvent.Error, error => scheduler.onPlayerError(error), main, active);
  useEventListener(PlayerEvent.Ready, reset, main, active);
  useEventListener(PlayerEvent.EndOfContent, reset, main, active);
  useEventListener(
    PlayerEvent.StopRequested,
    ({reason}) => reason === PlaybackStopReason.UserAction && reset(),
    main,
    active,
  );
  // Also resets when `active` turns false or the component goes, so no attempt outlives its
  // screen.
  useLazyEffect(() => (active ? reset : undefined), [active]);
}

/** Back in the foreground; after a renewed login session the restart does it instead. */
export function useRestorePlayerStateOnAppState(): void {
  const appState = useAppState();
  const {isScreenFocused} = useIsScreenFocused();
  const {playerStateManager} = usePlayerStateManager();
  const safeAwait = useSafeAwait();
  const active = isScreenFocused && appState === 'active';
  const restore = useRestorePlayerState({
    playerStateManager,
    networkConnectionStateProvider: mw.networkConnectionManager,
    active,
  });
  // The viewer may have left, or started something, during the wait.
  const isStillWanted = useFunction(() => active && !mw.players.main.isPlayerActive());

  // Depends on the app state alone: gaining focus while the app is already in front restores
  // nothing.
  useChangeEffect(async () => {
    if (!active) return;
    try {
      // Nobody else tells that event, and the viewer would look at a dead player.
      if (mw.configuration.isLoginSessionRenewEnabled) {
        // Waits at most 5 s for word of the renewal.
        const renewal = await safeAwait(
          awaitEvent(MWEvent.appStateActiveHandled, mw, null, loginRenewalTimeoutMs),
        );
        if (renewal?.renewed) return;
      }
    } catch (error) {
      // A timeout counts as "not renewed" and goes on to the restore below; any other error ends
      // here.
      if (!isEventTimeoutException(error)) {
        const TAG = 'useRestorePlayerStateOnAppState';
        Log.error(TAG, 'Error while awaiting for a MWEvent.appStateActiveHandled event', error);
        return;
      }
    }
    if (isStillWanted()) restore(PlayRateOverrideMode.PauseIfAllowed);
  }, [appState]);
}
