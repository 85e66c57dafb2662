import {Error, ErrorType} from '@/foundation/core/errors';
import {startTimeout} from './timeouts';

/** Milliseconds for which a picture, or a page, waits for what only accompanies it. */
const defaultPatience = 2000;

/** For who has kept somebody waiting in vain, until he answers again: perhaps only one answer was lost. */
const patienceAfterSilence = 500;

/** A start may ask the same several times: they share that patience. */
const sameBreath = 1000;

/** Since when each keeps silent. */
const silent = new Map<string, number>();

const getPatience = (what: string, patience: number): number => {
  const since = silent.get(what);
  if (since === undefined) return patience;
  // Clocks are put right, also back.
  const waited = Math.abs(Date.now() - since);
  return waited < sameBreath ? Math.max(0, patienceAfterSilence - waited) : patienceAfterSilence;
};

/** For what the main thing can go on without: a place, a list, a programme's name, a trailer, a price. Rejects when it is late. */
export const inTime = <Value>(
  what: string,
  loading: Promise<Value>,
  patience = defaultPatience,
): Promise<Value> =>
  new Promise((resolve, reject) => {
    const giveUp = () => {
      silent.set(what, silent.get(what) ?? Date.now());
      reject(new Error(ErrorType.HttpTimeout, `The ${what} did not come in time`));
    };
    const stopWaiting = startTimeout(giveUp, getPatience(what, patience));
    loading
      .then(value => {
        silent.delete(what);
        resolve(value);
      }, reject)
      .finally(stopWaiting);
  });
