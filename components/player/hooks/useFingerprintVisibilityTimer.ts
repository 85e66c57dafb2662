/*
 * Alternates a visible and a hidden phase with a single timer, each phase scheduling the next.
 */
import {useState} from 'react';
import {DateUtils} from '@/foundation/core/dates/DateUtils';
import {useFunction, useLazyEffect, useTimer} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

const shownMs = 5 * DateUtils.msInSec;
const hiddenMs = 5 * DateUtils.msInMin;

/** While active, and where the operator wants it: five seconds shown, five minutes hidden, in turn. */
export function useFingerprintVisibilityTimer({active = false}: {active?: boolean} = {}) {
  const enabled = active && mw.configuration.fingerprintEnabled;
  const [isShownPhase, setShownPhase] = useState(true);
  const {setTimer, clearTimer} = useTimer();

  const enterPhase = (isShown: boolean): void => {
    setShownPhase(isShown);
    setTimer(() => enterPhase(!isShown), isShown ? shownMs : hiddenMs);
  };
  // Restarting begins with a full shown phase, whatever phase was running.
  const resetTimer = useFunction(() => (enabled ? enterPhase(true) : clearTimer()));
  useLazyEffect(resetTimer, [enabled]);

  // Clearing the timer leaves isShownPhase as it was, so enabled must be checked here too.
  return {visible: enabled && isShownPhase, resetTimer};
}
