/*
 * Throttles vertical scrolling by telling the caller which scroll events to ignore; a timeout of 0
 * ignores none.
 */
import {isATV} from '@/foundation/platform';
import {useTimestamp} from './timers';
import {useFunction} from './useFunction';

export const defaultVerticalScrollStaleTimeout = isATV ? 400 : 0;

/** Lets one vertical scroll through in each `timeout` ms. */
export const useVerticalScrollStale = (timeout = defaultVerticalScrollStaleTimeout) => {
  const {capture, elapsed} = useTimestamp();
  const shouldIgnoreVerticalScroll = useFunction((): boolean => {
    if (timeout > 0 && elapsed() < timeout) return true;
    // Only an accepted scroll restarts the clock, so ignored ones don't prolong the wait.
    capture();
    return false;
  });
  return {shouldIgnoreVerticalScroll};
};
