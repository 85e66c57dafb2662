/*
 * Connects the callbacks of Adyen's form to the checkout callbacks. makePayment starts the payment
 * and keeps it as the current attempt, makePaymentDetails confirms it by its order id, and
 * onSuccess or onFailure ends it and reports the outcome. Props are read anew at each use, so a
 * report goes to the latest callbacks.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import {mw} from '@/mw/mw';
import type {AdyenCallbacks} from '../adyen/AdyenCallbacks';
import {AdyenPaymentResultCode} from '../adyenTypes';
import {PaymentMethodId} from '../PaymentMethod';
import {isBeingPaid} from '../paymentOutcome';
import type {CheckoutCallbacks} from './CheckoutCallbacks';
import type {NewOrder} from './NewOrder';
import {UnexpectedPaymentError} from './paymentErrors';
import {startOrderPayment} from './startOrderPayment';

const notCreated = () => new Error(ErrorType.UnknownError, 'Payment object not created');

/** The answers to Adyen's form for the attempts to pay one title. */
export function createAdyenOrderPayment(
  getProps: () => {order: NewOrder | OrderObject} & Pick<
    CheckoutCallbacks,
    'onPaymentStarted' | 'onPaymentSuccess' | 'onPaymentError'
  >,
) {
  let current: PaymentObject | undefined;

  // Clears the attempt while handing it over, so a late second result can't be reported for the
  // same payment.
  const endAttempt = () => {
    const payment = current;
    current = undefined;
    return payment;
  };

  // Wraps the error with its payment, except when there is none or the error means that payment
  // may still be under way; then it goes on unchanged.
  function onFailure(error: unknown): void {
    const payment = endAttempt();
    getProps().onPaymentError(
      payment && !isBeingPaid(error)
        ? new UnexpectedPaymentError('Unexpected error during payment', payment, error)
        : error,
    );
  }

  return {
    async makePayment(data) {
      const {order, onPaymentStarted} = getProps();
      const payment = await startOrderPayment(order, PaymentMethodId.Adyen, {...data});
      const properties = payment.customProperties.adyen;
      if (!properties)
        throw new UnexpectedPaymentError("Payment object doesn't contain Adyen properties", payment);
      // Set before the wait below, so that if onPaymentStarted rejects, onFailure still knows the
      // payment.
      current = payment;
      await onPaymentStarted(payment);
      return properties.response;
    },
    async makePaymentDetails(details) {
      if (!current) throw notCreated();
      const {orderId} = current;
      return mw.payment.confirmAdyenPayment({...details, orderId});
    },
    // Only Authorised counts as paid. Any other code, such as Pending, is reported as
    // TransactionNotFinalized.
    onSuccess(resultCode) {
      const payment = endAttempt();
      if (!payment) onFailure(notCreated());
      else if (resultCode === AdyenPaymentResultCode.Authorised) getProps().onPaymentSuccess(payment);
      else getProps().onPaymentError(new Error(ErrorType.TransactionNotFinalized));
    },
    onFailure,
  } satisfies Partial<AdyenCallbacks>;
}
