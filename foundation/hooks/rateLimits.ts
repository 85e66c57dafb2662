/*
 * Ties debounced and throttled functions to a component. Each hook passes its callback through
 * `useFunction` and builds the limiter around the result inside `useLazyValue`, so that pending
 * timers need not be lost when a render brings a new callback. Two of the hooks also drop a
 * waiting run on unmount.
 */
import lodashDebounce from 'lodash.debounce';
import {
  debounce,
  leadingPassDebounce,
  throttle,
  type Debounced,
  type LeadingPassDebounced,
  type LeadingPassOptions,
} from '@/foundation/core/async';
import {useUnmountEffect} from './effects';
import {useLazyValue} from './identity';
import {useFunction} from './useFunction';

/** Runs the latest callback once no call has come for `delay` ms; who must not see a late run aborts it. */
export const useDebounce = <Args extends unknown[], T>(
  callback: (...args: Args) => T | PromiseLike<T>,
  delay: number,
): Debounced<Args, T> => {
  const latest = useFunction(callback);
  return useLazyValue(() => debounce(latest, delay));
};

export const useThrottle = <Args extends unknown[]>(
  callback: (...args: Args) => unknown,
  interval: number,
): ((...args: Args) => void) => {
  const latest = useFunction(callback);
  return useLazyValue(() => throttle(latest, interval));
};

export const useLeadingPassDebounce = <Args extends unknown[]>(
  callback: (...args: Args) => unknown,
  options: LeadingPassOptions,
): LeadingPassDebounced<Args> => {
  const latest = useFunction(callback);
  const debounced = useLazyValue(() => leadingPassDebounce(latest, options));
  // Here the hook itself aborts on unmount, whereas `useDebounce` leaves that to its caller.
  useUnmountEffect(debounced.abort);
  return debounced;
};

type LodashOptions = {leading?: boolean; maxWait?: number; trailing?: boolean};

/**
 * The result is that of the last run, so calls before the first run get undefined.
 */
export const useLodashDebounce = <Args extends unknown[], T>(
  callback: (...args: Args) => T,
  wait: number,
  options?: LodashOptions,
): ((...args: Args) => T | undefined) & {cancel: () => void} => {
  const latest = useFunction(callback);
  const debounced = useLazyValue(() => lodashDebounce(latest, wait, options));
  useUnmountEffect(debounced.cancel);
  return debounced;
};
