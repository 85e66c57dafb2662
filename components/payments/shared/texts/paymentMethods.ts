/*
 * Answers questions about payment methods: the translation key that describes a method type, and
 * the type and purchase code that belong to a method's id. The last two are read from the
 * abilities of the method, so nothing about single ids is kept here.
 */
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {abilitiesOf, type PaymentMethodId, type PurchaseMethod} from '@/mw/payment/PaymentMethod';

/**
 * Partial on purpose of the lookup: a type that is not listed gives undefined, and callers must
 * cope with having no key.
 */
const descriptionKeys: Partial<Record<PaymentMethodType, string>> = {
  [PaymentMethodType.Card]: 'subscription.result.paymentTypes.creditCard',
  [PaymentMethodType.Maestro]: 'subscription.result.paymentTypes.maestro',
  [PaymentMethodType.BoletoBancario]: 'subscription.result.paymentTypes.boletoBancario',
  [PaymentMethodType.PayPal]: 'subscription.result.paymentTypes.payPal',
  [PaymentMethodType.Oxxo]: 'subscription.result.paymentTypes.oxxo',
  [PaymentMethodType.Voucher]: 'subscription.result.paymentTypes.voucher',
};

export const getPaymentMethodTypeDescriptionKey = (type: PaymentMethodType): string | undefined =>
  descriptionKeys[type];

export const mapPaymentMethodIdToPaymentMethodType = (id: PaymentMethodId): PaymentMethodType | undefined =>
  abilitiesOf(id).type;

export const mapPaymentMethodToPurchaseMethod = (id: PaymentMethodId): PurchaseMethod | undefined =>
  abilitiesOf(id).code;
