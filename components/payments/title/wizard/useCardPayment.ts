/*
 * Runs one try at a time to pay a title through a checkout form and turns the outcome into a
 * result to show. A press on pay claims the try, waits for the previous order's release and asks
 * the form to confirm; the rest arrives through the form's callbacks. These note the order once it
 * exists, then either finalize the payment or handle the error. Refs hold the try, its order and
 * the pending release, because they must be current between renders, while state drives what is
 * displayed.
 */
import {useRef, useState} from 'react';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EntitlementState} from '@/foundation/domain';
import {useFunction, useSafeAwait} from '@/foundation/hooks';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {openPurchases} from '@/mw/payment/openPurchases';
import {isBeingPaid, NeverSentError} from '@/mw/payment/paymentOutcome';
import {isSoldOtherwise} from '@/mw/payment/soldOtherwise';
import type {
  CheckoutCallbacks,
  PaymentFormHandle,
  PaymentReference,
} from '@/mw/payment/title/CheckoutCallbacks';
import {finalizePayment, type PaymentResult} from '@/mw/payment/title/finalizePayment';
import {openPayments} from '@/mw/payment/title/openPayments';
import {RejectedPaymentError} from '@/mw/payment/title/paymentErrors';
import {PaymentWizardStep} from '@/mw/payment/title/PaymentWizardStep';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import type {TitleProduct} from '@/mw/payment/title/TitleProduct';
import {isAcquired} from '../isAcquired';
import {reportPurchaseFailed, reportPurchaseFinished, reportPurchaseStarted} from '../purchaseReports';

/** The back office refuses a new order for what is there already, but takes the money for an old one. */
async function requireStillToBeBought({id}: PurchasableMedia, product: TitleProduct): Promise<void> {
  // Asks for the title anew, since the media passed in may date from before the purchase went
  // through.
  const title = await mw.catalog.getTitleById(id);
  if (title.entitlementState === EntitlementState.EntitlementInProgress) throw new NeverSentError();
  if (isAcquired(title, title, [product])) throw new Error(ErrorType.PurchaseAlreadyAcquired);
}

/** The tries to pay a title by card; with an order, to pay that again. */
export function useCardPayment(
  media: PurchasableMedia,
  order: OrderObject | undefined,
  onConflict?: (error: unknown, confirmed: TitleProduct) => void,
) {
  const safeAwait = useSafeAwait();
  // The state setter itself is the callback, so the handle has to be an object: React would call a
  // function as an updater.
  const [form, onReady] = useState<PaymentFormHandle>();
  const [isValid, onValidationStateChanged] = useState(false);
  const [confirming, setConfirming] = useState(false);
  const [result, setResult] = useState<PaymentResult>();
  /** The try that is running; state would come a render late for a second press. */
  const attempt = useRef<{media: PurchasableMedia; product: TitleProduct; price: number}>(undefined);
  // The last order's release, which the next try waits for.
  const cleanUp = useRef<Promise<unknown>>(undefined);
  /** That this try pays. */
  const orderId = useRef<string>(undefined);
  const orderStatus = order?.orderStatus;

  // With an undefined ending the form stays and can be used again; any other ending becomes the
  // result that replaces it.
  const endAttempt = (ending: PaymentResult | undefined) => {
    attempt.current = undefined;
    setConfirming(false);
    setResult(ending);
  };

  // Forgetting the id keeps an order from being released twice. A failure before the form has
  // reported an order has nothing to release.
  const release = (error: unknown) => {
    if (orderId.current) cleanUp.current = openPurchases.release(orderId.current, error);
    orderId.current = undefined;
  };

  // The report needs the try, so it comes before endAttempt clears it. A rejected card ends
  // without a result, which keeps the form open for another go; other errors are shown.
  const fail = (error: unknown) => {
    Log.error('PaymentWizard', 'Payment failed:', describeError(error));
    if (attempt.current) reportPurchaseFailed(attempt.current, error);
    const isRejected = error instanceof RejectedPaymentError;
    release(error);
    // Returns without ending the try: pay goes on ignoring presses and confirming stays true while
    // the owner deals with the conflict.
    if (onConflict && attempt.current && isSoldOtherwise(error))
      return onConflict(error, attempt.current.product);
    endAttempt(isRejected ? undefined : {step: PaymentWizardStep.Error, error});
  };

  const finalize = async (payment: PaymentReference) => {
    const ending = await safeAwait(finalizePayment(media, {...payment, orderStatus}));
    // An error found while finalizing takes the same way as one from the form, so it too is
    // reported and its order released.
    if (ending.step === PaymentWizardStep.Error) return fail(ending.error);
    if (ending.step === PaymentWizardStep.PaymentConfirmed && attempt.current)
      reportPurchaseFinished(attempt.current);
    return endAttempt(ending);
  };

  const formCallbacks: CheckoutCallbacks = {
    onReady,
    onValidationStateChanged,
    onPaymentStarted: useFunction(async (payment: PaymentReference) => {
      // Set before the await, so that the order can be released even if a failure comes while the
      // payment is still being remembered.
      orderId.current = payment.orderId;
      const product = attempt.current?.product ?? {name: media.name};
      await openPayments.remember(media.id, {...payment, product});
    }),
    onPaymentSuccess: useFunction((payment: PaymentReference) => void finalize(payment)),
    onPaymentError: useFunction((error: unknown) => {
      // The money may still be on its way, so this is not reported as a failure and the customer
      // sees a payment in progress.
      if (!isBeingPaid(error)) return fail(error);
      release(error);
      return endAttempt({step: PaymentWizardStep.PaymentInProgress});
    }),
  };

  const pay = useFunction(async (product: TitleProduct, price: number) => {
    // The ref is set in the same call, so a second press finds it even before React has rendered.
    if (attempt.current) return;
    attempt.current = {media, product, price};
    setConfirming(true);
    reportPurchaseStarted(attempt.current);
    // A new try must not overtake the withdrawal of the declined order.
    await safeAwait(cleanUp.current);
    try {
      // Only a repayment is checked beforehand. What the check throws is handled like an error
      // from the form, and the form is never asked to confirm.
      if (order) await safeAwait(requireStillToBeBought(media, product));
    } catch (error) {
      return formCallbacks.onPaymentError(error);
    }
    // From here pay is done but the try is not: it runs until a callback ends it.
    if (form) form.confirmPayment();
    else fail(new Error(ErrorType.UnknownError, 'Payment form is not initialized'));
  });

  return {
    formCallbacks,
    result,
    confirming,
    canPay: form !== undefined && isValid && !confirming,
    // Reads the ref, so it is true right after the press, earlier than confirming.
    isRunning: () => attempt.current !== undefined,
    pay,
    /** For a new form. */
    startOver() {
      // The old handle and its validity go with the old form, so canPay stays false until the new
      // one has reported both. A pending release is kept, and the next try still waits for it.
      onReady(undefined);
      onValidationStateChanged(false);
      endAttempt(undefined);
    },
  };
}
