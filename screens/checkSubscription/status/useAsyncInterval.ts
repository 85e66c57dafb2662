import {useRef} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {useFunction, useLazyEffect} from '@/foundation/hooks';

/** Repeats the operation, whether it succeeds or fails. The pause begins when a run has ended: runs never overlap. */
export function useAsyncInterval(
  operation: () => Promise<unknown>,
  interval: number,
  {runOnMount = true}: {runOnMount?: boolean} = {},
) {
  const run = useFunction(operation);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const stopInterval = useFunction(() => {
    clearTimeout(timer.current);
    timer.current = undefined;
  });
  const startInterval = useFunction(function schedule(): void {
    stopInterval();
    const own = setTimeout(async () => {
      await run().catch(doNothing);
      if (timer.current === own) schedule();
    }, interval);
    timer.current = own;
  });

  useLazyEffect(() => {
    if (runOnMount) startInterval();
    return stopInterval;
  }, []);

  return {startInterval, stopInterval};
}
