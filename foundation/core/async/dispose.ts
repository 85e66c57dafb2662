export type Disposable<Args extends unknown[], T> = ((...args: Args) => Promise<T>) & {dispose: () => void};

/** After `dispose` no outcome of a call, pending or later, reaches its caller: what awaits it never goes on. */
export const disposable = <Args extends unknown[], T>(
  run: (...args: Args) => T | PromiseLike<T>,
): Disposable<Args, T> => {
  let disposed = false;
  const call = (...args: Args): Promise<T> =>
    new Promise((resolve, reject) => {
      new Promise<T>(settle => settle(run(...args))).then(
        value => {
          if (!disposed) resolve(value);
        },
        (failure: unknown) => {
          if (!disposed) reject(failure);
        },
      );
    });
  return Object.assign(call, {
    dispose: () => {
      disposed = true;
    },
  });
};

export type DisposableCallback<Args extends unknown[]> = ((...args: Args) => void) & {dispose: () => void};

/** Calls do nothing after `dispose`. */
export const disposableCallback = <Args extends unknown[]>(
  callback: (...args: Args) => unknown,
): DisposableCallback<Args> => {
  let disposed = false;
  const call = (...args: Args): void => {
    if (!disposed) callback(...args);
  };
  return Object.assign(call, {
    dispose: () => {
      disposed = true;
    },
  });
};
