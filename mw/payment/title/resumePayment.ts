import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import {AdyenResponseError} from '../adyenTypes';
import {describeError} from '../describeError';
import {isOutcomeUnknown} from '../paymentOutcome';
import {cancelOrder, finalizePayment, type PaymentResult} from './finalizePayment';
import {openPayments, type OpenPayment} from './openPayments';
import {PaymentWizardStep} from './PaymentWizardStep';
import type {PurchasableMedia} from './PurchasableMedia';

/** Ends a payment that an earlier page has left open. Nothing when it was simply never paid. */
export async function resumePayment(
  media: PurchasableMedia,
  payment: OpenPayment,
  redirectResult?: string,
): Promise<PaymentResult | undefined> {
  const {orderId} = payment;
  try {
    if (redirectResult) await mw.payment.confirmAdyenPayment({orderId, details: {redirectResult}});
  } catch (error) {
    Log.error('resumePayment', `Payment of order ${orderId} is not confirmed:`, describeError(error));
    if (error instanceof AdyenResponseError && !isOutcomeUnknown(error)) {
      const isRepayment = payment.orderStatus !== undefined;
      await Promise.all([openPayments.forget(media.id), isRepayment || cancelOrder(orderId)]);
      return {step: PaymentWizardStep.Error, error};
    }
  }
  const result = await finalizePayment(media, payment);
  return result.step === PaymentWizardStep.Error && !redirectResult ? undefined : result;
}
