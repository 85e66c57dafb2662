import {useLayoutEffect, useRef, type RefObject} from 'react';
import {useLazyRef} from './identity';

/**
 * Holds something that ends with its component. React may take a component away and show it again
 * with its state kept; it then gets a new one.
 */
export const useUntilUnmount = <T>(make: () => T, end: (made: T) => void): RefObject<T> => {
  const madeRef = useLazyRef(make);
  const ended = useRef(false);
  const start = useRef({make, end});
  useLayoutEffect(() => {
    const {make: makeAgain, end: endLast} = start.current;
    if (ended.current) madeRef.current = makeAgain();
    ended.current = false;
    return () => {
      ended.current = true;
      endLast(madeRef.current);
    };
  }, [madeRef]);
  return madeRef;
};
