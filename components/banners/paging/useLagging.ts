import {useEffect, useState} from 'react';

/** Follows a value once it has stayed the same for so many milliseconds; with 0 at once. */
export const useLagging = <Value>(value: Value, getDelay: (shown: Value) => number): Value => {
  const [shown, setShown] = useState({value});
  const delay = shown.value === value ? undefined : getDelay(shown.value);
  if (delay === 0) setShown({value});
  useEffect(() => {
    if (!delay) return undefined;
    const timer = setTimeout(() => setShown({value}), delay);
    return () => clearTimeout(timer);
  }, [value, delay]);
  return shown.value;
};
