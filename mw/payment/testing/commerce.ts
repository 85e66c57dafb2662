/*
 * Builds commerce objects with working defaults for payment tests. The defaults refer to each
 * other: the owned subscription points to order 5 and product family, and the payment info names
 * user subscription us-1 and the card with id 42. Where a builder takes partial overrides, they
 * are applied last, so a test states only what matters to it and must keep linked ids in step
 * itself.
 */
import {
  createPaymentMethod,
  OrderStatus,
  SubscriptionStatus,
  UserSubscriptionStatus,
  VoucherDiscountType,
} from '@/foundation/domain';
import type {VoucherDetails} from '@/mw/bo-proxy/bo/BOAdapter';
import {VoucherReferenceType, type ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import type {Card} from '@/mw/model/commerce/CustomerPaymentMethod';
import {OfferObject, type OfferInit} from '@/mw/model/commerce/OfferObject';
import {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import {ProductObject} from '@/mw/model/commerce/ProductObject';
import {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import {UserSubscriptionObject, type UserSubscriptionInit} from '@/mw/model/commerce/UserSubscriptionObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';

const day = 86_400_000;

/**
 * Counts from the moment of the call, and a negative number gives a past date. With -20 and 10,
 * the default owned subscription is always 20 days into a 30-day period.
 */
const inDays = (days: number) => new Date(Date.now() + days * day).toISOString();

export const offer = (price: number, more: Partial<OfferInit> = {}) =>
  new OfferObject({price, currency: 'EUR', ...more});

export const plan = (id: string, level: number, ...offers: OfferObject[]) =>
  Object.assign(new ProductObject(id), {
    name: id,
    offers,
    billingPeriod: 'P1M',
    nonRecurring: false,
    parent: {id: 'main', relation: {level}},
  });

/**
 * The id alone decides the main flag: main and main-2 count as main, sport does not.
 */
export const subscription = (id = 'main', products: ProductObject[] = []) =>
  new SubscriptionObject({
    id,
    name: id,
    description: '',
    trialPeriod: 0,
    gracePeriod: '',
    suspensionPeriod: '',
    mainSubscription: id.startsWith('main'),
    products,
  });

export const order = (more: Partial<OrderObject> = {}) =>
  Object.assign(
    new OrderObject('5', 'family', PaymentMethodId.Stripe, 'EUR', 11.99, undefined, OrderStatus.Success),
    more,
  );

/**
 * The nested subscription and order are built anew on each call, so changing them in one test
 * leaves other results untouched.
 */
export const owned = (more: Partial<UserSubscriptionInit> = {}) =>
  new UserSubscriptionObject({
    id: 'us-1',
    status: UserSubscriptionStatus.Active,
    startTime: inDays(-20),
    endTime: inDays(10),
    orderId: '5',
    productId: 'family',
    subscription: subscription(),
    revoked: false,
    order: order(),
    trialNow: false,
    nonRecurring: false,
    ...more,
  });

export const paymentInfo = (more: Partial<SubscriptionPaymentInfo> = {}): SubscriptionPaymentInfo => ({
  paymentSystem: PaymentSystem.Stripe,
  customerPaymentMethodId: 42,
  customerPaymentMethodType: PaymentMethodType.Card,
  userSubscriptionId: 'us-1',
  status: SubscriptionStatus.CreationIncomplete,
  extraParameters: {},
  ...more,
});

/**
 * One object shared by all importers, unlike the builders around it: copy it before changing a
 * field.
 */
export const card: Card = {
  id: 42,
  type: PaymentMethodType.Card,
  paymentSystem: PaymentSystem.Stripe,
  externalId: 'pm_42',
  displayData: {brand: 'visa', lastFourDigits: '4242', expiryMonth: 12, expiryYear: 2031},
};

/**
 * The defaults agree: 20 percent off a price of 10 leaves the amount of 8. Nothing is
 * recalculated, so a test that passes another discountValue has to pass the matching amount too.
 */
export const voucherInfo = (
  productId: string,
  details: Partial<VoucherDetails> = {},
): ProductVoucherInfo => ({
  code: 'CODE',
  details: {
    discountType: VoucherDiscountType.Percentage,
    discountValue: 20,
    amount: 8,
    lostAmount: 0,
    recurring: false,
    freeTrialDays: 0,
    ...details,
  },
  reference: {
    name: productId,
    price: 10,
    currency: 'EUR',
    paymentMethodId: PaymentMethodId.Stripe,
    referenceId: productId,
    referenceType: VoucherReferenceType.Product,
    billingPeriod: 'P1M',
    nonRecurring: false,
  },
});

/** What `installMw` needs of the payment module for these methods, the first being the current one. */
export function paying(...ids: PaymentMethodId[]) {
  const paymentMethods = ids.map(createPaymentMethod);
  // Without ids, payments are disabled and the current method is undefined.
  return {
    paymentsEnabled: ids.length > 0,
    paymentMethods,
    paymentMethod: paymentMethods[0],
    methodsKnown: true,
    loadMethods: async () => {},
    whenMethodsKnown: async () => {},
  };
}
