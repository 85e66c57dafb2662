/*
 * Decides whether a payment found open is finalized, left in progress or given up. With a redirect
 * result the payment is confirmed first, and a failure is sorted into refused or still unknown.
 * Without one, the recorded purchase and its standing decide.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import {describeError} from '../describeError';
import {openPurchases} from '../openPurchases';
import {isBeingPaid, isOutcomeUnknown} from '../paymentOutcome';
import {readStanding} from '../purchaseStandings';
import {finalizePayment, type PaymentResult} from './finalizePayment';
import type {OpenPayment} from './openPayments';
import {PaymentWizardStep} from './PaymentWizardStep';
import type {PurchasableMedia} from './PurchasableMedia';

const inProgress: PaymentResult = {step: PaymentWizardStep.PaymentInProgress};

/** Ends a payment that an earlier page has left open. Nothing when it was simply never paid. */
export async function resumePayment(
  media: PurchasableMedia,
  payment: OpenPayment,
  redirectResult?: string,
): Promise<PaymentResult | undefined> {
  const {orderId} = payment;
  if (redirectResult) {
    try {
      await mw.payment.confirmAdyenPayment({orderId, details: {redirectResult}});
    } catch (error) {
      Log.error('resumePayment', `Payment of order ${orderId} is not confirmed:`, describeError(error));
      return isBeingPaid(error) || isOutcomeUnknown(error)
        ? inProgress
        : {step: PaymentWizardStep.Error, error};
    }
    // Stands outside the try, so that a failure while finalizing is not taken for a failed
    // confirmation.
    return finalizePayment(media, payment);
  }
  const open = await openPurchases.findByOrder(orderId);
  // A standing that cannot be read becomes undefined, so it never delivers; `told` alone then
  // decides about the release.
  const standing = open && (await readStanding(open).catch(() => undefined));
  // Told any earlier, the order would be refused before the money arrives.
  if (standing === 'taken' || standing === 'paid') return finalizePayment(media, payment);
  // When no purchase is found, both values are undefined and the payment stays in progress instead
  // of being cancelled.
  if (open?.told !== 'open' && standing !== 'refused') return inProgress;
  await openPurchases.release(orderId, new Error(ErrorType.OperationCanceled));
  return undefined;
}
