import {afterAll, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {networkInfo} from '@/foundation/device/networkInfo';
import {CacheType, EntitlementState, OrderStatus} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {zvff} from '@/mw/configuration/zvff';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {Operator} from '@/operator/startOperator';
import {brandBuildConfig} from '@/packages/brand/current';
import {secureStore} from '@/platform/secureStore';
import {OperatorSession} from '@/testing/OperatorSession';
import {cards, ShopSession} from '@/testing/ShopSession';
import {openPurchases} from './openPurchases';
import {PaymentMethodId, PurchaseMethod} from './PaymentMethod';
import {isOutcomeUnknown, NeverSentError} from './paymentOutcome';
import {redeemCode} from './redeemCode';
import {applyKeptVoucher} from './return/applyKeptVoucher';
import {readVoucher, rememberVoucher, toTerms} from './return/redirectVoucher';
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
  'a film by code': {
    enter: ShopSession.enterAsAnna,
    path: '*/redeem-voucher/*',
    pay: () => redeemCode({voucher: 'FILMNIGHT', load: true}),
    charge: undefined,
    isGiven: async () => (await shop.adapter.getTitleById('movie-008')).isEntitled,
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
const {web} = brandBuildConfig.platforms;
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
    await plan({delay: 1200});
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

it('a discount is not taken for an earlier one while its own answer is missing', async () => {
  const {plan} = await enter(roads['a discount']);
  await shop.subscriptions.redeemUserSubscriptionVoucher({userSubscriptionId: ownId, voucherCode: 'FIVEOFF'});
  await plan({status: 200, body: {}, broken: true});
  await expect(roads['a discount'].pay()).rejects.toMatchObject(notKnownYet);
});

it('a gift is not taken for an earlier one while its own answer is missing', async () => {
  const {plan} = await enter(roads['a gift code']);
  await shop.subscriptions.startSubscriptionUsingVoucher('GIFT1');
  await plan({status: 200, body: {}, broken: true});
  await expect(roads['a gift code'].pay()).rejects.toMatchObject(notKnownYet);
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
    await OperatorSession.changeDevice();
    shop = await ShopSession.enterAsBen(session);
    await expect(buyPlan(family)).rejects.toMatchObject(notKnownYet);
    await first;
    await expect(buyPlan(family)).rejects.toMatchObject({type: ErrorType.PurchaseAlreadyAcquired});
    expect(await readCharges()).toEqual([...before, 7.99]);
  });

  it('is not sold while another device pays for it, though the clock here is wrong', async () => {
    await enter(roads['a first plan']);
    const order = await shop.payment.createOrder(main);
    await OperatorSession.changeDevice();
    shop = await ShopSession.enterAsBen(session);
    later(600_000);
    const newOrder = {...order, id: 'new', isPurchasedInExternalStore: () => false};
    vi.spyOn(shop.adapter, 'createOrder').mockResolvedValueOnce(newOrder);
    await expect(buyPlan(family)).rejects.toMatchObject(notKnownYet);
  });

  it('opens its channels as soon as it is paid', async () => {
    await enter(roads['an add-on']);
    const refresh = vi.spyOn(mw.catalog, 'refreshCache');
    await buyPlan(arena);
    expect(refresh).toHaveBeenCalledWith(CacheType.Channels, CacheType.Products);
  });

  it('leaves a gift for later, which does extend another gift', async () => {
    const {before} = await enter(roads['a first plan']);
    await buyPlan();
    await expect(shop.subscriptions.startSubscriptionUsingVoucher('GIFT3')).rejects.toMatchObject({
      type: ErrorType.PurchaseAlreadyAcquired,
    });
    // The popup for all codes asks the catalogue.
    await expect(redeemCode({voucher: 'GIFT3'})).rejects.toMatchObject({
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

  it('whose order comes too late is bought once, with a new one', async () => {
    const {before} = await enter(roads['a first plan']);
    await session.nextAnswer({path: '*/order/public', method: 'POST', delay: 700});
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 300}});
    await expect(buyPlan()).rejects.toThrow();
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 15_000}});
    const readOrders = async () => (await shop.adapter.getOrderList({sort: true, size: 10})).content;
    await vi.waitUntil(async () => (await readOrders()).length > 0);
    await buyPlan();
    expect((await readOrders()).map(({order}) => order?.orderStatus)).toEqual([
      OrderStatus.Success,
      OrderStatus.Canceled,
    ]);
    await expectPaidOnce(roads['a first plan'], before);
  });

  it.each([
    ['a minute', false],
    ['a month', true],
  ])('that an order has been paying for %s is for sale: %s', async (_, isForSale) => {
    await enter(roads['a first plan']);
    const created = Date.now() - (isForSale ? 30 * 24 * 60 : 1) * 60_000;
    const order = {id: 1, productId: 31, orderStatus: 'PROCESSING_PAYMENT'};
    const body = {content: [{...order, creationDate: new Date(created).toISOString()}], totalElements: 1};
    await session.nextAnswer({path: '*/order/public/for-account', status: 200, body});
    const purchase = buyPlan();
    await (isForSale ? purchase : expect(purchase).rejects.toMatchObject(notKnownYet));
  });

  it('keeps its discount until a start has succeeded', async () => {
    const {before, plan} = await enter(roads['a first plan']);
    const order = await shop.payment.createOrder({...main, paymentMethodId: PaymentMethodId.Stripe});
    await rememberVoucher(order.id, {code: 'WELCOME20'});
    const start = async () =>
      shop.subscriptions.startSubscription({order, customerPaymentMethod: await addCard(cards.good)});
    await session.nextAnswer({path: '*/order/public/cancel/*', status: 500});
    await plan({status: 403, body: {errors: [{errorCode: 'Refused'}]}});
    await expect(start()).rejects.toThrow();
    expect(await readVoucher(order.id)).toEqual({code: 'WELCOME20'});
    await start();
    expect(await readCharges()).toEqual([...before, 6.39]);
    expect(await readVoucher(order.id)).toBeUndefined();
  });

  it('is reduced by its code from its own price, whatever the plan costs when it is paid', async () => {
    await enter(roads['a first plan']);
    const order = await shop.payment.createOrder({...main, paymentMethodId: PaymentMethodId.Stripe});
    await rememberVoucher(order.id, {code: 'WELCOME20'});
    const plan = await shop.adapter.getProductById(order.productId);
    for (const offer of plan.offers) offer.price = 19.99;
    const voucher = await applyKeptVoucher(order, async () => plan);
    expect(voucher).toMatchObject({code: 'WELCOME20', details: {amount: 6.39}});
  });

  it.each([
    ['does not start', 'takes off less than was confirmed', {status: 200, discountValue: 10}, 1],
    ['does not start', 'cannot be read', {status: 500}, 2],
    ['starts', 'can be read a moment later', {status: 500}, 1],
  ])(
    '%s when its code %s, though the bank was asked between',
    async (outcome, _, {status, ...now}, times) => {
      const {before} = await enter(roads['a first plan']);
      const order = await shop.payment.createOrder({...main, paymentMethodId: PaymentMethodId.Stripe});
      const voucher = await shop.payment.getVoucher('WELCOME20');
      const {productId, paymentMethodId, price, currency} = order;
      const details = voucher.apply({productId, paymentMethodId, price, currency});
      await rememberVoucher(order.id, {code: voucher.code, terms: toTerms(details)});
      const body = {...voucher, discountType: 'percentage', paymentMethodIds: ['stripe'], ...now};
      await session.nextAnswer({path: '*/vouchers/WELCOME20', status, times, body});
      const customerPaymentMethod = await addCard(cards.good);
      const start = shop.subscriptions.startSubscription({order, customerPaymentMethod});
      const isStarted = outcome === 'starts';
      await (isStarted ? start : expect(start).rejects.toMatchObject({type: ErrorType.SubscriptionTimeout}));
      expect(await readCharges()).toEqual(isStarted ? [...before, 6.39] : before);
      const {orderStatus} = await boProxy.bo.getOrderById(order.id);
      expect(orderStatus).toBe(isStarted ? OrderStatus.Success : OrderStatus.Canceled);
    },
  );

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

  const readStatus = async (id: string) => (await shop.adapter.getOrderById(id)).orderStatus;

  /** Begins to pay it; with a failed order, to pay that again. */
  async function begin(paymentMethodId = PaymentMethodId.Stripe, old?: OrderObject) {
    const order = old ?? (await shop.payment.createOrder({...film, paymentMethodId, offeredPrice: 7.99}));
    const {orderId, customProperties} = await shop.payment.startRepayment({order, extraParameters: {}});
    return {orderId, confirm: (card = cards.good) => shop.pay(customProperties.stripe?.clientSecret, card)};
  }

  /** Left by a refused card, to be paid again. */
  async function fail(): Promise<OrderObject> {
    const {orderId, confirm} = await begin();
    await confirm(cards.refused);
    await shop.adapter
      .purchase(PurchaseMethod.Stripe, {orderId, media: new TitleObject(film.assetUid)})
      .catch(doNothing);
    await OperatorSession.changeDevice();
    return shop.adapter.getOrderById(orderId);
  }

  const onAnotherDevice = () => OperatorSession.changeDevice();

  beforeEach(async () => {
    shop = await ShopSession.enterAsAnna(session);
  });

  it('is delivered as soon as the bank has the money, and is among what was bought', async () => {
    const tell = vi.spyOn(mw.catalog, 'reportOwnedChange');
    const {orderId, confirm} = await begin();
    await openPurchases.settle();
    expect(await readStatus(orderId)).toBe(OrderStatus.Unpaid);
    await confirm();
    expect(tell).not.toHaveBeenCalled();
    await settleAll();
    expect(tell).toHaveBeenCalledOnce();
    expect([await readStatus(orderId), await readCharges()]).toEqual([OrderStatus.Success, [7.99]]);
  });

  it('is delivered though the back office has failed to hear of its payment', async () => {
    const {orderId, confirm} = await begin();
    await confirm();
    await session.nextAnswer({path: '*/process', status: 500, body: {}});
    await openPurchases.settle();
    expect(await openPurchases.list()).toHaveLength(1);
    later(150_000);
    await settleAll();
    expect([await readStatus(orderId), await readCharges()]).toEqual([OrderStatus.Success, [7.99]]);
  });

  it.each([
    ['', 0],
    [', though its order cannot be read', 99_999],
  ])('can be confirmed for a quarter of an hour, and not after it is for sale again%s', async (_, times) => {
    const {orderId, confirm} = await begin();
    later(quarter - 60_000);
    await openPurchases.settle();
    expect(await readStatus(orderId)).toBe(OrderStatus.Unpaid);
    later(quarter + 1000);
    if (times)
      await session.nextAnswer({path: `*/order/public/${orderId}`, method: 'GET', status: 503, times});
    await settleAll();
    await session.control('DELETE', 'answers');
    await confirm();
    expect([await readStatus(orderId), await readCharges()]).toEqual([OrderStatus.Canceled, []]);
  });

  it.each([
    ['a new order', async () => begin()],
    ['an old one that is paid again', async () => begin(PaymentMethodId.Stripe, await fail())],
  ])('gives way as %s while the bank still waits for its customer', async (_, beginFirst) => {
    const first = await beginFirst();
    const second = await begin();
    await first.confirm();
    expect([await readStatus(first.orderId), await readCharges()]).toEqual([OrderStatus.Canceled, []]);
    await second.confirm();
    await settleAll();
    expect([await readStatus(second.orderId), await readCharges()]).toEqual([OrderStatus.Success, [7.99]]);
  });

  it('is paid once when two tabs pay the same old order again', async () => {
    const old = await fail();
    const tries = [await begin(PaymentMethodId.Stripe, old), await begin(PaymentMethodId.Stripe, old)];
    for (const {confirm} of tries) await confirm();
    await settleAll();
    expect(await readCharges()).toEqual([7.99]);
  });

  it('cannot be confirmed any more once another device buys it', async () => {
    const first = await begin();
    await onAnotherDevice();
    await expect(begin()).rejects.toMatchObject(notKnownYet);
    later(150_000);
    const second = await begin();
    for (const {confirm} of [second, first]) await confirm();
    await settleAll();
    expect([await readStatus(first.orderId), await readCharges()]).toEqual([OrderStatus.Canceled, [7.99]]);
  });

  it('is delivered after a second try, though its order still tells of the first for a while', async () => {
    const old = await fail();
    const {orderId, confirm} = await begin(PaymentMethodId.Stripe, old);
    await confirm();
    const body = {id: orderId, orderStatus: 'PAYMENT_FAILED'};
    await session.nextAnswer({path: `*/order/public/${orderId}`, method: 'GET', status: 200, body, times: 4});
    const media = new TitleObject(film.assetUid);
    await expect(
      openPurchases.deliver(PurchaseMethod.Stripe, {orderId, media, orderStatus: old.orderStatus}),
    ).rejects.toMatchObject(notKnownYet);
    await settleAll();
    expect([await readStatus(orderId), await readCharges()]).toEqual([OrderStatus.Success, [7.99]]);
  });

  it('is paid once when that takes longer than its request', async () => {
    brandBuildConfig.platforms.web = {features: {PaymentMethods: [PaymentMethodId.Adyen]}};
    onTestFinished(() => void (brandBuildConfig.platforms.web = web ?? {}));
    await shop.payment.initialize(mw.configuration);
    const order = await shop.payment.createOrder({
      ...film,
      paymentMethodId: PaymentMethodId.Adyen,
      offeredPrice: 7.99,
    });
    await session.nextAnswer({path: '*/payments/public', method: 'POST', delay: 700});
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 300}});
    await expect(shop.payment.startRepayment({order, extraParameters: {}})).rejects.toMatchObject(
      notKnownYet,
    );
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 15_000}});
    await openPurchases.settle();
    await expect(begin(PaymentMethodId.Adyen)).rejects.toMatchObject(notKnownYet);
    await vi.waitUntil(async () => (await readCharges()).length > 0);
    later(150_000);
    await settleAll();
    expect([await readStatus(order.id), await readCharges()]).toEqual([OrderStatus.Success, [7.99]]);
  });
});

