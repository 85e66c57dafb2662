/*
 * Narrows a list of payment methods by their primary and secondary roles, classifies a customer's
 * stored method, and builds the extra parameters for starting a subscription. That last step
 * relies on the classification: a Stripe card, a Boleto and a Maestro card with external data each
 * get their own shape, and the rest get an empty object.
 */
import {appendOptionsToUrl} from '@/foundation/core/urls';
import type {CustomerPaymentMethod, MaestroCard} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {PaymentMethod} from '@/mw/payment/PaymentMethod';

/** The first primary method and, where it supports them, the secondary ones. */
export const filterSupportedPaymentMethods = (paymentMethods: readonly PaymentMethod[]): PaymentMethod[] => {
  const current = paymentMethods.find(({primary}) => primary);
  if (!current) return [];
  // Given a primary A, a secondary B and another primary C, the answer is [A, B] if A supports
  // secondary ones and [A] if not; C drops out either way.
  return current.secondaryPaymentMethodsSupported
    ? [current, ...paymentMethods.filter(({primary}) => !primary)]
    : [current];
};

export const removeSecondaryPaymentMethods = (paymentMethods: readonly PaymentMethod[]): PaymentMethod[] =>
  paymentMethods.filter(({primary}) => primary);

export const isStripeCard = ({paymentSystem, type}: CustomerPaymentMethod): boolean =>
  paymentSystem === PaymentSystem.Stripe && type === PaymentMethodType.Card;

/** Added, but not yet confirmed with the bank. */
export const isNewMaestroCard = (paymentMethod: CustomerPaymentMethod): paymentMethod is MaestroCard =>
  paymentMethod.type === PaymentMethodType.Maestro && !paymentMethod.externalId;

export const getCustomerPaymentMethodExternalId = (
  paymentMethod: CustomerPaymentMethod,
): string | undefined => ('externalId' in paymentMethod ? paymentMethod.externalId : undefined);

const appStoreTypes = new Set([
  PaymentMethodType.AppleStore,
  PaymentMethodType.GoogleStore,
  PaymentMethodType.AmazonStore,
  PaymentMethodType.Roku,
]);

export const isAppStoreManagedPaymentMethod = (type: PaymentMethodType): boolean => appStoreTypes.has(type);

/** What the payment service needs to charge the method for a new subscription. */
export const prepareSubscriptionStartExtraParameters = (
  paymentMethod: CustomerPaymentMethod,
): Record<string, unknown> => {
  if (isStripeCard(paymentMethod)) return {payment_method: getCustomerPaymentMethodExternalId(paymentMethod)};
  if (paymentMethod.type === PaymentMethodType.BoletoBancario) return paymentMethod.externalData;
  // A Maestro card that has no external data yet falls through to the empty object below.
  if (paymentMethod.type === PaymentMethodType.Maestro && paymentMethod.externalData) {
    const {externalData} = paymentMethod;
    const {returnUrl} = externalData;
    // The spread has to come first so that the rewritten return URL replaces the stored one. A
    // missing, empty or non-string URL becomes an empty string and is not extended.
    return {
      ...externalData,
      returnUrl:
        typeof returnUrl === 'string' && returnUrl
          ? appendOptionsToUrl(returnUrl, {paymentMethodType: PaymentMethodType.Maestro})
          : '',
    };
  }
  return {};
};
