import {useRef} from 'react';
import {createPromise, type SettledOutside} from '@/foundation/core/async';
import {useFunction, useTimer} from '@/foundation/hooks';

export const scrollIdleThreshold = {
  /** Milliseconds that a scroll has to begin in. */
  initial: 250,
  active: (scrollEventThrottle: number) => 5 * scrollEventThrottle,
};

/** Tells when a scroll view that reports to `reportScroll` has come to rest. */
export function useAwaitIdleScroll(scrollEventThrottle: number) {
  const pending = useRef<SettledOutside<void> | undefined>(undefined);
  const {setTimer} = useTimer();
  const settle = () => {
    pending.current?.resolve();
    pending.current = undefined;
  };
  return {
    reportScroll: useFunction(() => setTimer(settle, scrollIdleThreshold.active(scrollEventThrottle))),
    awaitIdleScroll: useFunction((): Promise<void> => {
      if (!pending.current) {
        pending.current = createPromise<void>();
        setTimer(settle, scrollIdleThreshold.initial);
      }
      return pending.current.promise;
    }),
  };
}
