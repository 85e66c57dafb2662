import {useRef} from 'react';
import {DateUtils} from '@/foundation/core/dates';
import {useFunction, useInterval} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {useMouseInactivityTimeout} from './useMouseInactivityTimeout';

/** Whether the viewer has left a row or grid alone for long enough. Every key restarts it, so it draws nothing. */
export const useUXMComponentIdleTimer = (tag: string) => {
  const idleTime = mw.configuration.swimlaneAutorefreshIdleTime * DateUtils.msInSec;
  const isReady = useRef(true);
  const {isInactive} = useMouseInactivityTimeout(tag, idleTime);
  const {startInterval, stopInterval} = useInterval(
    () => {
      isReady.current = !isDesktopBrowser || isInactive();
    },
    idleTime,
    {runOnMount: false},
  );
  return {
    start: useFunction((): void => {
      isReady.current = idleTime <= 0;
      startInterval();
    }),
    clear: useFunction((): void => {
      isReady.current = true;
      stopInterval();
    }),
    isReadyForRefresh: useFunction(() => isReady.current),
  };
};
