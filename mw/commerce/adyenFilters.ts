/*
 * Narrows the payment methods that Adyen reports to those a filter allows, and maps their types to
 * the application's own. The two guards tell which kind of filter is at hand, so that the matching
 * function can be chosen. Some functions treat an empty result as an error, while the stored ones
 * by brand and by type hand back an empty list. The lists passed in are not changed.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {
  AdyenPaymentMethodType,
  type AdyenCardBrand,
  type AdyenCardBrandFilter,
  type AdyenPaymentMethod,
  type AdyenPaymentMethodFilter,
  type AdyenStoredPaymentMethod,
  type AdyenStoredPaymentMethodFilter,
} from '@/mw/payment/adyenTypes';

/**
 * The key alone is not enough: a filter whose id is empty or undefined does not count as one for a
 * stored method.
 */
export const isAdyenStoredPaymentMethodFilter = (
  filter: AdyenPaymentMethodFilter,
): filter is AdyenStoredPaymentMethodFilter =>
  'storedPaymentMethodId' in filter && Boolean(filter.storedPaymentMethodId);

export const isAdyenCardBrandFilter = (filter: AdyenPaymentMethodFilter): filter is AdyenCardBrandFilter =>
  'cardBrand' in filter && Boolean(filter.cardBrand);

/**
 * Error is the imported class here, which takes a type before the message, not the global one.
 */
const requireSome = <T>(found: T[], message: string): T[] => {
  if (!found.length) throw new Error(ErrorType.UnknownError, message);
  return found;
};

/**
 * Cards are copied before their brands are replaced, so the caller's objects keep theirs. A card
 * with "visa" and "maestro" comes back with "maestro" alone; one without brands is dropped.
 */
export const filterPaymentMethodsByCardBrand = (
  paymentMethods: readonly AdyenPaymentMethod[],
  cardBrand: AdyenCardBrand,
): AdyenPaymentMethod[] =>
  requireSome(
    paymentMethods
      .filter(({type, brands}) => type === AdyenPaymentMethodType.Card && brands?.includes(cardBrand))
      .map(card => ({...card, brands: [cardBrand]})),
    `No cards found for allowed brand ${cardBrand}`,
  );

/**
 * One match is enough: asking for two types when one of them exists does not fail.
 */
export const filterPaymentMethodsByTypes = (
  paymentMethods: readonly AdyenPaymentMethod[],
  types: readonly AdyenPaymentMethodType[],
): AdyenPaymentMethod[] =>
  requireSome(
    paymentMethods.filter(({type}) => types.includes(type)),
    `Allowed payment method types '${types.join(',')}' not found`,
  );

/**
 * A stored card has a single brand, so it is compared directly and nothing needs narrowing.
 */
export const filterStoredPaymentMethodsByCardBrand = (
  paymentMethods: readonly AdyenStoredPaymentMethod[],
  cardBrand: AdyenCardBrand,
): AdyenStoredPaymentMethod[] =>
  paymentMethods.filter(({type, brand}) => type === AdyenPaymentMethodType.Card && brand === cardBrand);

/**
 * The result is a list of exactly one, even if the id occurs twice; an unknown id throws.
 */
export const filterStoredPaymentMethodsById = (
  paymentMethods: readonly AdyenStoredPaymentMethod[],
  id: string,
): AdyenStoredPaymentMethod[] =>
  requireSome(
    paymentMethods.filter(paymentMethod => paymentMethod.id === id).slice(0, 1),
    `Allowed stored payment method with id '${id}' not found`,
  );

export const filterStoredPaymentMethodsByTypes = (
  paymentMethods: readonly AdyenStoredPaymentMethod[],
  types: readonly AdyenPaymentMethodType[],
): AdyenStoredPaymentMethod[] => paymentMethods.filter(({type}) => types.includes(type));

/**
 * Partial because not each Adyen type has a counterpart; the lookup below must therefore expect
 * undefined.
 */
const paymentMethodTypes: Partial<Record<AdyenPaymentMethodType, PaymentMethodType>> = {
  [AdyenPaymentMethodType.Card]: PaymentMethodType.Card,
  [AdyenPaymentMethodType.BoletoBancario]: PaymentMethodType.BoletoBancario,
  [AdyenPaymentMethodType.PayPal]: PaymentMethodType.PayPal,
};

/**
 * A type outside the table, such as ApplePay, throws NotSupported, which callers can tell from the
 * UnknownError of the filters.
 */
export const mapAdyenPaymentMethodType = (type: AdyenPaymentMethodType): PaymentMethodType => {
  const mapped = paymentMethodTypes[type];
  if (!mapped) throw new Error(ErrorType.NotSupported, `Payment type '${type}' is not supported`);
  return mapped;
};
