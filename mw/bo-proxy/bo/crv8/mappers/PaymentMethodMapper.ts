import {toArray, toMember, toObject} from '@/foundation/utils/json';
import {
  createPaymentMethod,
  isCorvanaPaymentMethod,
  type PaymentMethod,
  type PaymentMethodId,
} from '@/mw/payment/PaymentMethod';

export const PaymentMethodMapper = {
  /** Only the methods that the back office handles itself. */
  paymentMethodsFromJson: (json: unknown): PaymentMethod[] =>
    toArray(json)
      .map(method => toMember<PaymentMethodId>(toObject(method)['id']))
      .filter(isCorvanaPaymentMethod)
      .map(createPaymentMethod),
};
