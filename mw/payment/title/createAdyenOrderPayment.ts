import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus} from '@/foundation/domain';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import {mw} from '@/mw/mw';
import type {AdyenCallbacks} from '../adyen/AdyenCallbacks';
import {AdyenPaymentResultCode} from '../adyenTypes';
import {PaymentMethodId} from '../PaymentMethod';
import {mayHaveBeenPaid} from '../paymentOutcome';
import type {CheckoutCallbacks} from './CheckoutCallbacks';
import type {NewOrder} from './NewOrder';
import {UnexpectedPaymentError} from './paymentErrors';
import {startOrderPayment} from './startOrderPayment';

const paymentMethodId = PaymentMethodId.Adyen;
const liveStatuses = new Set([OrderStatus.Unpaid, OrderStatus.Pending, OrderStatus.Success]);

const notCreated = () => new Error(ErrorType.UnknownError, 'Payment object not created');

/** The order that a request has made whose answer was lost. */
async function findOrderId({productId, mediaId}: NewOrder): Promise<string | undefined> {
  const {content} = await mw.catalog.getOrderList({sort: true, size: 1});
  const order = content[0]?.order;
  const isIt =
    order?.paymentMethodId === paymentMethodId &&
    order.productId === productId &&
    (order.mediaId ?? '') === (mediaId ?? '') &&
    liveStatuses.has(order.orderStatus);
  return isIt ? order.id : undefined;
}

/** The answers to Adyen's form for the attempts to pay one title. */
export function createAdyenOrderPayment(
  getProps: () => {order: NewOrder | OrderObject} & Pick<
    CheckoutCallbacks,
    'onPaymentStarted' | 'onPaymentSuccess' | 'onPaymentError'
  >,
) {
  let current: PaymentObject | undefined;
  /** The form also fails before anything was sent, as when its script cannot be loaded. */
  let isSent = false;

  const endAttempt = () => {
    const attempt = {payment: current, wasSent: isSent};
    current = undefined;
    isSent = false;
    return attempt;
  };

  /** Adyen takes the money with the very request that got no answer: only the order can tell. */
  async function askOrder(payment: PaymentObject | undefined, error: unknown) {
    const {order, onPaymentStarted, onPaymentSuccess, onPaymentError} = getProps();
    let orderId: string | undefined;
    try {
      orderId = payment?.orderId ?? ('id' in order ? order.id : await findOrderId(order));
    } catch {
      return onPaymentError(new Error(ErrorType.TransactionNotFinalized));
    }
    if (!orderId) return onPaymentError(error);
    await onPaymentStarted({orderId, paymentMethodId});
    return onPaymentSuccess({orderId, paymentMethodId});
  }

  function onFailure(error: unknown): void {
    const {payment, wasSent} = endAttempt();
    if (wasSent && mayHaveBeenPaid(error)) return void askOrder(payment, error);
    return getProps().onPaymentError(
      payment ? new UnexpectedPaymentError('Unexpected error during payment', payment, error) : error,
    );
  }

  return {
    async makePayment(data) {
      isSent = true;
      const payment = await startOrderPayment(getProps().order, paymentMethodId, {...data});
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
