/*
 * Keeps values in refs next to, or instead of, React state, so they can be read at once and
 * changes can be announced without a render. A property joins such a ref with a notifier: its
 * setter compares, stores, calls the owner's callback and then the listeners, which observers add
 * on mount and take away on unmount. The synchronized state does render, but computes each new
 * value in its ref first.
 */
import {useCallback, useRef, useState, type Dispatch, type RefObject, type SetStateAction} from 'react';
import {useDisposableCallback} from './disposal';
import {useChangeEffect, useEffectOnce} from './effects';
import {useLazyRef, useLazyValue} from './identity';
import {applyUpdate} from './state';
import {useFunction} from './useFunction';

export type Change<T> = {from: T; to: T};

export type Notifier<Payload> = {
  addListener: (listener: (payload: Payload) => void) => void;
  removeListener: (listener: (payload: Payload) => void) => void;
  notify: (payload: Payload) => void;
};

/** A set of listeners; after unmount `notify` does nothing. */
export const useNotifier = <Payload = void>(): Notifier<Payload> => {
  const listeners = useLazyValue(() => new Set<(payload: Payload) => void>());
  const notify = useDisposableCallback((payload: Payload) => {
    // Walks the live set: a listener removed before its turn is skipped, and one added during the
    // run is still called in it.
    for (const listener of listeners) listener(payload);
  });
  return useLazyValue(() => ({
    addListener: listener => void listeners.add(listener),
    removeListener: listener => void listeners.delete(listener),
    notify,
  }));
};

export type Property<T> = [get: () => T, set: (value: T) => void, notifier: Notifier<Change<T>>];

/** A value whose change renders nothing, but tells its observers. */
export const useLazyProperty = <T>(factory: () => T, onChange?: (change: Change<T>) => void): Property<T> => {
  const valueRef = useLazyRef(factory);
  const notifier = useNotifier<Change<T>>();
  const get = useFunction(() => valueRef.current);
  const set = useFunction((to: T) => {
    const from = valueRef.current;
    // `Object.is` counts NaN as equal to NaN, but 0 and -0 as different.
    if (Object.is(from, to)) return;
    // Stored before anyone is told, so a callback that calls `get` already sees the new value.
    valueRef.current = to;
    onChange?.({from, to});
    notifier.notify({from, to});
  });
  return [get, set, notifier];
};

export const useProperty = <T>(initial: T, onChange?: (change: Change<T>) => void): Property<T> =>
  useLazyProperty(() => initial, onChange);

export const usePropertyObserver = <Payload>(
  listener: (payload: Payload) => void,
  {addListener, removeListener}: Pick<Notifier<Payload>, 'addListener' | 'removeListener'>,
): void => {
  // The same function must go to adding and removing, since the set finds listeners by identity.
  const latest = useFunction(listener);
  useEffectOnce(() => {
    addListener(latest);
    return () => removeListener(latest);
  });
};

/** The value before its latest change; nothing until it has changed. */
export const usePreviousValue = <T>(value: T): (() => T | undefined) => {
  const values = useRef<{previous?: T; current: T}>({current: value});
  useChangeEffect(() => {
    // For the renders 1, 1, 2, 2 the effect acts on the one change, leaving `previous` at 1.
    values.current = {previous: values.current.current, current: value};
  }, [value]);
  return useFunction(() => values.current.previous);
};

export const useObservableRef = <T>(
  initial: T,
  onChange: (value: T) => void,
): [holder: RefObject<T>, set: (value: T) => void] => {
  const holder = useRef(initial);
  const set = useCallback(
    (value: T) => {
      if (Object.is(holder.current, value)) return;
      holder.current = value;
      onChange(value);
    },
    [onChange],
  );
  return [holder, set];
};

type SynchronizedState<T> = [{getStateSync: () => T; state: T}, Dispatch<SetStateAction<T>>];

/** State whose newest value can be read before the next render. */
export const useLazySynchronizedState = <T>(factory: () => T): SynchronizedState<T> => {
  const [state, setState] = useState(factory);
  const newest = useRef(state);
  const set = useFunction((update: SetStateAction<T>) => {
    // Updates build on the newest value, not the rendered one: from 1, adding 1 and then
    // multiplying by 10 gives 20 before any render.
    newest.current = applyUpdate(update, newest.current);
    // The wrapping keeps React from calling a value that is itself a function.
    setState(() => newest.current);
  });
  const getStateSync = useFunction(() => newest.current);
  return [{getStateSync, state}, set];
};

export const useSynchronizedState = <T>(initial: T): SynchronizedState<T> =>
  useLazySynchronizedState(() => initial);