it('a code that is spent is not called refused when its film cannot be read', async () => {
  const {plan} = await enter(roads['a film by code']);
  await plan({broken: true});
  const read = shop.adapter.getOrderList;
  const reads = vi.spyOn(shop.adapter, 'getOrderList').mockImplementation(async query => {
    if (reads.mock.calls.length > 2) throw new Error(ErrorType.HttpTimeout);
    return read(query);
  });
  await expect(roads['a film by code'].pay()).rejects.toMatchObject(notKnownYet);
  reads.mockRestore();
  expect(await roads['a film by code'].isGiven()).toBe(true);
});

it('a plan that is paid is not called refused when its spent discount cannot be deleted', async () => {
  await enter(roads['a first plan']);
  const order = await shop.payment.createOrder({...main, paymentMethodId: PaymentMethodId.Stripe});
  await rememberVoucher(order.id, {code: 'WELCOME20'});
  const deletion = vi.spyOn(secureStore, 'deleteItem').mockRejectedValueOnce(new TypeError('locked'));
  const customerPaymentMethod = await addCard(cards.good);
  await shop.subscriptions.startSubscription({order, customerPaymentMethod});
  expect(deletion).toHaveBeenCalled();
  expect(await readPlans()).toEqual(['31']);
});

it('a bill that the bank has not decided on is not paid by another card, too', async () => {
  await enter(roads['a bill']);
  // Its bank had asked about this card before, and was not answered.
  const asked = {kind: 'card', id: ownId, target: '45'} as const;
  await openPurchases.send(
    asked,
    async () => {},
    () => ({outcome: 'open'}),
  );
  await session.control('PATCH', 'settings', {adyenResult: 'Pending'});
  await roads['a bill'].pay();
  await expect(shop.subscriptions.updateSubscriptionPaymentMethod(ownId, 45)).rejects.toThrow(NeverSentError);
});

