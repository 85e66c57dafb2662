/*
 * Drives the version-8 adapter through whole purchases against an operator that is started once
 * for the file. Before each test a new session is opened on it, and the tests then enter the shop
 * as Anna or Ben and work with `shop.adapter` and `shop.payment`. `session.set` changes how the
 * back office behaves, `session.nextAnswer` prepares particular answers, and `shop.pay` pays with
 * a chosen card. What is checked is mainly that nothing is sold, stored or ordered twice, and that
 * a failure reaches the caller with the right error type.
 */
import {afterAll, beforeAll, beforeEach, describe, expect, it, vi} from 'vitest';
import {fetchWholeGeneratorContent, isAsyncIterator} from '@/foundation/core/async';
import {ErrorType, MWOrderError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EntitlementState, OrderStatus, SubscriptionStatus} from '@/foundation/domain';
import {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import {AdyenResponseError} from '@/mw/payment/adyenTypes';
import {PaymentMethodId, PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {isOrderRefusal} from '@/mw/payment/purchaseStandings';
import type {Operator} from '@/operator/startOperator';
import {OperatorSession} from '@/testing/OperatorSession';
import {cards, ShopSession} from '@/testing/ShopSession';
import {ProductObject} from '@/mw/model/commerce/ProductObject';
import {ContentTransactionType} from '@/mw/model/media/ContentTransactionType';
import {EventObject} from '@/mw/model/media/EventObject';

// vi.mock is hoisted above the imports, so the modules loaded by this file already get a
// stopPlayback that does nothing.
vi.mock('@/mw/customer/stopPlayback', () => ({stopPlayback: async () => {}}));

/**
 * One operator serves the whole file, while `session` and `shop` are replaced from test to test,
 * so orders of one test are not looked up in another.
 */
let operator: Operator;
let session: OperatorSession;
let shop: ShopSession;

beforeAll(async () => {
  // Many tests provoke failures on purpose; without these spies the expected messages would fill
  // the output.
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  operator = await OperatorSession.startOperator();
});
afterAll(() => operator.close());
beforeEach(async () => {
  session = await OperatorSession.open(operator);
  await session.set({settlementTime: 100});
});

/**
 * One offer for movie-010: product 12 at 2.99 EUR. The Adyen tests spread it and change only the
 * payment method.
 */
const rental = {
  productId: '12',
  assetUid: 'movie-010',
  paymentMethodId: PaymentMethodId.Stripe,
  currency: 'EUR',
  price: 2.99,
  extraParameters: {},
};

/** Orders a title and begins to pay it. */
async function begin({price: offeredPrice, extraParameters, ...request}: typeof rental) {
  // createOrder calls the amount `offeredPrice`, so `price` is renamed on the way, and
  // `extraParameters` is held back for the payment.
  const order = await shop.adapter.createOrder({...request, offeredPrice});
  return shop.adapter.startRepayment({order, extraParameters});
}

/**
 * The ending is checked here too, so an address that merely contains `end` is not counted.
 */
const countSent = async (method: string, end: string) =>
  (await session.requests(end)).filter(each => each.method === method && each.address.endsWith(end)).length;

describe('a title', () => {
  it('is sold once, however often the button is pressed', async () => {
    shop = await ShopSession.enterAsAnna(session);
    const title = await shop.adapter.getTitleById(rental.assetUid);
    const products = title.contents[0]?.products ?? [];
    // Only the number of pairs matters: the title has two products to choose from, and the rental
    // is one of them.
    expect(products.map(({id, transactionType}) => [id, transactionType])).toHaveLength(2);
    expect(title.entitlementState).toBe(EntitlementState.NotEntitled);

    // Both calls begin before either has an answer, as with a double press. The second must give
    // the very same object, and only one order request may have gone out.
    const [started, again] = await Promise.all([1, 2].map(() => shop.payment.startPayment(rental)));
    // Narrows the type for the lines below, and stops the test if no payment was begun.
    if (!started) throw new TypeError('Nothing was started');
    expect(again).toBe(started);
    expect(await countSent('POST', 'order/public')).toBe(1);
    await shop.pay(started.customProperties.stripe?.clientSecret, cards.good);
    const finish = () =>
      shop.adapter.purchase(PurchaseMethod.Stripe, {orderId: started.orderId, media: title, load: true});
    // Two finishes run at once and a third starts after both have settled, since the array is
    // evaluated from left to right. All three must report the same delivered order.
    for (const result of [...(await Promise.all([finish(), finish()])), await finish()]) {
      expect(result).toMatchObject({
        productId: '12',
        result: {id: title.id, entitlementState: EntitlementState.Entitled},
        updatedOrder: {id: started.orderId, orderStatus: OrderStatus.Success},
      });
    }
    expect(title.isEntitled).toBe(true);
    // With a page size of 1 the generator has to go through several pages to collect both titles.
    // The new one comes ahead of movie-005, which Anna had already.
    const owned = await fetchWholeGeneratorContent(
      shop.adapter.getOwned({pageSize: 1, source: OwnedSource.Rented}),
    );
    expect(owned.map(({id}) => id)).toEqual([title.id, 'movie-005']);
  });

  it('is not free where its price comes later', async () => {
    shop = await ShopSession.enterAsAnna(session);
    // The callback resolves to undefined, so the title arrives without any products.
    const title = await shop.adapter.getTitleById(rental.assetUid, async () => undefined);
    const [own] = title.contents;
    // No products give the transaction type None, which must not be mistaken for free: isAllowed
    // still has to answer false.
    expect([own?.products, own?.transactionType]).toEqual([[], ContentTransactionType.None]);
    expect(own?.isAllowed()).toBe(false);
  });

  it('stays unsold while its order is not paid, or unheard of', async () => {
    shop = await ShopSession.enterAsAnna(session);
    const media = await shop.adapter.getTitleById(rental.assetUid);
    // `extraParameters` is taken out under the name `_` so that it does not travel along to
    // createOrder.
    const {price: offeredPrice, extraParameters: _, ...order} = rental;
    const {id} = await shop.adapter.createOrder({...order, offeredPrice});
    // The first order exists but was never paid, the second id belongs to no order. Each case has
    // its own error type, so a caller can tell them apart.
    for (const [orderId, type] of [
      [id, ErrorType.OrderInvalidState],
      ['9999', ErrorType.OrderNotFound],
    ] as const) {
      await expect(shop.adapter.purchase(PurchaseMethod.Stripe, {orderId, media})).rejects.toMatchObject({
        type,
      });
    }
  });

  it('stays unsold with a refused card, and can be paid again', async () => {
    shop = await ShopSession.enterAsAnna(session);
    const media = await shop.adapter.getTitleById(rental.assetUid);
    const {orderId, customProperties} = await begin(rental);
    await shop.pay(customProperties.stripe?.clientSecret, cards.refused);
    await expect(shop.adapter.purchase(PurchaseMethod.Stripe, {orderId, media})).rejects.toMatchObject({
      type: ErrorType.TransactionFailed,
    });
    expect(media.entitlementState).toBe(EntitlementState.NotEntitled);

    // Read again after the refusal, because the decision on repayment needs the order as it stands
    // now.
    const order = await shop.adapter.getOrderById(orderId);
    expect(shop.payment.isOrderRepaymentAllowed(order)).toBe(true);
    // The same order is paid in a second attempt, with the client secret of the repayment; no new
    // order is made.
    const repayment = await shop.adapter.startRepayment({order, extraParameters: {}});
    await shop.pay(repayment.customProperties.stripe?.clientSecret, cards.good);
    const {orderStatus} = order;
    // This status was read before the second payment. Handing it in must not keep the paid title
    // from being delivered.
    await shop.adapter.purchase(PurchaseMethod.Stripe, {orderId, media, orderStatus});
    expect(media.isEntitled).toBe(true);
  });
});

it.each([
  ['abroad', ErrorType.TransactionLocationForbidden],
  ['proxy', ErrorType.TransactionVPNForbidden],
])('nothing is sold to whom the back office finds %s', async (location, type) => {
  shop = await ShopSession.enterAsAnna(session);
  // Set after entering the shop, so only the purchases below meet the restriction, not Anna's way
  // in.
  await session.set({location});
  // One promise serves both assertions, so a single attempt is checked for its class and for its
  // type.
  const ordering = begin(rental);
  await expect(ordering).rejects.toBeInstanceOf(MWOrderError);
  await expect(ordering).rejects.toMatchObject({type});
  // Redeeming a voucher is held to the same rule as ordering and fails with the same type.
  await expect(shop.adapter.purchase(PurchaseMethod.Voucher, {voucher: 'FILMNIGHT'})).rejects.toMatchObject({
    type,
  });
});

describe('a voucher', () => {
  const {Voucher, Stripe, Billing} = PurchaseMethod;
  beforeEach(async () => {
    shop = await ShopSession.enterAsAnna(session);
  });

  it('opens its title, also for an impatient finger', async () => {
    const parameters = {voucher: 'FILMNIGHT', load: true};
    // Two redemptions of one code at the same time: both callers must get the opened title, and
    // neither may be told that the code is used up.
    const results = await Promise.all([1, 2].map(() => shop.adapter.purchase(Voucher, parameters)));
    for (const {productId, result} of results) {
      expect(productId).toBe('12');
      expect(result).toMatchObject({id: 'movie-008', isEntitled: true});
    }
  });

  it('for a product gives its contents', async () => {
    // A product stands for many titles, so with `load` the result is an async iterator of pages,
    // here of 5 titles each, and not a single media object.
    const queryParameters = {pageSize: 5};
    const {result} = await shop.adapter.purchase(Voucher, {voucher: 'GIFT3', load: true, queryParameters});
    // If the result is no iterator, the expression is false and the match fails, so this line
    // checks the kind of result as well as its first page.
    expect(isAsyncIterator(result) && (await result.next())).toMatchObject({value: {length: 5}});
    // For contrast, product 1 has no contents: its generator is done with the first answer.
    const contents = shop.adapter.getProductContents(new ProductObject('1'), queryParameters);
    expect(await contents.next()).toEqual({value: [], done: true});
  });

  // In the third row both fields are present, but an EventObject is not accepted as `media`, so
  // the message is the one for a missing field. The 2 in the last message is the numeric value of
  // Billing.
  it.each([
    [Voucher, {}, 'Missing voucher in parameters'],
    [Voucher, {voucher: 'GIFT3', load: true}, 'Missing query parameters in parameters'],
    [Stripe, {orderId: '1', media: new EventObject('e')}, 'Missing orderId or media in parameters'],
    [Billing, {productId: '1'}, 'Purchase method 2 is not supported'],
  ])('method %i with %j is refused', async (method, parameters, message) => {
    await expect(shop.adapter.purchase(method, parameters)).rejects.toMatchObject({
      type: ErrorType.InvalidParameter,
      message,
    });
  });
});

describe('the library', () => {
  // Body of one library answer: uids('a') gives {content: [{assetUid: 'a'}]}.
  const uids = (...ids: string[]) => ({content: ids.map(assetUid => ({assetUid}))});

  it('has full pages to its end, whatever has left the catalogue', async () => {
    shop = await ShopSession.enterAsAnna(session);
    // Three answers with two, two and one entries, of which 'gone' is not in the catalogue. Four
    // titles remain, so the first page takes movie-002 from the second answer to fill the gap, and
    // the second page joins movie-003 with movie-004.
    for (const body of [uids('movie-001', 'gone'), uids('movie-002', 'movie-003'), uids('movie-004')]) {
      await session.nextAnswer({path: '*/my-library', status: 200, body});
    }
    const pages = shop.adapter.getOwned({pageSize: 2, source: OwnedSource.All});
    const read = async () => {
      const {value, done} = await pages.next();
      return [value.map(({id}) => id), done];
    };
    expect(await read()).toEqual([['movie-001', 'movie-002'], false]);
    expect(await read()).toEqual([['movie-003', 'movie-004'], false]);
    // The end comes as an empty page of its own with `done` set, not together with the last full
    // page.
    expect(await read()).toEqual([[], true]);
  });
});

it('a new card may be named by its address alone', async () => {
  shop = await ShopSession.enterAsAnna(session);
  // The body has no id, so the number must be taken from the end of the Location header:
  // '/payments/43' gives 43.
  const answer = {path: '*/customer-payment-methods', method: 'POST', status: 201, body: {}};
  await session.nextAnswer({...answer, headers: {Location: '/payments/43'}});
  expect((await shop.payment.addStripeCard('pm_1')).id).toBe(43);
  // The same answer without the header names no card at all, so the call has to fail.
  await session.nextAnswer(answer);
  await expect(shop.payment.addStripeCard('pm_1')).rejects.toMatchObject({type: ErrorType.UnknownError});
});

it('a card that cannot be read hides no other', async () => {
  shop = await ShopSession.enterAsAnna(session);
  const card = {type: 'card', paymentSystem: 'stripe', externalId: 'pm_1'};
  const displayData = {type: 'card', brand: 'visa', lastFourDigits: '1881', expiryMonth: 1, expiryYear: 2040};
  // Entry 42 has no displayData and is left out, while 43 has it and must still be listed. One
  // unreadable entry may not make the whole list fail.
  const body = [
    {id: 42, ...card},
    {id: 43, ...card, displayData},
  ];
  await session.nextAnswer({path: '*/customer-payment-methods', status: 200, body});
  expect((await shop.payment.getCustomerCreditCards()).map(({id}) => id)).toEqual([43]);
});

it('a new card is stored once, also when the answer is lost', async () => {
  shop = await ShopSession.enterAsAnna(session);
  const path = '*/customer-payment-methods';
  // The answer to the first POST is lost, so it cannot tell the adapter whether the card was
  // stored.
  await session.nextAnswer({path, method: 'POST', broken: true});
  const before = await shop.payment.getCustomerCreditCards();
  const {id} = await shop.payment.addStripeCard(await shop.enterCard(cards.good));
  // The list must be the old one plus exactly one id; a second copy of the card would show up as
  // an extra entry.
  expect((await shop.payment.getCustomerCreditCards()).map(card => card.id)).toEqual([
    ...before.map(card => card.id),
    id,
  ]);
});

describe('Adyen', () => {
  const adyen = {...rental, paymentMethodId: PaymentMethodId.Adyen};
  beforeEach(async () => {
    // Set before entering, so the shop knows Adyen from the start. This result makes the payment
    // wait for a further step by the shopper.
    await session.set({paymentMethods: ['stripe', 'adyen'], adyenResult: 'RedirectShopper'});
    shop = await ShopSession.enterAsAnna(session);
  });

  it('sells a title after the shopper has confirmed', async () => {
    const media = await shop.adapter.getTitleById(rental.assetUid);
    const {orderId, customProperties} = await begin(adyen);
    expect(customProperties.adyen?.response.resultCode).toBe('RedirectShopper');
    // Hands in what a shopper brings back from the redirect; the purchase is finished only after
    // this confirmation.
    await shop.payment.confirmAdyenPayment({orderId, details: {redirectResult: 'confirmed'}});
    await shop.adapter.purchase(PurchaseMethod.Adyen, {orderId, media});
    expect(media.isEntitled).toBe(true);
  });

  it('hands on why a card was not stored', async () => {
    await session.set({adyenResult: 'Refused'});
    // The promise is checked twice for one attempt. The error keeps Adyen's response, so a caller
    // can read the result code.
    const adding = shop.payment.addAdyenCustomerPaymentMethod({});
    await expect(adding).rejects.toBeInstanceOf(AdyenResponseError);
    await expect(adding).rejects.toMatchObject({adyenResponse: {resultCode: 'Refused'}});
  });
});

describe('an answer that is lost', () => {
  // Takes the total that the back office reports, which does not depend on the page size.
  const countOrders = async () => (await shop.adapter.getOrderList()).totalElements;

  it('but for its status leads to the subscription all the same', async () => {
    shop = await ShopSession.enterAsBen(session);
    // Kept before the spy is installed: calling the global fetch inside the mock would call the
    // mock again without end.
    const send = fetch;
    const emptied = vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
      const answer = await send(address, request);
      // By now the request has really been sent and answered. Only what the adapter sees is
      // replaced, by an empty response with status 200, so the subscription has begun although its
      // description is lost.
      const isLost = request?.method === 'POST' && String(address).endsWith('/subscription/start');
      return isLost ? new Response() : answer;
    });
    const order = await shop.payment.createOrder({productId: '31', currency: 'EUR', offeredPrice: 7.99});
    const started = await shop.subscriptions.startSubscription({
      order,
      customerPaymentMethod: await shop.payment.addStripeCard(await shop.enterCard(cards.good)),
    });
    emptied.mockRestore();
    // One order shows that the lost answer was not met with a new purchase.
    expect(await countOrders()).toBe(1);
    expect(started?.subscriptionStatus).toBe(SubscriptionStatus.Started);
  });

  it('is asked for again when only the token was refused', async () => {
    shop = await ShopSession.enterAsAnna(session);
    // A 401 tells that no order was made, so this one failure permits sending the request again.
    await session.nextAnswer({path: '*/order/public', method: 'POST', status: 401});
    const {orderId} = await begin(rental);
    // Two requests, the refused and the repeated one. The list below still has a single new order,
    // ahead of 503.
    expect(await countSent('POST', 'order/public')).toBe(2);
    const {content} = await shop.adapter.getOrderList({sort: true, size: 2});
    expect(content.map(({id}) => id)).toEqual([orderId, '503']);
  });

  it('leaves a paid order pending and its title in purchase', async () => {
    shop = await ShopSession.enterAsAnna(session);
    const media = await shop.adapter.getTitleById(rental.assetUid);
    const {orderId, customProperties} = await begin(rental);
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    await session.nextAnswer({path: '*/process', status: 500});
    await expect(shop.adapter.purchase(PurchaseMethod.Stripe, {orderId, media})).rejects.toMatchObject({
      type: ErrorType.TransactionNotFinalized,
    });
    // Order and title are both read anew, so what is checked is the state in the back office and
    // not that of `media`.
    expect((await shop.adapter.getOrderById(orderId)).orderStatus).toBe(OrderStatus.Pending);
    expect((await shop.adapter.getTitleById(media.id)).entitlementState).toBe(
      EntitlementState.EntitlementInProgress,
    );
  });

  it('on the way to the back office does not keep a paid title from being delivered', async () => {
    shop = await ShopSession.enterAsAnna(session);
    const media = await shop.adapter.getTitleById(rental.assetUid);
    const {orderId, customProperties} = await begin(rental);
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    // The connection breaks here, where the test before answered with a status. The order must end
    // as Success, so the adapter may not give up at the first failure.
    await session.nextAnswer({path: '*/process', status: 200, body: {}, broken: true});
    await shop.adapter.purchase(PurchaseMethod.Stripe, {orderId, media});
    expect((await shop.adapter.getOrderById(orderId)).orderStatus).toBe(OrderStatus.Success);
  });

  it('about an order that was delivered already does not refuse its payment', async () => {
    shop = await ShopSession.enterAsAnna(session);
    const media = await shop.adapter.getTitleById(rental.assetUid);
    const {orderId, customProperties} = await begin(rental);
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    const finish = () => shop.adapter.purchase(PurchaseMethod.Stripe, {orderId, media});
    await finish();
    // Five failing answers, so that asking again a few times does not help either.
    await session.nextAnswer({path: `*/order/public/${orderId}`, method: 'GET', status: 500, times: 5});
    // The catch turns the rejection into a value, so it can be checked both for being an Error and
    // for not being a refusal. A refusal would tell the viewer that a paid order had been turned
    // down.
    const failure = await finish().catch((error: unknown) => error);
    expect([failure, isOrderRefusal(failure)]).toEqual([expect.any(Error), false]);
  });

  it('about the bought title does not make the purchase fail', async () => {
    shop = await ShopSession.enterAsAnna(session);
    const media = await shop.adapter.getTitleById(rental.assetUid);
    const {orderId, customProperties} = await begin(rental);
    await shop.pay(customProperties.stripe?.clientSecret, cards.good);
    // Only loading the title again fails, after it was bought. The answer therefore has no
    // `result` but still names the product, and the `media` handed in has become entitled.
    await session.nextAnswer({path: `*/asset/${media.id}`, status: 500});
    const answer = await shop.adapter.purchase(PurchaseMethod.Stripe, {orderId, media, load: true});
    expect(answer).toMatchObject({productId: '12', result: undefined});
    expect(media.isEntitled).toBe(true);
  });
});
