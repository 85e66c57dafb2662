import {useRef, useState, type RefObject} from 'react';
import {useIsStackFocused} from '@/components/kit/focus';
import type {FocusableTextInputHandle} from '@/components/kit/inputs';
import {useIsScreenFocused, useLazyEffect, useNavigation, useTimer} from '@/foundation/hooks';
import {isAndroid, isBigScreen, isMobile} from '@/foundation/platform';

const keyboardDelay = 100;

interface Options {
  input: RefObject<FocusableTextInputHandle | null>;
  focusContent: () => void;
  focusInput: () => void;
  clearAll: () => void;
}

/** Who comes back finds the screen as he left it; who comes anew can type at once. */
export function useSearchArrival({input, focusContent, focusInput, clearAll}: Options) {
  const navigation = useNavigation();
  const {isScreenFocused} = useIsScreenFocused();
  const {setTimer, clearTimer} = useTimer();
  const [isLaidOut, setLaidOut] = useState(false);

  // Of its own stack only a screen on top can have been seen since. The stack hears of its return before the screen does.
  const isStackFocused = useIsStackFocused();
  const wasCovered = useRef(false);
  useLazyEffect(() => {
    if (!isScreenFocused && !navigation?.isFocused()) wasCovered.current = isStackFocused && isLaidOut;
  }, [isScreenFocused, isStackFocused]);

  // What is there at the first arrival has just been typed.
  const hasArrived = useRef(false);
  const startAnew = () => (hasArrived.current ? clearAll : focusInput)();

  const raiseKeyboard = () => {
    const field = input.current?.inputRef;
    if (isMobile && !isAndroid) return field?.focus();
    // A field that has kept the focus would not call the keyboard again. On big screens the menu hands its focus over first.
    if (isMobile) field?.blur();
    return setTimer(() => field?.focus(), keyboardDelay);
  };

  useLazyEffect(() => {
    if (!isScreenFocused || !isLaidOut) return undefined;
    if (isBigScreen) (wasCovered.current ? focusContent : startAnew)();
    hasArrived.current = true;
    if (!wasCovered.current) raiseKeyboard();
    return clearTimer;
  }, [isScreenFocused, isLaidOut]);

  return {onInputLayout: () => setLaidOut(true)};
}