it('of which nothing can be read afterwards is not known yet', async () => {
  const bill = {kind: 'bill', id: '1'} as const;
  shop = await ShopSession.enterAsHana(session);
  const fail = async () => {
    await session.nextAnswer({path: '*', status: 503, times: 9});
    throw new Error(ErrorType.HttpTimeout);
  };
  await expect(openPurchases.send(bill, fail)).rejects.toMatchObject(notKnownYet);
  expect(await openPurchases.list()).toMatchObject([bill]);
});

it('whose customer signs out before the answer waits for his return', async () => {
  shop = await ShopSession.enterAsHana(session);
  const bill = {kind: 'bill', id: '1'} as const;
  const identity = vi.spyOn(boProxy.sso, 'getIdentity');
  const signOut = async () => {
    identity.mockImplementation(() => {
      throw new Error(ErrorType.UnknownError, 'not logged in');
    });
  };
  await openPurchases.send(bill, signOut);
  await openPurchases.settle();
  identity.mockRestore();
  expect(await openPurchases.list()).toMatchObject([bill]);
});

it('whose tab was frozen before it could send is not sent: another tab has gone on meanwhile', async () => {
  shop = await ShopSession.enterAsHana(session);
  const read = shop.adapter.getSubscriptionPayments.bind(shop.adapter);
  vi.spyOn(shop.adapter, 'getSubscriptionPayments').mockImplementationOnce(async query => {
    later(180_000);
    return read(query);
  });
  const request = vi.fn();
  await expect(openPurchases.send({kind: 'bill', id: '1'}, request)).rejects.toThrow(NeverSentError);
  expect([request.mock.calls, await openPurchases.list()]).toEqual([[], []]);
});

