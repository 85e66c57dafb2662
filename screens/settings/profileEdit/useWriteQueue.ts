import {useRef} from 'react';
import {useFunction} from '@/foundation/hooks';
import {doNothing} from '@/foundation/utils';

/** Runs writes one after the other, so that the user's last choice is the one that stays stored. */
export function useWriteQueue() {
  const last = useRef(Promise.resolve());
  return useFunction(<T>(write: () => Promise<T>): Promise<T> => {
    const written = last.current.then(write);
    last.current = written.then(doNothing, doNothing);
    return written;
  });
}
