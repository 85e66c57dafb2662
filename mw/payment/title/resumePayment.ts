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
  const isRepayment = payment.orderStatus !== undefined;
  // Its request may still be under way, and the order would be refused before the money arrives.
  if (!payment.id && !redirectResult) return {step: PaymentWizardStep.PaymentInProgress};
  try {
    if (redirectResult) await mw.payment.confirmAdyenPayment({orderId, details: {redirectResult}});
  } catch (error) {
    Log.error('resumePayment', `Payment of order ${orderId} is not confirmed:`, describeError(error));
    if (error instanceof AdyenResponseError && !isOutcomeUnknown(error)) {
      await Promise.all([openPayments.forget(media.id), isRepayment || cancelOrder(orderId)]);
      return {step: PaymentWizardStep.Error, error};
    }
  }
  const result = await finalizePayment(media, payment);
  if (result.step !== PaymentWizardStep.Error || redirectResult) return result;
  // Another tab may still offer to confirm it.
  if (!isRepayment) await cancelOrder(orderId);
  return undefined;
}