it.each([
  ['breaks on the way', true, true],
  ['was not there', false, false],
])('whose connection %s', async (_name, isConnected, isUnknown) => {
  shop = await ShopSession.enterAsHana(session);
  vi.spyOn(networkInfo, 'fetch').mockResolvedValue({isConnected, isInternetReachable: isConnected});
  const bill = {kind: 'bill', id: '1'} as const;
  const fail = () => Promise.reject(new Error(ErrorType.NetworkNoConnection));
  const outcome = await openPurchases.send(bill, fail).catch((error: unknown) => error);
  expect(isOutcomeUnknown(outcome)).toBe(isUnknown);
  vi.mocked(networkInfo.fetch).mockRestore();
});

it('that the back office never decides is given up after a day, and told once', async () => {
  await enter(roads['a first plan']);
  const fail = () => Promise.reject(new Error(ErrorType.HttpTimeout));
  await openPurchases
    .send({kind: 'plan', id: '31', orderId: '0', before: OrderStatus.Unpaid}, fail)
    .catch(doNothing);
  later(3_700_000);
  await openPurchases.settle();
  expect(await openPurchases.list()).toHaveLength(1);
  later(90_000_000);
  await openPurchases.settle();
  expect(await openPurchases.list()).toEqual([]);
  expect(await openPurchases.takeUndecided()).toMatchObject([{kind: 'plan', id: '31'}]);
  expect(await openPurchases.takeUndecided()).toEqual([]);
});
