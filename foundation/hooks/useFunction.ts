import {useRef} from 'react';
import {useLazyValue} from './identity';

/** A function that stays the same and calls the callback of the latest render. */
export const useFunction = <Args extends unknown[], T>(
  callback: (...args: Args) => T,
): ((...args: Args) => T) => {
  const latest = useRef(callback);
  // Already the functions that this render hands down must call this callback.
  // oxlint-disable-next-line react/refs
  latest.current = callback;
  return useLazyValue(
    () =>
      (...args: Args) =>
        latest.current(...args),
  );
};
