/** A promise that its maker settles. */
export type SettledOutside<T> = {
  promise: Promise<T>;
  resolve: (value: T | PromiseLike<T>) => void;
  reject: (reason?: unknown) => void;
};

/** The standard's `Promise.withResolvers`, which the older browsers of televisions lack. */
export const createPromise = <T>(): SettledOutside<T> => {
  let resolve: SettledOutside<T>['resolve'] = () => {};
  let reject: SettledOutside<T>['reject'] = () => {};
  const promise = new Promise<T>((...settlers) => {
    [resolve, reject] = settlers;
  });
  return {promise, resolve, reject};
};

export const createVoidPromise = (): SettledOutside<void> => createPromise<void>();
