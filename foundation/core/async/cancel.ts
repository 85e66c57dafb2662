import {createPromise} from './createPromise';

/** The rejection of work that was called off: callers recognise it and ignore it. */
export class CancelResponse {
  public constructor(public readonly reason?: unknown) {}
}

export const isCancelResponse = (failure: unknown): failure is CancelResponse =>
  failure instanceof CancelResponse;

export type CancelablePromise<T> = Promise<T> & {cancel: (reason?: unknown) => void};

/** Follows `promise` until `cancel`, which rejects at once; what `promise` does later is dropped. */
export const makeCancelable = <T>(promise: Promise<T>): CancelablePromise<T> => {
  const {promise: wrapper, resolve, reject} = createPromise<T>();
  promise.then(resolve, reject);
  return Object.assign(wrapper, {
    cancel: (reason?: unknown) => {
      // Nobody has to listen for a cancellation.
      wrapper.catch(() => {});
      reject(new CancelResponse(reason));
    },
  });
};

export type Cancelable<Args extends unknown[], T> = ((...args: Args) => Promise<T>) & {
  cancel: (reason?: unknown) => void;
};

/** `cancel` rejects every call pending at that moment; later calls work as ever. */
export const cancelable = <Args extends unknown[], T>(
  run: (...args: Args) => T | PromiseLike<T>,
): Cancelable<Args, T> => {
  const pending = new Set<CancelablePromise<T>>();
  const call = (...args: Args): Promise<T> => {
    const promise = makeCancelable<T>(new Promise(resolve => resolve(run(...args))));
    const forget = () => pending.delete(promise);
    pending.add(promise);
    promise.then(forget, forget);
    return promise;
  };
  return Object.assign(call, {
    cancel: (reason?: unknown) => {
      const cancelled = [...pending];
      pending.clear();
      for (const promise of cancelled) promise.cancel(reason);
    },
  });
};
