/*
 * Holds back a new focus with a debounced state change, which the effect cleanup cancels and
 * resets when focus goes.
 */
import {useEffect, useState} from 'react';
import {isTVOS, isWeb, isWebTV} from '@/foundation/platform';
import {useDebounce} from './rateLimits';

const focusDelay = isWebTV ? 1000 : 100;

/** Reports focus only after it has rested for a moment, its loss at once. */
export const useDelayedFocus = (
  focused: boolean,
  {shouldDelay = isTVOS || isWeb} = {},
): {obtainedFocus: boolean} => {
  const [restingFocus, setRestingFocus] = useState(false);
  const debouncedSet = useDebounce(setRestingFocus, focusDelay);
  useEffect(() => {
    if (!shouldDelay || !focused) return undefined;
    void debouncedSet(true);
    return () => {
      debouncedSet.abort();
      setRestingFocus(false);
    };
  }, [focused, debouncedSet, shouldDelay]);
  // Checking focused here reports the loss in the very render that brings it, before the cleanup
  // has reset restingFocus.
  return {obtainedFocus: focused && (restingFocus || !shouldDelay)};
};
