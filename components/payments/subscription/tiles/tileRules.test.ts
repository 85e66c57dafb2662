/*
 * Checks the rules behind the tiles without rendering anything: which subscriptions are shown,
 * what their button says, which open purchases count as paying for them, and what resuming a
 * payment costs. The cases are tables of fixtures run through the real functions. Where a rule
 * reads the middleware, a stub with just the needed members is installed first.
 */
import {describe, expect, it} from 'vitest';
import {
  OrderStatus,
  SubscriptionPaymentStatus,
  SubscriptionStatus,
  UserSubscriptionStatus,
} from '@/foundation/domain';
import {i18n} from '@/i18n';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import type {OpenPurchase} from '@/mw/payment/openPurchases';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {offer, order, owned, paymentInfo, plan, subscription} from '@/mw/payment/testing/commerce';
import {PurchaseFlowType} from '@/packages/brand/current';
import {installMw} from '@/testing/installMw';
import {getUserSubscriptionToResumePayment} from './currentProduct';
import {prepareSubscriptions, type SubscriptionItem} from './prepareSubscriptions';
import {getSubscriptionActionLabel, isBeingPaidFor} from './subscriptionActions';

const {Cancelled, Delayed, GracePeriod, Paused, Suspended} = UserSubscriptionStatus;
const {Full, Disabled} = PurchaseFlowType;
/**
 * The expected ids below are 'main' and 'sport'. The first stands for a main subscription and the
 * second for an add-on, which decides the list each lands in.
 */
const [main, sport] = [subscription(), subscription('sport')];

describe('the tiles that are shown', () => {
  // Builds a cancelled subscription, of the main one unless told otherwise.
  const ended = (id: string, of = main) => owned({id, status: Cancelled, subscription: of});
  // Each row gives the offered and owned lists, then the ids expected in the main list and in the
  // others. With 'a' and 'b' both cancelled, the offer is hidden, no main plan is live, and only
  // the first cancelled one found is shown, hence ['a'].
  it.each<[string, SubscriptionObject[], UserSubscriptionObject[], string[], string[]]>([
    ['a cancelled add-on is on offer again', [main, sport], [ended('a', sport)], ['main'], ['sport']],
    ['a cancelled main plan hides the offer, and shows once', [main], [ended('a'), ended('b')], ['a'], []],
    ['a running plan hides the cancelled one', [main], [ended('a'), owned({id: 'b'})], ['b'], []],
    ['another main offer hides it too', [subscription('main2')], [ended('a')], ['main2'], []],
    ['a free plan that ends is dropped', [], [owned({revoked: true, order: order({price: 0})})], [], []],
    [
      'one that was ordered and never paid is on offer again',
      [main],
      [owned({status: Suspended, order: order({orderStatus: OrderStatus.Canceled})})],
      ['main'],
      [],
    ],
    ['a plan that starts soon is not on offer', [main], [owned({id: 'a', status: Delayed})], ['a'], []],
    [
      'a paused add-on stays on offer',
      [sport],
      [owned({id: 'a', status: Paused, subscription: sport})],
      [],
      ['sport', 'a'],
    ],
  ])('%s', (_name, offered, own, mainIds, otherIds) => {
    // Compares ids in order, so a change in how the lists are sorted fails here too.
    expect(prepareSubscriptions(offered, own).map(items => items.map(({id}) => id))).toEqual([
      mainIds,
      otherIds,
    ]);
  });
});

/**
 * A suspended subscription with payment info. The Oxxo case expects a payment state, so it relies
 * on the fixture's default status being CreationIncomplete.
 */
const waiting = (more: Partial<SubscriptionPaymentInfo>) =>
  owned({status: Suspended, paymentInfo: paymentInfo(more)});

// The labels are the translated texts, so a change of wording fails these cases as well. In the
// last one the Unpaid status stops the lookup before RequiresAction is read, so the button stays
// on 'Manage'.
it.each<[string, SubscriptionItem, PurchaseFlowType]>([
  ['Purchase', main, Full],
  ['', main, Disabled],
  ['Manage', owned(), Full],
  ['View plans', owned(), Disabled],
  ['View', owned({nonRecurring: true}), Full],
  ['Restore', owned({revoked: true}), Full],
  ['Purchase', owned({status: Cancelled}), Full],
  ['View plans', owned({status: Cancelled, subscription: sport}), Full],
  [
    'Finish payment',
    owned({
      status: Suspended,
      order: order({paymentMethodId: PaymentMethodId.Adyen, orderStatus: OrderStatus.Unpaid}),
    }),
    Full,
  ],
  [
    'Finish payment',
    waiting({extraParameters: {paymentStatus: SubscriptionPaymentStatus.RequiresPaymentMethod}}),
    Full,
  ],
  ['Processing...', waiting({customerPaymentMethodType: PaymentMethodType.Oxxo}), Full],
  [
    'Manage',
    waiting({
      status: SubscriptionStatus.Unpaid,
      extraParameters: {paymentStatus: SubscriptionPaymentStatus.RequiresAction},
    }),
    Full,
  ],
])('offers "%s" (case %#)', (label, item, flowType) => {
  // Purchases are enabled throughout, so the empty label for the main subscription comes from the
  // Disabled flow alone.
  installMw({
    configuration: {subscriptionPurchasesEnabled: true},
    subscriptions: {isUserSubscriptionManageAllowed: () => true},
  });
  // No action is passed, so it is worked out without open purchases, and 'Processing...' can come
  // only from the payment state.
  expect(getSubscriptionActionLabel(item, flowType, i18n.t)).toBe(label);
});

const adyenOrder = order({paymentMethodId: PaymentMethodId.Adyen, orderStatus: OrderStatus.Unpaid});
const unpaid = owned({status: Suspended, order: adyenOrder});
// The same bill of order '5' is tried on three owned subscriptions: it counts for a suspended one
// and one in GracePeriod, but not for an active one, whose first order is already settled.
it.each<[string, Omit<OpenPurchase, 'since' | 'details'>, SubscriptionItem, boolean]>([
  ['its first bill', {kind: 'bill', id: 'bill', orderId: '5'}, unpaid, true],
  ['the order of its plan', {kind: 'plan', id: '5', orderId: '5'}, unpaid, true],
  ['a later bill', {kind: 'bill', id: 'bill', orderId: '5'}, owned(), false],
  ['a bill that is owed', {kind: 'bill', id: 'bill', orderId: '5'}, owned({status: GracePeriod}), true],
  ['another order', {kind: 'title', id: 'film', orderId: '6'}, unpaid, false],
])('who pays for %s pays for the subscription: case %#', (_name, open, item, isBeingPaid) => {
  // The table leaves out since and details because the rule doesn't read them; they are filled in
  // here to complete the type.
  expect(isBeingPaidFor(item, [{...open, since: 0, details: {}}])).toBe(isBeingPaid);
});

it('who finishes a payment is told what it takes, with his code', async () => {
  // The product id must match the plan returned by the stub below, or the result would be
  // undefined.
  const own = owned({
    productId: 'family',
    voucher: {code: 'WELCOME20', discountedPrice: 6.39},
  });
  // The plan itself costs 7.99, so getting 6.39 proves that the voucher's price was preferred.
  const getSubscriptionWithAllProducts = async () => subscription('main', [plan('family', 1, offer(7.99))]);
  installMw({subscriptions: {getSubscriptionWithAllProducts}});
  expect(await getUserSubscriptionToResumePayment(own)).toMatchObject({price: 6.39});
});
