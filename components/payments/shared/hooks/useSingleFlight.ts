import {useRef, useState} from 'react';
import {useFunction} from '@/foundation/hooks';

/** One press, one run: presses are ignored until it has ended. State alone would come a render late. */
export function useSingleFlight<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
  const running = useRef(false);
  const [busy, setBusy] = useState(false);
  const run = useFunction(async (...args: Args): Promise<void> => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    try {
      await action(...args);
    } finally {
      running.current = false;
      setBusy(false);
    }
  });
  return [run, busy] as const;
}
