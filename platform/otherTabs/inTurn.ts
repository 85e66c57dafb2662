import {doNothing} from '@/foundation/core/functions';
import {getLocks} from './getLocks';

const last = new Map<string, Promise<unknown>>();

const inThisPage = <T>(name: string, task: () => Promise<T>): Promise<T> => {
  const run = (last.get(name) ?? Promise.resolve()).then(task);
  last.set(name, run.catch(doNothing));
  return run;
};

interface Options {
  /** Milliseconds; by default the task waits for ever. */
  patience?: number;
}

/**
 * One task of a name at a time: among all tabs, where the browser can see to that. Another tab may be frozen in the
 * middle of its own: then the task goes on after a while, and hears that it is not its turn.
 */
export const inTurn = async <T>(
  name: string,
  task: (isItsTurn: boolean) => Promise<T>,
  {patience}: Options = {},
): Promise<T> => {
  const locks = getLocks();
  if (!locks) return inThisPage(name, () => task(true));
  const waiting = new AbortController();
  const timer = patience === undefined ? undefined : setTimeout(() => waiting.abort(), patience);
  let hasBegun = false;
  const run = () => {
    hasBegun = true;
    return task(true);
  };
  try {
    return await locks.request(name, {signal: waiting.signal}, run);
  } catch (error) {
    if (hasBegun) throw error;
    return await inThisPage(name, () => task(false));
  } finally {
    clearTimeout(timer);
  }
};
