import {useCallback, useMemo, useRef, useState, type RefObject} from 'react';
import {generateUniqueId, shallowEqual} from '@/foundation/core/functions';

/* oxlint-disable react/refs -- these holders are made to be read and filled while rendering */

/** A holder filled once, by the factory of the first render. */
export const useLazyRef = <T>(factory: () => T): RefObject<T> => {
  const filled = useRef<RefObject<T> | undefined>(undefined);
  return (filled.current ??= {current: factory()});
};

/** A value created once and the same ever after. */
export const useLazyValue = <T>(factory: () => T): T => useLazyRef(factory).current;

/** A holder of the value of the latest render. */
export const usePropsDependentRef = <T>(value: T): RefObject<T> => {
  const holder = useRef(value);
  holder.current = value;
  return holder;
};

/** Renders again though nothing else changed; `forceUpdateState` changes with each forced update. */
export const useForceUpdate = (): {forceUpdateState: object; forceUpdate: () => void} => {
  const [forceUpdateState, setToken] = useState<object>(() => ({}));
  const forceUpdate = useCallback(() => setToken({}), []);
  return {forceUpdateState, forceUpdate};
};

/** Keeps the old result while the new one compares equal, so that nothing below renders again. */
export const useComparedMemo = <T>(
  factory: () => T,
  inputs: readonly unknown[],
  isEqual: (kept: T | undefined, next: T) => boolean = shallowEqual,
): T => {
  const kept = useRef<{value: T} | undefined>(undefined);
  return useMemo(() => {
    const value = factory();
    if (!isEqual(kept.current?.value, value) || !kept.current) kept.current = {value};
    return kept.current.value;
    // oxlint-disable-next-line react/use-memo, react-hooks/exhaustive-deps -- the caller lists the inputs
  }, inputs);
};

export const useUniqueId = (prefix: string): string => useLazyValue(() => generateUniqueId(prefix));

/** A counter whose every change makes what depends on it load again; it wraps around at 32 bits. */
export const useIntId = (initial = 0): {id: number; increment: () => void} => {
  const [id, setId] = useState(initial);
  const increment = useCallback(() => setId(current => (current + 1) | 0), []);
  return {id, increment};
};

/** A function that can be handed out before the one that it calls is made. */
export const useLateBinding = <Args extends unknown[] = [], T = void>(): [
  call: (...args: Args) => T,
  bind: (callback: (...args: Args) => T) => void,
] => {
  const bound = useRef<((...args: Args) => T) | undefined>(undefined);
  const call = useCallback((...args: Args) => {
    if (!bound.current) throw new Error('Reference to late binded function is missing!');
    return bound.current(...args);
  }, []);
  const bind = useCallback((callback: (...args: Args) => T) => {
    bound.current = callback;
  }, []);
  return [call, bind];
};
