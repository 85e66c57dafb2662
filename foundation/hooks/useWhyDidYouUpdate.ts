/*
 * Compares the props of a render with those of the one before in an effect without dependencies,
 * and logs the differences.
 */
import {useEffect, useRef} from 'react';
import {Log} from '@/foundation/core/log';

/** Logs which props changed since the last render: finds needless renders. */
export const useWhyDidYouUpdate = (name: string, props: Readonly<Record<string, unknown>>): void => {
  const previous = useRef<Readonly<Record<string, unknown>> | undefined>(undefined);
  useEffect(() => {
    const last = previous.current;
    previous.current = props;
    if (!last) return;
    // Merging both key sets also catches props that were added or removed.
    const changes = Object.keys({...last, ...props})
      .filter(key => !Object.is(last[key], props[key]))
      .map(key => [key, {from: last[key], to: props[key]}]);
    if (changes.length > 0) Log.info('[why-did-you-update]', name, Object.fromEntries(changes));
  });
};
