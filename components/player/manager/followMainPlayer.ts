import {mw} from '@/mw/mw';
import {MWModulesEmitterEvent} from '@/mw/MWEvent';
import type {Player} from '@/mw/playback/Player';

/**
 * For what outlives a logout, which replaces the player. The answered function subscribes at its first call and from
 * then on to each new main player; `subscribe` answers with the way to end its subscriptions.
 */
export function followMainPlayer(subscribe: (player: Player) => () => void): () => void {
  let followed: Player | undefined;
  let unsubscribe: (() => void) | undefined;

  const follow = (): void => {
    const {main} = mw.players;
    if (main === followed) return;
    unsubscribe?.();
    followed = main;
    unsubscribe = subscribe(main);
    mw.modulesEmitter.off(MWModulesEmitterEvent.Reinitialized, follow);
    mw.modulesEmitter.on(MWModulesEmitterEvent.Reinitialized, follow);
  };
  return follow;
}
