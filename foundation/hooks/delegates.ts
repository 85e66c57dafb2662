/*
 * Lets a component hand out promises that it settles later, and keep a list of unfinished items.
 * All of it lives in refs, so asking, settling and adding cause no render. Unmounting empties the
 * refs without settling anything, so what still waits on a promise from here does not continue.
 */
import {useRef} from 'react';
import {createPromise, createVoidPromise, type SettledOutside} from '@/foundation/core/async';
import {removeElement} from '@/foundation/utils';
import {useUnmountEffect} from './effects';
import {useFunction} from './useFunction';

export const useAwaitFirstLayout = () => {
  const laidOut = useRef(false);
  const pending = useRef<SettledOutside<void> | undefined>(undefined);

  const awaitFirstLayout = useFunction((): Promise<void> => {
    if (laidOut.current) return Promise.resolve();
    // Callers that come before the first layout share one promise; later ones get a resolved one
    // at once.
    return (pending.current ??= createVoidPromise()).promise;
  });
  /** The view's layout handler. */
  const onLayout = useFunction((): void => {
    // Later layouts find no pending promise and change nothing.
    laidOut.current = true;
    pending.current?.resolve();
    pending.current = undefined;
  });
  useUnmountEffect(() => {
    laidOut.current = false;
    pending.current = undefined;
  });
  return {awaitFirstLayout, onLayout};
};

export const usePendingItems = <T>() => {
  const items = useRef<T[]>([]);
  useUnmountEffect(() => {
    items.current = [];
  });
  return {
    addPendingItem: useFunction((item: T) => void items.current.push(item)),
    removePendingItem: useFunction((item: T) => void removeElement(items.current, item)),
    hasPendingItems: useFunction(() => items.current.length > 0),
  };
};

/** A promise that the component settles itself; the next one is made when asked for. */
export const usePromiseDelegate = <T = void>() => {
  const held = useRef<SettledOutside<T> | undefined>(undefined);
  // Empties the holder before the promise is settled: a second settling finds nothing and does
  // nothing, and the next `getPromise` makes a new promise.
  const release = (): SettledOutside<T> | undefined => {
    const released = held.current;
    held.current = undefined;
    return released;
  };
  useUnmountEffect(release);
  return {
    getPromise: useFunction((): Promise<T> => (held.current ??= createPromise<T>()).promise),
    resolvePromise: useFunction((value: T | PromiseLike<T>) => release()?.resolve(value)),
    rejectPromise: useFunction((error?: unknown) => release()?.reject(error)),
    isPromiseCreated: useFunction(() => held.current !== undefined),
  };
};

/** The same for each key. */
export const usePromisesDelegates = <Key, T = void>() => {
  const held = useRef(new Map<Key, SettledOutside<T>>());
  useUnmountEffect(() => held.current.clear());
  return {
    getPromise: useFunction((key: Key): Promise<T> => {
      // Repeated calls for a key share its promise until that is resolved.
      const delegate = held.current.get(key) ?? createPromise<T>();
      held.current.set(key, delegate);
      return delegate.promise;
    }),
    resolvePromise: useFunction((key: Key, value: T | PromiseLike<T>): void => {
      // A value for a key that nobody has asked for is not remembered: a later `getPromise` for it
      // waits for the next resolve.
      held.current.get(key)?.resolve(value);
      held.current.delete(key);
    }),
    hasPendingPromises: useFunction(() => held.current.size > 0),
  };
};
