import {useEffect} from 'react';
import type {FormStageProps} from '@/components/form/FormConfig';
import {PurchaseStatus} from '@/components/payments/subscription/result/purchaseResult';

interface Options extends Pick<FormStageProps, 'stepIndex' | 'setBackBlocked'> {
  resultStepIndex: number;
  purchaseStatus: PurchaseStatus;
  /** What follows would come up over what Back has opened. */
  isChoosing: boolean;
}

/** There is no way back from money that has been, or may have been, taken. */
export function usePaymentStageBackBlocking({
  stepIndex,
  resultStepIndex,
  purchaseStatus,
  isChoosing,
  setBackBlocked,
}: Options): void {
  useEffect(
    () =>
      setBackBlocked(
        isChoosing || (stepIndex === resultStepIndex && purchaseStatus !== PurchaseStatus.Error),
      ),
    [stepIndex, resultStepIndex, purchaseStatus, isChoosing, setBackBlocked],
  );
}
