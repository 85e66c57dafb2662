import {useState} from 'react';
import type {ToastConfig} from '@/components/toast/ToastConfig';

/** The error and the toast of a step that draws `VerifyEmailLayout`. */
export function useCodeStep() {
  const [errorMessage, setCodeError] = useState('');
  const [toastConfig, showToast] = useState<ToastConfig>();
  const layout = {
    errorMessage,
    validationError: errorMessage !== '',
    clearError: () => setCodeError(''),
    toastConfig,
    onCloseToast: () => showToast(undefined),
  };
  return {layout, setCodeError, showToast};
}
