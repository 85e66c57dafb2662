/*
 * Starts the payment of a title in one of two ways. An order that has an id exists already and is
 * paid through `startRepayment`; a new one is sent as product, media, price and currency through
 * `startPayment`.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import type {ExtraPaymentParameters} from '@/mw/bo-proxy/bo/BOAdapter';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import {mw} from '@/mw/mw';
import {abilitiesOf, type PaymentMethodId} from '../PaymentMethod';
import type {NewOrder} from './NewOrder';

export async function startOrderPayment(
  order: NewOrder | OrderObject,
  paymentMethodId: PaymentMethodId,
  extraParameters: ExtraPaymentParameters = {},
): Promise<PaymentObject> {
  if ('id' in order) {
    // An existing order is bound to its payment method, so another one is rejected before anything
    // is sent.
    if (order.paymentMethodId !== paymentMethodId) {
      throw new Error(
        ErrorType.InvalidParameter,
        `Order payment method is not ${abilitiesOf(paymentMethodId).form}`,
      );
    }
    return mw.payment.startRepayment({order, extraParameters});
  }
  const {productId, mediaId, amount} = order;
  return mw.payment.startPayment({
    paymentMethodId,
    productId,
    assetUid: mediaId,
    price: amount.amount,
    currency: amount.currency,
    extraParameters,
  });
}
