import {useRef, useState} from 'react';
import {createVoidPromise, startTimeout, type SettledOutside} from '@/foundation/core/async';
import {useChangeEffect, useUnmountEffect} from './effects';
import {useFunction} from './useFunction';

type Waiter<T> = {value: T; stopTimer: () => void} & SettledOutside<void>;

/** A promise of the render in which the watched value changes to the awaited one; the value already held does not count. */
export const useWaitForStateChange = <T>(
  watched: T,
  defaultTimeout?: number,
): ((value: T, timeout?: number) => Promise<void>) => {
  const waiters = useRef(new Set<Waiter<T>>());

  useChangeEffect(() => {
    for (const waiter of waiters.current) {
      if (!Object.is(waiter.value, watched)) continue;
      waiter.stopTimer();
      waiters.current.delete(waiter);
      waiter.resolve();
    }
  }, [watched]);

  useUnmountEffect(() => {
    for (const {stopTimer} of waiters.current) stopTimer();
    waiters.current.clear();
  });

  return useFunction((value: T, timeout = defaultTimeout) => {
    const waiter: Waiter<T> = {value, stopTimer: () => {}, ...createVoidPromise()};
    waiters.current.add(waiter);
    if (timeout) {
      waiter.stopTimer = startTimeout(() => {
        waiters.current.delete(waiter);
        waiter.reject();
      }, timeout);
    }
    return waiter.promise;
  });
};

/** The setter's promise ends after the render that shows the value. */
export const useAwaitableState = <T>(initial: T): [T, (value: T) => Promise<void>] => {
  const [state, setState] = useState(() => initial);
  const waitFor = useWaitForStateChange(state);
  const setAndWait = useFunction((value: T) => {
    setState(() => value);
    return waitFor(value);
  });
  return [state, setAndWait];
};
