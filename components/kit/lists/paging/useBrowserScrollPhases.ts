import {useRef} from 'react';
import {useFunction, useTimer} from '@/foundation/hooks';

/** Milliseconds; longer than the pause between two throttled scroll events. */
const quietTime = 300;

interface Options {
  onStart: () => void;
  onEnd: () => void;
}

/** A browser tells only that a list has moved. This finds out when the viewer's own scrolling starts and ends. */
export const useBrowserScrollPhases = ({onStart, onEnd}: Options) => {
  const {setTimer, clearTimer} = useTimer();
  const position = useRef(0);
  const ownTarget = useRef<number | undefined>(undefined);
  const isTouched = useRef(false);
  const isScrolling = useRef(false);

  const settle = useFunction(() => {
    ownTarget.current = undefined;
    if (!isScrolling.current || isTouched.current) return;
    isScrolling.current = false;
    onEnd();
  });
  const onTouchEnd = useFunction(() => {
    isTouched.current = false;
    if (isScrolling.current) setTimer(settle, quietTime);
  });

  return {
    /** The list is about to be sent there. */
    expectOwnScroll: useFunction((target: number) => {
      clearTimer();
      ownTarget.current = Math.abs(target - position.current) < 1 ? undefined : target;
    }),
    onScroll: useFunction((offset: number) => {
      if (offset === position.current) return;
      position.current = offset;
      if (ownTarget.current === undefined && !isScrolling.current) {
        isScrolling.current = true;
        onStart();
      }
      setTimer(settle, quietTime);
    }),
    touchProps: {
      onTouchStart: useFunction(() => {
        isTouched.current = true;
        ownTarget.current = undefined;
      }),
      onTouchEnd,
      onTouchCancel: onTouchEnd,
    },
  };
};
