import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';

export const multiStepPaymentStageSteps = 3;
export const singleStepPaymentStageSteps = 2;

export const isMultiStepPayment = (): boolean => mw.payment.paymentMethod?.id === PaymentMethodId.Adyen;

export const getSelectPackageSteps = (): number =>
  isMultiStepPayment() ? multiStepPaymentStageSteps : singleStepPaymentStageSteps;
