import {useCallback, useRef, useState} from 'react';
import {startTimeout} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {formatTimeLeft} from '@/foundation/dates';
import {useChangeEffect, useEffectOnce, useLazyEffect, useUnmountEffect} from './effects';
import {useForceUpdate} from './identity';
import {useFunction} from './useFunction';

/** One timer, of any length, that ends with its component. */
export const useTimer = () => {
  const cancel = useRef<(() => void) | undefined>(undefined);
  const clearTimer = useCallback(() => {
    cancel.current?.();
    cancel.current = undefined;
  }, []);
  const setTimer = useCallback(
    (callback: () => void, delay: number) => {
      clearTimer();
      cancel.current = startTimeout(callback, delay);
    },
    [clearTimer],
  );
  useUnmountEffect(clearTimer);
  return {setTimer, clearTimer};
};

/** Runs the callback once every period while started; a period of 0 never comes. */
export const useInterval = (callback: () => void, period: number, {runOnMount = true} = {}) => {
  const handle = useRef<ReturnType<typeof setInterval> | undefined>(undefined);
  const latest = useFunction(callback);

  const stopInterval = useFunction((): void => {
    clearInterval(handle.current);
    handle.current = undefined;
  });
  const startInterval = useFunction((): void => {
    stopInterval();
    if (period > 0) handle.current = setInterval(latest, period);
  });

  useEffectOnce(() => {
    if (runOnMount) startInterval();
    return stopInterval;
  });
  useChangeEffect(() => {
    if (handle.current !== undefined) startInterval();
  }, [period]);
  return {startInterval, stopInterval};
};

/** A moment to measure from, whatever becomes of the clock; nothing renders. */
export const useTimestamp = (initial = -Infinity) => {
  const moment = useRef(initial);
  return {
    timestamp: useFunction(() => moment.current),
    capture: useFunction(() => {
      moment.current = performance.now();
    }),
    elapsed: useFunction(() => performance.now() - moment.current),
  };
};

const {msInDay, msInHour, msInMin} = DateUtils;

/** How long the wording of the time left stays true: days and hours are rounded, the last one is not. */
const getTimeToNextWording = (left: number): number | undefined => {
  if (left <= 0) return undefined;
  if (left >= 1.5 * msInDay) return (left + msInDay / 2) % msInDay;
  if (left > msInDay) return left % msInDay;
  if (left >= 1.5 * msInHour) return (left + msInHour / 2) % msInHour;
  return left % (left > msInHour ? msInHour : msInMin);
};

/** The text of the time left, rendered anew exactly when its wording changes. */
export const useTimeLeft = (timeLeft: number): string => {
  const {setTimer, clearTimer} = useTimer();
  const {forceUpdate} = useForceUpdate();
  const wait = getTimeToNextWording(timeLeft);
  useLazyEffect(() => {
    if (wait === undefined) clearTimer();
    else setTimer(forceUpdate, wait);
  });
  return formatTimeLeft(timeLeft);
};

type CountdownOptions = {initialValue: number; onFinish: () => void; active?: boolean};

/** Counts down by one each second; at 0 it finishes and shows the initial value again. */
export const useCountdown = ({initialValue, onFinish, active = true}: CountdownOptions) => {
  const [count, setCount] = useState(initialValue);
  const [counting, setCounting] = useState(false);

  const startCounting = useFunction(() => {
    if (active) setCounting(true);
  });
  const stopCounting = useCallback(() => {
    setCounting(false);
    setCount(initialValue);
  }, [initialValue]);

  useLazyEffect(() => {
    if (!counting) return undefined;
    if (active && count > 0) {
      const handle = setTimeout(() => setCount(current => current - 1), DateUtils.msInSec);
      return () => clearTimeout(handle);
    }
    stopCounting();
    if (active) onFinish();
    return undefined;
  }, [active, counting, count]);
  return {count, counting, stopCounting, startCounting};
};

/** A short load never shows as one. */
export const useDelayedLoading = (delay: number) => {
  const [loading, setLoading] = useState(false);
  const {setTimer, clearTimer} = useTimer();
  const startLoading = useFunction(() => {
    clearTimer();
    if (delay === 0) setLoading(true);
    else setTimer(() => setLoading(true), delay);
  });
  const stopLoading = useFunction(() => {
    clearTimer();
    setLoading(false);
  });
  return {loading, startLoading, stopLoading};
};
