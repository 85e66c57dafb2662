import {afterAll, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EntitlementState, OrderStatus} from '@/foundation/domain';
import {asyncStorage} from '@/foundation/storage';
import {zvff} from '@/mw/configuration/zvff';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import type {Operator} from '@/operator/startOperator';
import {OperatorSession} from '@/testing/OperatorSession';
import {cards, ShopSession} from '@/testing/ShopSession';
import {openPurchases} from './openPurchases';
import {PaymentMethodId, PurchaseMethod} from './PaymentMethod';
import {openPayments} from './title/openPayments';

vi.mock('@/mw/customer/stopPlayback', () => ({stopPlayback: async () => {}}));

let operator: Operator;
let session: OperatorSession;
let shop: ShopSession;
/** Of the customer's own subscription. */
let ownId: string;

const main = {productId: '31', currency: 'EUR', offeredPrice: 7.99};
const family = {productId: '32', currency: 'EUR', offeredPrice: 11.99};
const arena = {productId: '41', currency: 'EUR', offeredPrice: 9.99};

interface Road {
  enter: (session: OperatorSession) => Promise<ShopSession>;
  /** The request that moves the money. */
  path: string;
  pay: () => Promise<unknown>;
  charge: number | undefined;
  /** Whether the customer has what he pays for. */
  isGiven: () => Promise<boolean>;
}

const addCard = async (number: string) => shop.payment.addStripeCard(await shop.enterCard(number));

async function buyPlan(plan = main, card = cards.good) {
  const customerPaymentMethod = await addCard(card);
  const order = await shop.payment.createOrder(plan);
  return shop.subscriptions.startSubscription({order, customerPaymentMethod});
}

const readPlans = async () =>
  (await shop.subscriptions.getUserSubscriptions()).filter(own => own.isActive()).map(own => own.productId);

const roads = {
  'a first plan': {
    enter: ShopSession.enterAsBen,
    path: '*/subscription/start',
    pay: () => buyPlan(),
    charge: 7.99,
    isGiven: async () => (await readPlans()).includes('31'),
  },
  'an add-on': {
    enter: ShopSession.enterAsAnna,
    path: '*/subscription/start',
    pay: () => buyPlan(arena),
    charge: 9.99,
    isGiven: async () => (await readPlans()).includes('41'),
  },
  'a change of plan': {
    enter: ShopSession.enterAsAnna,
    path: '*/user/upgrade',
    async pay() {
      const change = {productId: '33', userSubscriptionId: ownId, currency: 'EUR'};
      const {prorationPreviewToken} = await shop.subscriptions.getProration({...change, amount: 15.99});
      return shop.subscriptions.updateSubscription({
        ...change,
        offeredPrice: 15.99,
        immediateUpgrade: true,
        prorationPreviewToken,
      });
    },
    charge: expect.any(Number),
    isGiven: async () => (await readPlans()).includes('33'),
  },
  'a change at the next billing': {
    enter: ShopSession.enterAsAnna,
    path: '*/user/upgrade',
    pay: () =>
      shop.subscriptions.updateSubscription({...main, userSubscriptionId: ownId, immediateUpgrade: false}),
    charge: undefined,
    async isGiven() {
      const {changeToOrderId} = await shop.subscriptions.getUserSubscriptionById(ownId);
      return (
        changeToOrderId !== undefined && (await shop.adapter.getOrderById(changeToOrderId)).productId === '31'
      );
    },
  },
  'another card for an unpaid plan': {
    enter: running => ShopSession.signIn(running, 'clara@kavrin.example', 'lighthouse'),
    path: '*/change-customer-payment',
    pay: async () =>
      shop.subscriptions.updateSubscriptionPaymentMethod(ownId, (await addCard(cards.good)).id),
    charge: 7.99,
    isGiven: async () => (await readPlans()).length > 0,
  },
  'a gift code': {
    enter: ShopSession.enterAsBen,
    path: '*/redeem-voucher/*',
    pay: () => shop.subscriptions.startSubscriptionUsingVoucher('GIFT3'),
    charge: undefined,
    isGiven: async () => (await readPlans()).includes('32'),
  },
  'a discount': {
    enter: ShopSession.enterAsAnna,
    path: '*/user/subscription/*',
    pay: () =>
      shop.subscriptions.redeemUserSubscriptionVoucher({
        userSubscriptionId: ownId,
        voucherCode: 'WELCOME20',
      }),
    charge: undefined,
    isGiven: async () =>
      (await shop.subscriptions.getUserSubscriptionById(ownId)).voucher?.discountedPrice === 9.59,
  },
  'a bill': {
    enter: ShopSession.enterAsHana,
    path: '*/pay-for-billing/*',
    async pay() {
      const bill = shop.subscriptions.getPendingPayment(await shop.subscriptions.getPayments({}));
      return shop.subscriptions.payForBilling({paymentId: bill?.id ?? '', externalData: {}});
    },
    charge: 7.99,
    isGiven: async () =>
      shop.subscriptions.getPendingPayment(await shop.subscriptions.getPayments({})) === undefined,
  },
} satisfies Record<string, Road>;

