import {useRef} from 'react';
import {useLazyEffect} from '@/foundation/hooks';

/** Starts what costs money once for each key, however often React runs the effect. */
export function useStartOnce(key: unknown, start: () => unknown, enabled = true): void {
  const started = useRef<{key: unknown}>(undefined);
  useLazyEffect(() => {
    if (!enabled || (started.current && started.current.key === key)) return;
    started.current = {key};
    start();
  }, [key, enabled]);
}
