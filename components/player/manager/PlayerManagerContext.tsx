/*
 * Gives the components below the provider one shared pair: a manager that saves and restores the
 * main playback, and a scheduler that works on that same manager. The provider builds the pair,
 * publishes it through the context and listens to the main player, so that a saved state is
 * dropped once other media takes its place. The hooks at the end read the pair and follow the
 * scheduler's state.
 */
import {createContext, useContext, useState, type ReactNode} from 'react';
import {PlayerErrorNotifier} from '@/components/player/errors/PlayerErrorNotifier';
import {useEffectOnce, useEventListener, useLazyValue} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {
  DefaultPlaybackRestoreScheduler,
  DisabledPlaybackRestoreScheduler,
  PlaybackRestoreSchedulerEvent,
  PlaybackRestoreState,
  type PlaybackRestoreScheduler,
} from './PlaybackRestoreScheduler';
import {PlayerManager} from './PlayerManager';
import {
  DefaultPlayerStateManager,
  DisabledPlayerStateManager,
  type PlayerStateManager,
} from './PlayerStateManager';

interface PlayerManagers {
  playerStateManager: PlayerStateManager;
  playbackRestoreScheduler: PlaybackRestoreScheduler;
}

/**
 * The default pair is what consumers get outside of a provider, so they need no check for a
 * missing context.
 */
export const PlayerManagerContext = createContext<PlayerManagers>({
  playerStateManager: new DisabledPlayerStateManager(),
  playbackRestoreScheduler: new DisabledPlaybackRestoreScheduler(),
});

function createManagers(): PlayerManagers {
  const playerStateManager = new DefaultPlayerStateManager({
    player: mw.players.main,
    playerManager: PlayerManager,
  });
  // The scheduler gets the manager created just above, not one of its own: its attempts must see
  // the state that others save or clear.
  const playbackRestoreScheduler = new DefaultPlaybackRestoreScheduler({
    playerStateManager,
    retryDelayInSeconds: mw.configuration.playbackRetryDelayInSeconds,
    retryLimit: mw.configuration.playbackRetryLimit,
  });
  return {playerStateManager, playbackRestoreScheduler};
}

export function PlayerManagerContextProvider({children}: {children?: ReactNode}) {
  // Built once and kept across renders, since a new pair would come without the saved state.
  const managers = useLazyValue(createManagers);
  const {playerStateManager, playbackRestoreScheduler} = managers;
  const {main} = mw.players;

  useEffectOnce(() => {
    PlayerManager.observe();
    PlayerErrorNotifier.observe();
  });

  // Else the next attempt after an error, or a return to the foreground, would bring back what the viewer has left.
  const dropOutdatedState = () => {
    const saved = playerStateManager.getSavedPlayerState();
    // Media are compared, not starts: the `Ready` after a restore of the same film leaves the
    // state saved, and that of another title clears it.
    if (!saved || saved.media.equals(main.getCurrentMedia())) return;
    playerStateManager.clearSavedPlayerState();
    playbackRestoreScheduler.reset();
  };
  // Either event is enough. If `Initialize` has cleared the state, `Ready` finds none and returns
  // before a second reset.
  useEventListener(PlayerEvent.Initialize, dropOutdatedState, main);
  useEventListener(PlayerEvent.Ready, dropOutdatedState, main);

  return <PlayerManagerContext value={managers}>{children}</PlayerManagerContext>;
}
PlayerManagerContextProvider.displayName = 'PlayerManagerContextProvider';

export const usePlayerStateManager = (): PlayerManagers => useContext(PlayerManagerContext);

/** The last state heard since the mount, at first `Idle`. */
export function usePlaybackRetuneSchedulerState(): PlaybackRestoreState {
  const {playbackRestoreScheduler} = usePlayerStateManager();
  const [state, setState] = useState(PlaybackRestoreState.Idle);
  useEventListener(PlaybackRestoreSchedulerEvent.StateChange, setState, playbackRestoreScheduler);
  return state;
}
