import {Error, ErrorType} from '@/foundation/core/errors';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import {mw} from '@/mw/mw';
import type {AdyenCallbacks} from '../adyen/AdyenCallbacks';
import {AdyenPaymentResultCode} from '../adyenTypes';
import {PaymentMethodId} from '../PaymentMethod';
import {mayHaveBeenPaid} from '../paymentOutcome';
import {readBeforePayment} from '../sendPayment';
import type {CheckoutCallbacks, PaymentReference} from './CheckoutCallbacks';
import type {NewOrder} from './NewOrder';
import {UnexpectedPaymentError} from './paymentErrors';
import {startOrderPayment} from './startOrderPayment';

const paymentMethodId = PaymentMethodId.Adyen;

const notCreated = () => new Error(ErrorType.UnknownError, 'Payment object not created');

const createOrder = ({productId, mediaId, amount}: NewOrder): Promise<OrderObject> =>
  readBeforePayment(
    mw.payment.createOrder({
      productId,
      ...(mediaId && {assetUid: mediaId}),
      paymentMethodId,
      offeredPrice: amount.amount,
      currency: amount.currency,
    }),
  );

/** The answers to Adyen's form for the attempts to pay one title. */
export function createAdyenOrderPayment(
  getProps: () => {order: NewOrder | OrderObject} & Pick<
    CheckoutCallbacks,
    'onPaymentStarted' | 'onPaymentSuccess' | 'onPaymentError'
  >,
) {
  let current: PaymentObject | undefined;
  /** Money may move for it. The form also fails before anything was sent, as when its script cannot be loaded. */
  let sent: PaymentReference | undefined;

  const endAttempt = () => {
    const attempt = {payment: current, sent};
    current = undefined;
    sent = undefined;
    return attempt;
  };

  function onFailure(error: unknown): void {
    const attempt = endAttempt();
    const {onPaymentSuccess, onPaymentError} = getProps();
    if (!attempt.sent || !mayHaveBeenPaid(error))
      return onPaymentError(
        attempt.payment
          ? new UnexpectedPaymentError('Unexpected error during payment', attempt.payment, error)
          : error,
      );
    // What takes too long goes on at the back office; after any other lost answer the order can tell.
    const isUnderWay = error instanceof Error && error.type === ErrorType.HttpTimeout;
    return isUnderWay
      ? onPaymentError(new Error(ErrorType.TransactionNotFinalized))
      : onPaymentSuccess(attempt.payment ?? attempt.sent);
  }

  return {
    async makePayment(data) {
      const {order, onPaymentStarted} = getProps();
      const created = 'id' in order ? order : await createOrder(order);
      const reference = {orderId: created.id, paymentMethodId};
      // Adyen takes the money with the very next request.
      await onPaymentStarted(reference);
      sent = reference;
      const payment = await startOrderPayment(created, paymentMethodId, {...data});
      const properties = payment.customProperties.adyen;
      if (!properties)
        throw new UnexpectedPaymentError("Payment object doesn't contain Adyen properties", payment);
      current = payment;
      await getProps().onPaymentStarted(payment);
      return properties.response;
    },
    async makePaymentDetails(details) {
      if (!current) throw notCreated();
      const {orderId} = current;
      return mw.payment.confirmAdyenPayment({...details, orderId});
    },
    onSuccess(resultCode) {
      const {payment} = endAttempt();
      if (!payment) onFailure(notCreated());
      else if (resultCode === AdyenPaymentResultCode.Authorised) getProps().onPaymentSuccess(payment);
      else getProps().onPaymentError(new Error(ErrorType.TransactionNotFinalized));
    },
    onFailure,
  } satisfies Partial<AdyenCallbacks>;
}
