import {useRef, useState, type RefObject} from 'react';
import {useIsStackFocused} from '@/components/kit/focus';
import type {FocusableTextInputHandle} from '@/components/kit/inputs';
import {doNothing} from '@/foundation/core/functions';
import {
  useIsNavigationGoBackTriggered,
  useIsScreenFocused,
  useLazyEffect,
  useTimer,
} from '@/foundation/hooks';
import {isAndroid, isBigScreen} from '@/foundation/platform';

const keyboardDelay = 100;

interface Options {
  input: RefObject<FocusableTextInputHandle | null>;
  focusContent: () => void;
  clearAll: () => void;
}

/** Who comes back finds the screen as he left it; who comes anew can type at once. */
export function useSearchArrival({input, focusContent, clearAll}: Options) {
  const {isScreenFocused} = useIsScreenFocused();
  const isGoingBack = useIsNavigationGoBackTriggered();
  const {setTimer, clearTimer} = useTimer();
  const [isLaidOut, setLaidOut] = useState(false);

  // The browser's own Back builds the stack anew, which does not count as going back in it.
  const isCovered = useIsStackFocused() && !isScreenFocused;
  const wasCovered = useRef(false);
  useLazyEffect(() => {
    if (!isScreenFocused) wasCovered.current = isCovered && isLaidOut;
  }, [isScreenFocused, isCovered]);

  const raiseKeyboard = () => {
    const field = input.current?.inputRef;
    if (isBigScreen || !isAndroid) return field?.focus();
    // A field that has kept the focus would not call the keyboard again.
    field?.blur();
    return setTimer(() => field?.focus(), keyboardDelay);
  };

  useLazyEffect(() => {
    if (!isScreenFocused || !isLaidOut) return undefined;
    let isStillFocused = true;
    isGoingBack().then(isPopped => {
      if (!isStillFocused) return;
      const wentBack = isPopped || wasCovered.current;
      if (isBigScreen) (wentBack ? focusContent : clearAll)();
      if (!wentBack) raiseKeyboard();
    }, doNothing);
    return () => {
      isStillFocused = false;
      clearTimer();
    };
  }, [isScreenFocused, isLaidOut]);

  return {onInputLayout: () => setLaidOut(true)};
}
