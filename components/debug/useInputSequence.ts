import {useRef} from 'react';
import {useFunction, useTimer} from '@/foundation/hooks';

/** Calls `onMatch` at the input that completes the sequence; a pause longer than the time-out starts anew. */
export function useInputSequence<Input>(expected: readonly Input[], timeout: number, onMatch: () => void) {
  const inputs = useRef<Input[]>([]);
  const {setTimer, clearTimer} = useTimer();
  const resetSequence = useFunction(() => {
    clearTimer();
    inputs.current = [];
  });
  const pushAction = useFunction((input: Input) => {
    const collected = [...inputs.current, input];
    inputs.current = collected;
    if (collected.length === expected.length && collected.every((one, index) => one === expected[index]))
      onMatch();
    setTimer(resetSequence, timeout);
  });
  return {pushAction, resetSequence};
}
