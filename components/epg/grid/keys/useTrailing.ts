import {useDeferredValue, useState} from 'react';

/** Follows the value once the key's frame has been painted, but never further behind than that. */
export function useTrailing(value: number, greatestLag: number): number {
  const late = useDeferredValue(value);
  return Math.abs(late - value) <= greatestLag ? late : value;
}

/** The same, but never more than one change behind, however large. */
export function useTrailingByOneStep(value: number): number {
  const late = useDeferredValue(value);
  const [{last, before}, setSteps] = useState({last: value, before: value});
  if (value !== last) setSteps({last: value, before: last});
  return late === before ? late : value;
}
