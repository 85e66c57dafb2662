/*
 * Turns remote-control actions into operations on the main player when a key is released. Each
 * action reads the player's limitations afresh and builds a table of key functions around them, so
 * a limit that has just changed counts at once. Play and pause pass through changeRate, the other
 * keys go to the optional handlers of the caller, and what the table lacks goes to onOtherKey.
 */
import type {PlayerControlsHandlers} from '@/components/player/controls/playerControls';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {useNativeActionHandler, useNavigation, useSafeAwait} from '@/foundation/hooks';
import {KeyState, NativeActionEvent, NativeActions} from '@/foundation/nativeActions';
import {mw} from '@/mw/mw';
import {setPlayRate, togglePause} from './transport';

interface Options {
  active: boolean;
  handlers: PlayerControlsHandlers;
  showControls: () => void;
  /** Hears the keys that are neither for transport nor for tracks. */
  onOtherKey: (action: NativeActions) => void;
}

/** The transport and track keys of the remote control, as far as the stream allows them. */
export function usePlayerKeys({active, handlers, showControls, onOtherKey}: Options): void {
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();

  // The controls appear at once and also when the change is refused, while the change itself waits
  // until pending tunes are over.
  const changeRate = (isAllowed: boolean | undefined, change: () => Promise<void>) => {
    if (isAllowed) void safeAwait(PlayerManager.awaitPendingTunes()).then(change);
    showControls();
  };

  const handleKey = (action: NativeActions) => {
    const {main} = mw.players;
    const allowed = main.getPlaybackLimitations();
    const keys: Partial<Record<NativeActions, () => unknown>> = {
      // Resuming needs no permission: at playRate 0 the key works even where allowPause is false
      // or missing.
      [NativeActions.PlayPause]: () =>
        changeRate(allowed.allowPause || main.getParameters().playRate === 0, togglePause),
      [NativeActions.Play]: () => changeRate(true, () => setPlayRate(1)),
      [NativeActions.Pause]: () => changeRate(allowed.allowPause, () => setPlayRate(0)),
      [NativeActions.Stop]: () => navigation?.canGoBack() && navigation.goBack(),
      [NativeActions.FastForward]: () => allowed.allowFastForward && handlers.fastForwardHandler?.(),
      [NativeActions.Rewind]: () => allowed.allowRewind && handlers.fastBackwardsHandler?.(),
      [NativeActions.SkipForward]: () => allowed.allowSkipForward && handlers.skipForwardHandler?.(),
      [NativeActions.SkipBackward]: () => allowed.allowSkipBackward && handlers.skipBackHandler?.(),
      [NativeActions.Restart]: () => allowed.allowRestart && handlers.restartHandler?.(),
      [NativeActions.ShowSubAudioMenu]: () => handlers.subtitleHandler?.(),
      [NativeActions.ToggleCC]: () => handlers.toggleCCHandler?.(),
      [NativeActions.SwitchAudioTrack]: () => handlers.setNextAudioTrackHandler?.(),
    };
    // A key that is in the table but not allowed ends here in silence; onOtherKey does not hear of
    // it.
    (keys[action] ?? (() => onOtherKey(action)))();
  };

  useNativeActionHandler({
    actionType: NativeActionEvent,
    handler: ({action}) => handleKey(action),
    requestedKeyState: KeyState.KeyUp,
    active,
  });
}
