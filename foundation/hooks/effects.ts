import {useEffect, useRef, type EffectCallback, type RefObject} from 'react';
import {useFunction} from './useFunction';

/** Runs after renders in which an input changed, always the step of the latest render. */
export const useLazyEffect = (step: EffectCallback, inputs?: readonly unknown[]): void => {
  const latest = useFunction(step);
  // oxlint-disable-next-line react-hooks/exhaustive-deps -- the caller lists the inputs
  useEffect(() => latest(), inputs);
};

/** Runs the step once the component is shown; what it returns runs at unmount. */
export const useEffectOnce = (step: EffectCallback): void => useLazyEffect(step, []);

export const useUnmountEffect = (callback: () => void): void => {
  const latest = useFunction(callback);
  useEffect(() => () => latest(), [latest]);
};

/** Runs on changes of the inputs only, not after the first render; the step has no clean-up. */
export const useChangeEffect = (step: () => unknown, inputs?: readonly unknown[]): void => {
  const shown = useRef(false);
  // What is hidden and shown again starts anew.
  useEffect(
    () => () => {
      shown.current = false;
    },
    [],
  );
  useLazyEffect(() => {
    if (shown.current) step();
    shown.current = true;
  }, inputs);
};

/** Tells asynchronous work whether its component still exists. */
export const useMounted = (): RefObject<boolean> => {
  const mounted = useRef(false);
  useEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);
  return mounted;
};
