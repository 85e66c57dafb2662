/*
 * Builds subscriptions around a real order and checks which yes/no rules hold for each, then how a
 * voucher changes the price. Each table row changes only payment method, price, currency or a few
 * flags, so a failing row points at the input that decides the rule. The last test turns to offers
 * and checks which payment methods and currencies they accept.
 */
import {expect, it} from 'vitest';
import {OrderStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {fake} from '@/testing/fake';
import {OfferObject} from './OfferObject';
import {OrderObject} from './OrderObject';
import type {SubscriptionObject} from './SubscriptionObject';
import {UserSubscriptionObject, type UserSubscriptionInit} from './UserSubscriptionObject';

const {Stripe, Voucher, GooglePlay} = PaymentMethodId;

/**
 * Price, currency and method go into the order, where the rules read them. The overrides are
 * spread last, so a row replaces the defaults of an active, recurring, unrevoked plan.
 */
const create = (
  method: PaymentMethodId,
  price: number,
  currency: string,
  init: Partial<UserSubscriptionInit> = {},
) =>
  new UserSubscriptionObject({
    id: 'us1',
    status: UserSubscriptionStatus.Active,
    startTime: '',
    endTime: '',
    orderId: '5',
    subscription: fake<SubscriptionObject>({}),
    revoked: false,
    order: new OrderObject('5', '12', method, currency, price, new Date(0), OrderStatus.Success),
    trialNow: false,
    nonRecurring: false,
    ...init,
  });

it.each([
  ['a paid plan', create(Stripe, 3.99, 'EUR'), ['canBeCancelled']],
  ['a free plan', create(Stripe, 0, 'EUR'), ['isFree']],
  ['a gift', create(Voucher, 0, 'EUR'), ['isGift', 'canBeCancelled']],
  ["a store's free plan", create(GooglePlay, 0, 'EUR'), ['isFree']],
  ["a store's plan without a price", create(GooglePlay, 0, ''), ['isExternal', 'isReadOnly']],
  ["a store's paid plan", create(GooglePlay, 5, 'EUR'), ['isExternal', 'isReadOnly']],
  ['a revoked plan', create(Stripe, 5, 'EUR', {revoked: true}), []],
  ['a plan bought once', create(Stripe, 5, 'EUR', {nonRecurring: true}), ['isReadOnly', 'canBeCancelled']],
  ['its trial', create(Stripe, 5, 'EUR', {nonRecurring: true, trialNow: true}), ['canBeCancelled']],
  [
    'a suspended plan',
    create(Stripe, 5, 'EUR', {status: UserSubscriptionStatus.Suspended}),
    ['isSuspended', 'canBeRenewed', 'canBeCancelled'],
  ],
  [
    'a suspended plan bought once',
    create(Stripe, 5, 'EUR', {status: UserSubscriptionStatus.Suspended, nonRecurring: true}),
    ['isSuspended', 'isReadOnly', 'canBeCancelled'],
  ],
] as const)('%s', (_name, subscription, expected) => {
  // The filter below keeps this order, so the expected names in the table must be listed in the
  // same order.
  const rules = [
    'isGift',
    'isFree',
    'isExternal',
    'isSuspended',
    'isReadOnly',
    'canBeRenewed',
    'canBeCancelled',
  ] as const;
  // Comparing the whole list also catches a rule that holds when it should not.
  expect(rules.filter(rule => subscription[rule]())).toEqual(expected);
});

it('costs what its voucher leaves', () => {
  // A discount to 0 must count as a price; a fallback that treated 0 as missing would give 5 here.
  expect(create(Stripe, 5, 'EUR', {voucher: {code: 'V', discountedPrice: 0}}).getPrice()).toBe(0);
  expect(create(Stripe, 5, 'EUR', {voucher: {code: 'V'}}).getPrice()).toBe(5);
});

it('an offer without a payment method takes any, a free one any currency', () => {
  const offer = new OfferObject({price: 0, currency: 'EUR'});
  expect([offer.isPaymentMethodSupported(Stripe), offer.isCurrencySupported('PLN')]).toEqual([true, true]);
  // Both answers turn here: the offer names Stripe, so Voucher is refused, and its price of 1 ties
  // it to EUR.
  const paid = new OfferObject({price: 1, currency: 'EUR', paymentMethodId: Stripe});
  expect([paid.isPaymentMethodSupported(Voucher), paid.isCurrencySupported('PLN')]).toEqual([false, false]);
});
