import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentMethodId, PurchaseMethod} from '@/mw/payment/PaymentMethod';

const descriptionKeys: Partial<Record<PaymentMethodType, string>> = {
  [PaymentMethodType.Card]: 'subscription.result.paymentTypes.creditCard',
  [PaymentMethodType.Maestro]: 'subscription.result.paymentTypes.maestro',
  [PaymentMethodType.BoletoBancario]: 'subscription.result.paymentTypes.boletoBancario',
  [PaymentMethodType.PayPal]: 'subscription.result.paymentTypes.payPal',
  [PaymentMethodType.Oxxo]: 'subscription.result.paymentTypes.oxxo',
  [PaymentMethodType.Voucher]: 'subscription.result.paymentTypes.voucher',
};

const types: Partial<Record<PaymentMethodId, PaymentMethodType>> = {
  [PaymentMethodId.Stripe]: PaymentMethodType.Card,
  [PaymentMethodId.Hyp]: PaymentMethodType.Card,
  [PaymentMethodId.SpinPro]: PaymentMethodType.Oxxo,
  [PaymentMethodId.Voucher]: PaymentMethodType.Voucher,
};

const purchaseMethods: Partial<Record<PaymentMethodId, PurchaseMethod>> = {
  [PaymentMethodId.Stripe]: PurchaseMethod.Stripe,
  [PaymentMethodId.Billing]: PurchaseMethod.Billing,
  [PaymentMethodId.Adyen]: PurchaseMethod.Adyen,
  [PaymentMethodId.Hyp]: PurchaseMethod.Hyp,
  [PaymentMethodId.SpinPro]: PurchaseMethod.SpinPro,
  [PaymentMethodId.Voucher]: PurchaseMethod.Voucher,
};

export const getPaymentMethodTypeDescriptionKey = (type: PaymentMethodType): string | undefined =>
  descriptionKeys[type];

export const mapPaymentMethodIdToPaymentMethodType = (id: PaymentMethodId): PaymentMethodType | undefined =>
  types[id];

export const mapPaymentMethodToPurchaseMethod = (id: PaymentMethodId): PurchaseMethod | undefined =>
  purchaseMethods[id];
