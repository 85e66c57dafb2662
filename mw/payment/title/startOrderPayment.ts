import {Error, ErrorType} from '@/foundation/core/errors';
import type {ExtraPaymentParameters} from '@/mw/bo-proxy/bo/BOAdapter';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '../PaymentMethod';
import type {NewOrder} from './NewOrder';

const providerNames = {[PaymentMethodId.Stripe]: 'Stripe', [PaymentMethodId.Adyen]: 'Adyen'};

export async function startOrderPayment(
  order: NewOrder | OrderObject,
  paymentMethodId: keyof typeof providerNames,
  extraParameters: ExtraPaymentParameters = {},
): Promise<PaymentObject> {
  if ('id' in order) {
    if (order.paymentMethodId !== paymentMethodId) {
      throw new Error(
        ErrorType.InvalidParameter,
        `Order payment method is not ${providerNames[paymentMethodId]}`,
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
