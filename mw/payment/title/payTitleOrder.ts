import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus} from '@/foundation/domain';
import type {ExtraPaymentParameters} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import {createOrder, withdrawOthers} from '../createOrder';
import {openPurchases} from '../openPurchases';
import {PaymentMethodId} from '../PaymentMethod';
import {isNeverSent, judge} from '../paymentOutcome';

/** Of a package it is the product: every title in it sells the same. */
const ofTitle = ({mediaId, productId}: OrderObject) => ({kind: 'title', id: mediaId ?? productId}) as const;

/** Where an old order is being paid again already, another question of the bank would take its money once more. */
async function replaceIfAsked(order: OrderObject): Promise<OrderObject> {
  if (order.orderStatus !== OrderStatus.PaymentFailed) return order;
  const {orderStatus} = await boProxy.bo.getOrderById(order.id);
  const open = await openPurchases.find(ofTitle(order));
  if (orderStatus === OrderStatus.PaymentFailed && open?.orderId !== order.id) {
    // Another device may be paying for a new one.
    await withdrawOthers(other => other.id !== order.id && ofTitle(other).id === ofTitle(order).id);
    return order;
  }
  const {productId, paymentMethodId, currency, price, mediaId} = order;
  return createOrder({
    productId,
    paymentMethodId,
    currency,
    offeredPrice: price,
    ...(mediaId && {assetUid: mediaId}),
  });
}

/** Begins to pay the order of a title. By Adyen that may take the money; Stripe waits for the customer's card. */
export async function payTitleOrder(
  given: OrderObject,
  extraParameters: ExtraPaymentParameters,
): Promise<PaymentObject> {
  const order = await replaceIfAsked(given);
  const {orderStatus, paymentMethodId, productName: name} = order;
  const isRepaid = orderStatus === OrderStatus.PaymentFailed;
  const takesMoney = paymentMethodId !== PaymentMethodId.Stripe;
  try {
    const payment = await openPurchases.send(
      {
        ...ofTitle(order),
        orderId: order.id,
        ...(isRepaid && {before: orderStatus}),
        told: takesMoney ? undefined : 'open',
        takesMoney,
      },
      money => money.startRepayment({order, extraParameters}),
      ({id: paymentId, customProperties: {adyen}}) => ({
        paymentId,
        outcome: adyen ? judge(adyen.response.resultCode) : 'open',
      }),
      {paymentMethodId, product: {name}, ...(isRepaid && {orderStatus})},
    );
    if (payment) return payment;
    throw new Error(ErrorType.TransactionNotFinalized);
  } catch (error) {
    if (takesMoney || isNeverSent(error)) throw error;
    await openPurchases.release(order.id, new Error(ErrorType.OperationCanceled));
    throw new Error(ErrorType.PaymentError, 'The payment could not be begun').setUnderlyingError(error);
  }
}
