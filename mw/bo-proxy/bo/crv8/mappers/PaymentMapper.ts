import {Log} from '@/foundation/core/log';
import {toAmount, toDate, toMember, toObject, toOptionalText, toText} from '@/foundation/utils/json';
import {PaymentObject, type PaymentCustomProperties} from '@/mw/model/commerce/PaymentObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {AdyenMapper} from './AdyenMapper';

const TAG = 'PaymentMapper';

export const PaymentMapper = {
  paymentFromJson(json: unknown): PaymentObject {
    const payment = toObject(json);
    return new PaymentObject(
      toText(payment['id']),
      toText(payment['referenceId']),
      toMember(payment['paymentMethodId']),
      toMember(payment['status']),
      toDate(payment['creationDate']),
      toText(payment['referenceType']),
      toAmount(payment['amount']),
      toText(payment['currency']),
      toOptionalText(payment['message']),
      toDate(payment['endDate'] || undefined),
      toOptionalText(toObject(payment['userSubscription'])['id']),
      toOptionalText(payment['productId']),
      PaymentMapper.parsePaymentMethodProperties(json),
    );
  },

  parsePaymentMethodProperties(json: unknown): PaymentCustomProperties {
    switch (toObject(json)['paymentMethodId']) {
      case PaymentMethodId.Stripe:
        return PaymentMapper.parseStripeProperties(json);
      case PaymentMethodId.Adyen:
        return PaymentMapper.parseAdyenProperties(json);
      default:
        return {};
    }
  },

  parseStripeProperties(json: unknown): Pick<PaymentCustomProperties, 'stripe'> {
    const {id, stripePaymentClientSecret, stripePublishableApiKey} = toObject(json);
    const clientSecret = toText(stripePaymentClientSecret);
    const publicApiKey = toText(stripePublishableApiKey);
    // The answer itself holds the payment's secret.
    if (!clientSecret || !publicApiKey) Log.error(TAG, 'Missing required Stripe properties', {id});
    return {stripe: {clientSecret, publicApiKey}};
  },

  parseAdyenProperties(json: unknown): Pick<PaymentCustomProperties, 'adyen'> {
    const {adyenResponse} = toObject(json);
    if (AdyenMapper.isAdyenResponse(adyenResponse)) return {adyen: {response: adyenResponse}};
    Log.debug(TAG, 'Missing Adyen properties in Payment response');
    return {};
  },
};
