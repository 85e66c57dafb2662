import {createPromise, type SettledOutside} from './createPromise';

export type Debounced<Args extends unknown[], T> = ((...args: Args) => Promise<T>) & {
  abort: () => void;
  /** The same debouncer for a caller with another delay. */
  withConfig: (config: {delay: number}) => (...args: Args) => Promise<T>;
};

/** One run, with the latest arguments, once no call has come for `ms`; an aborted call never settles. */
export const debounce = <Args extends unknown[], T>(
  run: (...args: Args) => T | PromiseLike<T>,
  ms: number,
): Debounced<Args, T> => {
  let handle: ReturnType<typeof setTimeout> | undefined;
  let waiting: SettledOutside<T> | undefined;

  const callAfter =
    (wait: number) =>
    (...args: Args): Promise<T> => {
      clearTimeout(handle);
      const {promise, resolve} = (waiting ??= createPromise<T>());
      handle = setTimeout(() => {
        waiting = undefined;
        resolve(new Promise(settle => settle(run(...args))));
      }, wait);
      return promise;
    };

  return Object.assign(callAfter(ms), {
    abort: () => {
      clearTimeout(handle);
      waiting = undefined;
    },
    withConfig: (config: {delay: number}) => callAfter(config.delay),
  });
};

export type LeadingPassOptions = {
  delay: number;
  /** The quiet time after which a call passes at once. */
  leadingPassAfter?: number;
};

export type LeadingPassDebounced<Args extends unknown[]> = ((...args: Args) => void) & {abort: () => void};

/** A call after a quiet time passes at once; of those that follow only the last runs, `delay` after it came. */
export const leadingPassDebounce = <Args extends unknown[]>(
  run: (...args: Args) => unknown,
  {delay, leadingPassAfter = delay}: LeadingPassOptions,
): LeadingPassDebounced<Args> => {
  let handle: ReturnType<typeof setTimeout> | undefined;
  let lastCall = -Infinity;
  const call = (...args: Args): void => {
    const now = performance.now();
    const quiet = now - lastCall >= leadingPassAfter;
    lastCall = now;
    clearTimeout(handle);
    if (quiet) run(...args);
    else handle = setTimeout(() => run(...args), delay);
  };
  return Object.assign(call, {abort: () => clearTimeout(handle)});
};

/** At most one call in each period; the others are dropped. A period of 0 lets all through. */
export const throttle = <Args extends unknown[]>(
  run: (...args: Args) => unknown,
  period: number,
): ((...args: Args) => void) => {
  let lastRun = -Infinity;
  return (...args) => {
    const now = performance.now();
    if (now - lastRun < period) return;
    lastRun = now;
    run(...args);
  };
};