const readCharges = async () =>
  (await session.control<{amount: number}[]>('GET', 'charges')).map(({amount}) => amount);
const {now} = Date;
const later = (ms: number) => {
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now() + ms);
  onTestFinished(() => void clock.mockRestore());
};
const notKnownYet = {type: ErrorType.TransactionNotFinalized};

async function enter(road: Road) {
  shop = await road.enter(session);
  ownId = (await shop.subscriptions.getUserSubscriptions())[0]?.id ?? '';
  return {
    before: await readCharges(),
    plan: (answer: object) => session.nextAnswer({path: road.path, ...answer}),
  };
}

/** As soon as everything has settled, the money was taken once, and the thing is there. */
async function expectPaidOnce({charge, isGiven}: Road, before: number[]) {
  expect(await isGiven()).toBe(true);
  expect(await readCharges()).toEqual([...before, ...(charge === undefined ? [] : [charge])]);
  expect(await openPurchases.list()).toEqual([]);
}

beforeAll(async () => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  vi.spyOn(openPurchases, 'watch').mockResolvedValue();
  operator = await OperatorSession.startOperator();
});
afterAll(() => operator.close());
beforeEach(async () => {
  session = await OperatorSession.open(operator);
});

describe.each<[string, Road]>(Object.entries(roads))('%s', (_name, road) => {
  it('whose answer is lost is paid', async () => {
    const {before, plan} = await enter(road);
    await plan({broken: true});
    await road.pay();
    await expectPaidOnce(road, before);
  });

  it('is paid once for two presses', async () => {
    const {before} = await enter(road);
    await Promise.allSettled([road.pay(), road.pay()]);
    await expectPaidOnce(road, before);
  });

  it('that takes longer than its request is not known yet, and not for sale, until it is paid', async () => {
    const {before, plan} = await enter(road);
    await plan({delay: 700});
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 300}});
    await expect(road.pay()).rejects.toMatchObject(notKnownYet);
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 15_000}});
    // Another tab, or the same one after a reload, has only what is stored.
    await shop.reload();
    await openPurchases.settle();
    await expect(road.pay()).rejects.toMatchObject(notKnownYet);
    await vi.waitUntil(road.isGiven);
    await openPurchases.settle();
    await expectPaidOnce(road, before);
  });

  it('whose request never arrives is for sale again, later', async () => {
    const {before, plan} = await enter(road);
    await plan({status: 200, body: {}, broken: true});
    await expect(road.pay()).rejects.toMatchObject(notKnownYet);
    await openPurchases.settle();
    await expect(road.pay()).rejects.toMatchObject(notKnownYet);
    later(150_000);
    await openPurchases.settle();
    expect([await readCharges(), await road.isGiven()]).toEqual([before, false]);
    await road.pay();
    await expectPaidOnce(road, before);
  });

  it('that is refused can be paid at once', async () => {
    const {before, plan} = await enter(road);
    await plan({status: 403, body: {errors: [{errorCode: 'Refused'}]}});
    await expect(road.pay()).rejects.not.toMatchObject(notKnownYet);
    await shop.reload();
    await road.pay();
    await expectPaidOnce(road, before);
  });
});

