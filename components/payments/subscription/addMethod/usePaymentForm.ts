import {useState} from 'react';
import {FormState} from '@/mw/payment/FormState';
import type {SubmitHandle} from '../../shared/PaymentFormProps';

/** What the popup or stage around a payment form knows of it. */
export function usePaymentForm() {
  const [handle, onReady] = useState<SubmitHandle>();
  const [valid, onValidationStateChanged] = useState(false);
  const [formState, onFormStateChanged] = useState(FormState.Idle);
  const isIdle = formState === FormState.Idle;
  return {
    handle,
    formState,
    isIdle,
    canSubmit: isIdle && valid && handle !== undefined,
    formProps: {onReady, onValidationStateChanged, onFormStateChanged},
  };
}
