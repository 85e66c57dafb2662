import {DateUtils} from '@/foundation/core/dates';
import {awaitInteractions} from '@/foundation/hooks/interactions';

export const eventProgressRefreshInterval = 30 * DateUtils.msInSec;

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

const tick = async () => {
  await awaitInteractions();
  for (const listener of listeners) listener();
};

/** One clock for all tiles: what they show moves on together, in one redraw. Answers the way to stop listening. */
export function onProgressTick(listener: () => void): () => void {
  listeners.add(listener);
  timer ??= setInterval(() => void tick(), eventProgressRefreshInterval);
  return () => {
    listeners.delete(listener);
    if (listeners.size) return;
    clearInterval(timer);
    timer = undefined;
  };
}
