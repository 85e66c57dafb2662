import {doNothing} from '@/foundation/core/functions';
import {getLocks} from './getLocks';

const last = new Map<string, Promise<unknown>>();

const inThisPage = <T>(name: string, task: () => Promise<T>): Promise<T> => {
  const run = (last.get(name) ?? Promise.resolve()).then(task);
  last.set(name, run.catch(doNothing));
  return run;
};

/** One task of a name at a time: among all tabs, where the browser can see to that. */
export const inTurn = <T>(name: string, task: () => Promise<T>): Promise<T> =>
  // The type of its answer has the promise of a promise.
  getLocks()
    ?.request(name, task)
    .then(result => result) ?? inThisPage(name, task);
