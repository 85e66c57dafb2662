/*
 * Keeps the position among the steps and moves it. A forward press waits for the step's onConfirm
 * and then goes on or shows the error, while Back returns by one step or cancels.
 */
import {useRef, useState} from 'react';
import {useErrorPopup} from '@/components/kit/popups/useErrorPopup';
import {withCode} from '@/components/settings/EditResult';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import type {WizardStep} from './WizardStep';

const TAG = 'Wizard';

export interface WizardCourse {
  steps: readonly [WizardStep, ...WizardStep[]];
  onDone: () => void;
  onCancel: () => void;
}

/** The way through the steps. */
export function useWizard({steps, onDone, onCancel}: WizardCourse) {
  const [stepIndex, setStepIndex] = useState(0);
  // A ref, because a second press may come before the next render and must already find it set. It
  // blocks Back as well, so the position cannot change under a running confirmation.
  const isConfirming = useRef(false);
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const safeAwait = useSafeAwait();
  const currentStep = steps[stepIndex] ?? steps[0];

  const goForward = () => {
    if (stepIndex === steps.length - 1) {
      Log.info(TAG, 'There are no more steps - we are done');
      onDone();
      return;
    }
    Log.info(TAG, 'Moving forward to the next step');
    setStepIndex(stepIndex + 1);
  };
  const confirm = async () => {
    if (isConfirming.current) return;
    isConfirming.current = true;
    // The flag is cleared only after a result has come, which is why onConfirm must not reject.
    const result = await safeAwait(currentStep.onConfirm());
    isConfirming.current = false;
    // A failure with moveForward does both: it goes on, or calls onDone on the last step, and then
    // shows the error.
    if (result.ok || result.moveForward) goForward();
    if (result.ok) return;
    Log.error(TAG, 'Error when trying to go to next step', result.error);
    showError(withCode(result.error));
  };
  const onBackPress = () => {
    if (isConfirming.current) return;
    if (stepIndex === 0 || currentStep.canGoBack === false) onCancel();
    else setStepIndex(stepIndex - 1);
  };

  return {
    stepIndex,
    currentStep,
    error,
    onErrorPopupClose: onCloseErrorPopup,
    onBackPress,
    onForwardPress: () => void confirm(),
  };
}
