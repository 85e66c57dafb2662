import {Log} from '@/foundation/core/log';
import {CancelResponse} from './cancel';
import {createPromise, type SettledOutside} from './createPromise';

/** Runs the given jobs one after another, also after a failed one; `dispose` drops those that wait. */
export const queued = <Job>(run: (job: Job) => unknown): ((job: Job) => void) & {dispose: () => void} => {
  let waiting: Job[] = [];
  let running = false;

  const runAll = async (): Promise<void> => {
    running = true;
    while (waiting.length > 0) {
      const [job] = waiting.splice(0, 1) as [Job];
      try {
        await run(job);
      } catch (error) {
        Log.error('queued', 'A job failed', error);
      }
    }
    running = false;
  };

  const add = (job: Job): void => {
    waiting.push(job);
    if (!running) void runAll();
  };
  return Object.assign(add, {
    dispose: () => {
      waiting = [];
    },
  });
};

/** Calls run one after another; of those that wait only the newest stays, the others reject with `CancelResponse`. */
export const queuedLatest = <Args extends unknown[], T>(
  run: (...args: Args) => T | PromiseLike<T>,
): ((...args: Args) => Promise<T>) & {cancel: () => void} => {
  let running = false;
  let waiting: {args: Args; call: SettledOutside<T>} | undefined;

  const cancel = (): void => {
    waiting?.call.reject(new CancelResponse());
    waiting = undefined;
  };

  const start = async (args: Args): Promise<T> => {
    running = true;
    try {
      return await run(...args);
    } finally {
      running = false;
      const next = waiting;
      waiting = undefined;
      if (next) next.call.resolve(start(next.args));
    }
  };

  const call = (...args: Args): Promise<T> => {
    if (!running) return start(args);
    cancel();
    waiting = {args, call: createPromise<T>()};
    return waiting.call.promise;
  };
  return Object.assign(call, {cancel});
};

/** Only the latest call settles; the outcomes of earlier ones are dropped. */
export const switchCalls = <Args extends unknown[], T>(
  run: (...args: Args) => T | PromiseLike<T>,
): ((...args: Args) => Promise<T>) => {
  let latest = 0;
  return (...args) => {
    const own = ++latest;
    return new Promise((resolve, reject) => {
      new Promise<T>(settle => settle(run(...args))).then(
        value => {
          if (own === latest) resolve(value);
        },
        (failure: unknown) => {
          if (own === latest) reject(failure);
        },
      );
    });
  };
};