it('a change of plan is charged once, though another tab has asked for its price, too', async () => {
  const {before} = await enter(roads['a change of plan']);
  const change = {productId: '33', userSubscriptionId: ownId, currency: 'EUR'};
  const {prorationPreviewToken} = await shop.subscriptions.getProration({...change, amount: 15.99});
  const update = {...change, offeredPrice: 15.99, immediateUpgrade: true, prorationPreviewToken};
  await shop.subscriptions.updateSubscription(update);
  await shop.subscriptions.updateSubscription(update);
  expect(await readCharges()).toHaveLength(before.length + 1);
});

describe('a plan', () => {
  it('is not sold while another device pays for it, nor afterwards', async () => {
    const {before, plan} = await enter(roads['a first plan']);
    await plan({delay: 1500});
    const first = buyPlan();
    // It is on its way once the delay has been taken up.
    await vi.waitUntil(async () => (await session.control<unknown[]>('GET', 'answers')).length === 0);
    await asyncStorage.clear();
    shop = await ShopSession.enterAsBen(session);
    await expect(buyPlan(family)).rejects.toMatchObject(notKnownYet);
    await first;
    await expect(buyPlan(family)).rejects.toMatchObject({type: ErrorType.PurchaseAlreadyAcquired});
    expect(await readCharges()).toEqual([...before, 7.99]);
  });

  it('leaves a gift for later, which does extend another gift', async () => {
    const {before} = await enter(roads['a first plan']);
    await buyPlan();
    await expect(shop.subscriptions.startSubscriptionUsingVoucher('GIFT3')).rejects.toMatchObject({
      type: ErrorType.PurchaseAlreadyAcquired,
    });
    expect([await readPlans(), await readCharges()]).toEqual([['31'], [...before, 7.99]]);
    session = await OperatorSession.open(operator);
    await enter(roads['a gift code']);
    for (const code of ['GIFT3', 'GIFT1']) await shop.subscriptions.startSubscriptionUsingVoucher(code);
    expect(await readPlans()).toEqual(['32']);
  });

  it('does not use up a gift while another device pays for it', async () => {
    await enter(roads['a gift code']);
    await shop.adapter.createOrder({...family, paymentMethodId: PaymentMethodId.Stripe});
    await expect(shop.subscriptions.startSubscriptionUsingVoucher('GIFT3')).rejects.toMatchObject(
      notKnownYet,
    );
  });

  it.each([
    [
      'that',
      async (unpaid: UserSubscriptionObject) => shop.subscriptions.cancelUnpaidUserSubscription(unpaid),
    ],
    ['its order', async ({order}: UserSubscriptionObject) => shop.adapter.cancelOrder(order.id)],
  ])('is not sold to who can still pay it at a counter, until he has cancelled %s', async (_, cancel) => {
    const {before} = await enter(roads['an add-on']);
    const order = await shop.adapter.createOrder({...arena, paymentMethodId: PaymentMethodId.SpinPro});
    const customerPaymentMethod = {
      id: 0,
      paymentSystem: PaymentSystem.SpinPro,
      type: PaymentMethodType.Oxxo,
    } as const;
    await shop.subscriptions.startSubscription({order, customerPaymentMethod});
    await expect(buyPlan(arena)).rejects.toMatchObject(notKnownYet);
    const owned = await shop.subscriptions.getUserSubscriptions();
    const unpaid = owned.find(own => own.order.id === order.id);
    if (unpaid) await cancel(unpaid);
    await buyPlan(arena);
    await expectPaidOnce(roads['an add-on'], before);
  });

  it.each(['*/subscriptions/public/user/subscriptions', '*/order/public/for-account'])(
    'is sold to nobody while %s cannot be read',
    async path => {
      const {before} = await enter(roads['an add-on']);
      await session.nextAnswer({path, broken: true, times: 5});
      await expect(buyPlan(arena)).rejects.not.toMatchObject(notKnownYet);
      expect(await readCharges()).toEqual(before);
      expect(await session.requests('subscription/start')).toEqual([]);
    },
  );

  it('whose order comes too late is bought with that order', async () => {
    const {before} = await enter(roads['a first plan']);
    await session.nextAnswer({path: '*/order/public', method: 'POST', delay: 700});
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 300}});
    await expect(buyPlan()).rejects.toThrow();
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 15_000}});
    const readOrders = async () => (await shop.adapter.getOrderList({sort: true, size: 10})).content;
    await vi.waitUntil(async () => (await readOrders()).length > 0);
    await buyPlan();
    expect(await readOrders()).toHaveLength(1);
    await expectPaidOnce(roads['a first plan'], before);
  });

  it('whose card is refused can be bought with another at once', async () => {
    const {before} = await enter(roads['a first plan']);
    await expect(buyPlan(main, cards.withoutMoney)).rejects.toMatchObject({
      declineCode: 'insufficient_funds',
    });
    await buyPlan();
    await expectPaidOnce(roads['a first plan'], before);
  });
});

