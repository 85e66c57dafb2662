import {Error, ErrorType} from '@/foundation/core/errors';
import {startTimeout} from './timeouts';

/** Milliseconds for which a picture, or a page, waits for what only accompanies it. */
const defaultPatience = 2000;

/** For who has kept somebody waiting in vain, until he answers again. */
const patienceAfterSilence = 500;

const silent = new Set<string>();

/** For what the main thing can go on without: a place, a list, a programme's name, a trailer, a price. Rejects when it is late. */
export const inTime = <Value>(
  what: string,
  loading: Promise<Value>,
  patience = defaultPatience,
): Promise<Value> =>
  new Promise((resolve, reject) => {
    const giveUp = () => {
      silent.add(what);
      reject(new Error(ErrorType.HttpTimeout, `The ${what} did not come in time`));
    };
    const stopWaiting = startTimeout(giveUp, silent.has(what) ? patienceAfterSilence : patience);
    loading
      .then(value => {
        silent.delete(what);
        resolve(value);
      }, reject)
      .finally(stopWaiting);
  });
