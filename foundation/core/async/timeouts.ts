/** The longest delay that one platform timer accepts; longer ones would fire at once. */
export const maxSafeTimeout = 2 ** 31 - 1;

/** The timers of a sleeping device stand still: this is how late a long wait may end after it. */
const longestStep = 60_000;

/** Runs the callback after any delay, in steps that the platform accepts; answers the cancellation. */
export const startTimeout = (callback: () => void, ms: number): (() => void) => {
  const end = Date.now() + ms;
  let handle: ReturnType<typeof setTimeout>;
  const startStep = (left: number): void => {
    handle =
      left > longestStep
        ? // A clock that was put back must not make the wait longer.
          setTimeout(() => startStep(Math.min(end - Date.now(), left - longestStep)), longestStep)
        : setTimeout(callback, left);
  };
  startStep(ms);
  return () => clearTimeout(handle);
};

/** One run after `ms`; the handle, for `clearTimeout`, is never 0. */
export const timeout = (callback: () => void, ms: number): number => Number(setTimeout(callback, ms));

export const delay = (ms: number): Promise<void> => new Promise(resolve => setTimeout(resolve, ms));

/** A wait of any length; once cancelled it never ends. */
export const longDelay = (ms: number): {promise: Promise<void>; cancel: () => void} => {
  let cancel = (): void => {};
  const promise = new Promise<void>(resolve => {
    cancel = startTimeout(resolve, Math.max(0, ms));
  });
  return {promise, cancel};
};

/** The next turn of the event loop: all promise jobs in hand have run. */
export const awaitImmediate = (): Promise<void> => delay(0);
