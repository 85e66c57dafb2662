import type {EventEmitter} from '@/foundation/events';
import {mw} from '@/mw/mw';
import {MWModulesEmitterEvent} from '@/mw/MWEvent';
import type {Player} from '@/mw/playback/Player';

export type Listen = <Events extends object, Event extends keyof NoInfer<Events>>(
  emitter: EventEmitter<Events>,
  event: Event,
  handler: (payload: NoInfer<Events>[Event]) => void,
) => void;

/**
 * For what outlives a logout, which replaces the player. The answered function subscribes at its first call and from
 * then on to each new main player; `leave` runs when the player before it is gone.
 */
export function followMainPlayer(
  subscribe: (player: Player, listen: Listen) => void,
  leave: () => void,
): () => void {
  let followed: Player | undefined;
  let subscriptions: (() => void)[] = [];

  const listen: Listen = (emitter, event, handler) => {
    emitter.on(event, handler);
    subscriptions.push(() => emitter.off(event, handler));
  };
  const follow = (): void => {
    const {main} = mw.players;
    if (main === followed) return;
    for (const unsubscribe of subscriptions) unsubscribe();
    subscriptions = [];
    if (followed) leave();
    followed = main;
    subscribe(main, listen);
    mw.modulesEmitter.off(MWModulesEmitterEvent.Reinitialized, follow);
    mw.modulesEmitter.on(MWModulesEmitterEvent.Reinitialized, follow);
  };
  return follow;
}
