/*
 * Keeps the time of the last mouse event, at first that of the first render, and compares its age
 * with `timeout` when asked; no timer runs here.
 */
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {useAnyMouseEventListener, useFunction, useLazyValue, useTimestamp} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';

/** Tells whether the mouse has rested for `timeout` milliseconds. */
export const useMouseInactivityTimeout = (tag: string, timeout: number, enabled = isWeb) => {
  const {capture, elapsed} = useTimestamp(useLazyValue(() => performance.now()));
  useAnyMouseEventListener(capture, enabled);
  const isInactive = useFunction((): boolean => {
    // Rounded, so that 14999.6 ms already satisfy a timeout of 15000.
    const rest = Math.round(elapsed());
    Log.debug(
      `useMouseInactivityTimeout - ${tag}`,
      `Checking inactivity: time from last interaction: ${rest / DateUtils.msInSec}s`,
    );
    return rest >= timeout;
  });
  return {isInactive};
};
