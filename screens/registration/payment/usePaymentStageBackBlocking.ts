import {useEffect} from 'react';
import type {FormStageProps} from '@/components/form/FormConfig';
import {PurchaseStatus} from '@/components/payments/subscription/result/purchaseResult';

interface Options extends Pick<FormStageProps, 'stepIndex' | 'setBackBlocked'> {
  resultStepIndex: number;
  purchaseStatus: PurchaseStatus;
}

/** There is no way back from money that has been, or may have been, taken. */
export function usePaymentStageBackBlocking({
  stepIndex,
  resultStepIndex,
  purchaseStatus,
  setBackBlocked,
}: Options): void {
  useEffect(
    () => setBackBlocked(stepIndex === resultStepIndex && purchaseStatus !== PurchaseStatus.Error),
    [stepIndex, resultStepIndex, purchaseStatus, setBackBlocked],
  );
}