it('tells of a film that was paid between the reading of it and the first look', async () => {
  const title = new TitleObject('movie-010');
  title.entitlementState = EntitlementState.EntitlementInProgress;
  const tell = vi.fn();
  onTestFinished(openPayments.onEnd(title, tell));
  await vi.waitFor(() => expect(tell).toHaveBeenCalledOnce());
});

describe('a film whose screen has gone', () => {
  const film = {productId: '14', assetUid: 'movie-010', currency: 'EUR'};
  const quarter = 15 * 60_000;
  const settleAll = () =>
    vi.waitUntil(
      async () => {
        await openPurchases.settle();
        return (await openPurchases.list()).length === 0;
      },
      {timeout: 10_000},
    );

  async function order(paymentMethodId: PaymentMethodId) {
    shop = await ShopSession.enterAsAnna(session);
    const ordered = await shop.adapter.createOrder({...film, paymentMethodId, offeredPrice: 7.99});
    const pay = () => shop.adapter.startRepayment({order: ordered, extraParameters: {}});
    const remember = (id?: string, orderStatus?: OrderStatus) =>
      openPayments.remember(film.assetUid, {
        id,
        orderId: ordered.id,
        orderStatus,
        paymentMethodId,
        product: {name: 'Film to keep'},
      });
    return {pay, remember, readStatus: async () => (await shop.adapter.getOrderById(ordered.id)).orderStatus};
  }

  it('is delivered as soon as the bank has the money', async () => {
    const {pay, remember, readStatus} = await order(PaymentMethodId.Stripe);
    const {id, customProperties} = await pay();
    await remember(id);
    await openPurchases.settle();
    expect(await readStatus()).toBe(OrderStatus.Unpaid);
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    await settleAll();
    expect([await readStatus(), await readCharges()]).toEqual([OrderStatus.Success, [7.99]]);
  });

  it('is delivered though the back office has failed to hear of its payment', async () => {
    const {pay, remember, readStatus} = await order(PaymentMethodId.Stripe);
    const {id, customProperties} = await pay();
    await remember(id);
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    await session.nextAnswer({path: '*/process', status: 500, body: {}});
    await openPurchases.settle();
    expect(await openPurchases.list()).toHaveLength(1);
    later(150_000);
    await settleAll();
    expect([await readStatus(), await readCharges()]).toEqual([OrderStatus.Success, [7.99]]);
  });

  it('can be confirmed for a quarter of an hour, and not after it is for sale again', async () => {
    const {pay, remember, readStatus} = await order(PaymentMethodId.Stripe);
    const {id, customProperties} = await pay();
    await remember(id);
    later(quarter - 60_000);
    await openPurchases.settle();
    expect(await readStatus()).toBe(OrderStatus.Unpaid);
    later(quarter + 1000);
    await settleAll();
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    expect([await readStatus(), await readCharges()]).toEqual([OrderStatus.Canceled, []]);
  });

  it('gives way to another try while the bank still waits for its customer', async () => {
    const first = await order(PaymentMethodId.Stripe);
    const {id, customProperties} = await first.pay();
    await first.remember(id);
    const second = await order(PaymentMethodId.Stripe);
    await second.remember((await second.pay()).id);
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    expect([await first.readStatus(), await readCharges()]).toEqual([OrderStatus.Canceled, []]);
  });

  it.each([
    ['a new order', undefined],
    ['an old one', OrderStatus.PaymentFailed],
  ])('cannot be confirmed any more as %s once another device has bought it', async (_, orderStatus) => {
    const first = await order(PaymentMethodId.Stripe);
    const {id, customProperties} = await first.pay();
    await first.remember(id, orderStatus);
    await openPurchases.settle();
    expect(await first.readStatus()).toBe(OrderStatus.Unpaid);
    const second = await (await order(PaymentMethodId.Stripe)).pay();
    await shop.pay(second.customProperties.stripe?.clientSecret, cards.good);
    const media = new TitleObject(film.assetUid);
    await shop.adapter.purchase(PurchaseMethod.Stripe, {orderId: second.orderId, media});
    await settleAll();
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    expect([await first.readStatus(), await readCharges()]).toEqual([OrderStatus.Canceled, [7.99]]);
  });

  it('is delivered after a second try, though its order still tells of the first for a while', async () => {
    const {pay, remember, readStatus} = await order(PaymentMethodId.Stripe);
    const {id, orderId, customProperties} = await pay();
    await remember(id, OrderStatus.PaymentFailed);
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    const body = {id: orderId, orderStatus: 'PAYMENT_FAILED'};
    await session.nextAnswer({path: `*/order/public/${orderId}`, method: 'GET', status: 200, body, times: 2});
    await settleAll();
    expect([await readStatus(), await readCharges()]).toEqual([OrderStatus.Success, [7.99]]);
  });

  it('is for sale again when it could not be delivered, which is too late to cancel', async () => {
    shop = await ShopSession.signIn(session, 'ivo@kavrin.example', 'marble');
    const {content} = await shop.adapter.getOrderList({size: 60});
    const failed = content.find(({order: each}) => each?.orderStatus === OrderStatus.Failed)?.order;
    const payment = {orderId: failed?.id ?? '', paymentMethodId: PaymentMethodId.Stripe};
    await openPayments.remember(film.assetUid, {...payment, product: {name: 'Film to keep'}});
    await openPurchases.settle();
    expect(await openPurchases.list()).toEqual([]);
  });

  it('is paid once when that takes longer than its request', async () => {
    const {pay, remember, readStatus} = await order(PaymentMethodId.Adyen);
    await remember();
    await session.nextAnswer({path: '*/payments/public', method: 'POST', delay: 700});
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 300}});
    await expect(pay()).rejects.toMatchObject({type: ErrorType.HttpTimeout});
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 15_000}});
    await openPurchases.settle();
    const another = await order(PaymentMethodId.Adyen);
    await expect(another.remember()).rejects.toMatchObject(notKnownYet);
    await vi.waitUntil(async () => (await readCharges()).length > 0);
    later(150_000);
    await settleAll();
    expect([await readStatus(), await readCharges()]).toEqual([OrderStatus.Success, [7.99]]);
  });
});

it('of which nothing can be read afterwards is not known yet', async () => {
  const bill = {kind: 'bill', id: '1'} as const;
  const fail = () => Promise.reject(new Error(ErrorType.HttpTimeout));
  await expect(openPurchases.send(bill, fail, fail)).rejects.toMatchObject(notKnownYet);
  expect(await openPurchases.list()).toMatchObject([bill]);
});

it('that the back office does not know is forgotten after an hour', async () => {
  await enter(roads['a first plan']);
  await openPurchases.begin({kind: 'plan', id: '31', orderId: '0'});
  later(150_000);
  await openPurchases.settle();
  expect(await openPurchases.list()).toHaveLength(1);
  later(3_700_000);
  await openPurchases.settle();
  expect(await openPurchases.list()).toEqual([]);
});
