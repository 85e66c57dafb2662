import {useRef} from 'react';
import {useFunction} from '@/foundation/hooks';
import {useInView} from './useInView';

/** Defers the callback until the viewer is there. Of several calls meanwhile one remains. */
export const useWhenInView = (callback: () => void): (() => void) => {
  const isDue = useRef(false);
  const isInView = useInView(() => {
    if (!isDue.current) return;
    isDue.current = false;
    callback();
  });
  return useFunction((): void => {
    if (isInView()) callback();
    else isDue.current = true;
  });
};
