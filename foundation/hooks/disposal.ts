import {useRef, useState, type Dispatch, type SetStateAction} from 'react';
import {
  cancelable,
  disposable,
  disposableCallback,
  makeCancelable,
  type Cancelable,
} from '@/foundation/core/async';
import {useLazyValue} from './identity';
import {useFunction} from './useFunction';
import {useUntilUnmount} from './useUntilUnmount';

/** Does nothing after unmount. */
export const useDisposableCallback = <Args extends unknown[]>(
  callback: (...args: Args) => unknown,
): ((...args: Args) => void) => {
  const latest = useFunction(callback);
  const wrapper = useUntilUnmount(
    () => disposableCallback(latest),
    made => made.dispose(),
  );
  return useLazyValue(
    () =>
      (...args: Args) =>
        wrapper.current(...args),
  );
};

/** After unmount no outcome of a call, pending or later, reaches its caller. */
export const useDisposable = <Args extends unknown[], T>(
  run: (...args: Args) => T | PromiseLike<T>,
): ((...args: Args) => Promise<T>) => {
  const latest = useFunction(run);
  const wrapper = useUntilUnmount(
    () => disposable(latest),
    made => made.dispose(),
  );
  return useLazyValue(
    () =>
      (...args: Args) =>
        wrapper.current(...args),
  );
};

export const useDisposableState = <T>(initial: T | (() => T)): [T, Dispatch<SetStateAction<T>>] => {
  const [state, setState] = useState(initial);
  return [state, useDisposableCallback(setState)];
};

/** Nothing behind an await of the answered promise runs once the component is gone. */
export const useSafeAwait = (): (<T>(promise: T | PromiseLike<T>) => Promise<T>) =>
  useDisposable(<T>(promise: T | PromiseLike<T>) => promise);

export const useCancelable = <Args extends unknown[], T>(
  run: (...args: Args) => T | PromiseLike<T>,
): Cancelable<Args, T> => {
  const latest = useFunction(run);
  return useLazyValue(() => cancelable(latest));
};

/** Of the promises handed in only the latest counts: the awaits of earlier ones reject with `CancelResponse`. */
export const useAwaitLeadingPromise = () => {
  const leading = useRef<{cancel: () => void} | undefined>(undefined);
  const cancelLeadingPromise = useFunction((): void => {
    leading.current?.cancel();
    leading.current = undefined;
  });
  const awaitLeadingPromise = useDisposable(<T>(promise: Promise<T>): Promise<T> => {
    cancelLeadingPromise();
    const wrapper = makeCancelable(promise);
    leading.current = wrapper;
    return wrapper;
  });
  return {awaitLeadingPromise, cancelLeadingPromise};
};
