import {afterAll, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {OrderStatus, PaymentStatus, SubscriptionStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {AdyenPaymentConfirmationRequiredError, AdyenPaymentMethodType} from '@/mw/payment/adyenTypes';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {ReasonForCheckingSubscription, SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';
import type {Operator} from '@/operator/startOperator';
import {brandBuildConfig} from '@/packages/brand/current';
import {OperatorSession} from '@/testing/OperatorSession';
import {cards, ShopSession} from '@/testing/ShopSession';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';

vi.mock('@/mw/customer/stopPlayback', () => ({stopPlayback: async () => {}}));

let operator: Operator;
let session: OperatorSession;
let shop: ShopSession;

beforeAll(async () => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  operator = await OperatorSession.startOperator();
});
afterAll(() => operator.close());
beforeEach(async () => {
  session = await OperatorSession.open(operator);
});

it.each([
  ['anna@kavrin.example', 'sunflower', SubscriptionEvent.SubscriptionStatusValid],
  ['clara@kavrin.example', 'lighthouse', SubscriptionEvent.RenewSubscriptionRequired],
] as const)('the plan of %s is judged', async (username, password, event) => {
  shop = await ShopSession.signIn(session, username, password);
  const told = vi.fn();
  shop.subscriptions.on(event, told);
  await shop.subscriptions.checkSubscriptionStatus(
    ReasonForCheckingSubscription.RenewSubscriptionAfterLoginRequired,
  );
  shop.subscriptions.uninitialize();
  expect(told).toHaveBeenCalledOnce();
});

it.each([
  ['anna@kavrin.example', 'sunflower'],
  ['clara@kavrin.example', 'lighthouse'],
])('while nobody knows how plans are paid, %s comes in and is asked for no money', async (name, password) => {
  shop = await ShopSession.signIn(session, name, password);
  await session.nextAnswer({path: '*/subscription/information', status: 503, times: 9});
  const told = vi.fn();
  for (const event of [
    SubscriptionEvent.SubscriptionStatusValid,
    SubscriptionEvent.RenewSubscriptionRequired,
  ] as const)
    shop.subscriptions.on(event, () => told(event));
  await shop.subscriptions.checkSubscriptionStatus(
    ReasonForCheckingSubscription.RenewSubscriptionAfterLoginRequired,
  );
  shop.subscriptions.uninitialize();
  expect(told.mock.calls).toEqual([[SubscriptionEvent.SubscriptionStatusValid]]);
});

it('an order is cancelled also when the answer is lost', async () => {
  shop = await ShopSession.enterAsBen(session);
  const {id} = await shop.payment.createOrder({productId: '31', currency: 'EUR', offeredPrice: 7.99});
  await session.nextAnswer({path: '*/order/public/cancel/*', broken: true});
  await boProxy.bo.cancelOrder(id);
  expect((await boProxy.bo.getOrderById(id)).orderStatus).toBe(OrderStatus.Canceled);
});

describe('a subscription', () => {
  const subscribe = async (card: string, code?: string) => {
    const customerPaymentMethod = await shop.payment.addStripeCard(await shop.enterCard(card));
    const order = await shop.payment.createOrder({productId: '31', currency: 'EUR', offeredPrice: 7.99});
    return shop.subscriptions.startSubscription({
      order,
      customerPaymentMethod,
      voucher: code ? {code} : undefined,
    });
  };

  it('starts with a voucher, once', async () => {
    shop = await ShopSession.enterAsBen(session);
    const voucher = await shop.payment.getVoucher('WELCOME20');
    expect(voucher.code).toBe('WELCOME20');
    const started = await subscribe(cards.good, 'WELCOME20');
    expect(started).toMatchObject({
      subscriptionStatus: SubscriptionStatus.Started,
      customerPaymentMethodType: PaymentMethodType.Card,
    });
    const [own, ...others] = await shop.subscriptions.getMainUserSubscriptions();
    expect(others).toEqual([]);
    expect(own).toMatchObject({
      id: started?.userSubscriptionId,
      status: UserSubscriptionStatus.Active,
      voucher: {discountedPrice: 6.39},
      paymentInfo: {paymentSystem: PaymentSystem.Stripe},
    });
    await expect(shop.payment.getVoucher('WELCOME20')).rejects.toMatchObject({
      type: ErrorType.VoucherAlreadyRedeemed,
    });
  });

  it.each([
    [cards.good, SubscriptionStatus.Started],
    [cards.toBeConfirmed, SubscriptionStatus.CreationIncomplete],
  ])('that card %s pays has begun also when the answer is lost: %s', async (card, subscriptionStatus) => {
    shop = await ShopSession.enterAsBen(session);
    await session.nextAnswer({path: '*/subscription/start', method: 'POST', broken: true});
    const started = await subscribe(card);
    const own = await shop.subscriptions.getMainUserSubscriptions();
    expect(own.map(({id}) => id)).toEqual([started?.userSubscriptionId]);
    expect(started).toMatchObject({subscriptionStatus});
  });

  it('that never reached the back office is not known yet', async () => {
    shop = await ShopSession.enterAsBen(session);
    const start = {path: '*/subscription/start', method: 'POST', status: 200, body: {}, broken: true};
    await session.nextAnswer(start);
    await expect(subscribe(cards.good)).rejects.toMatchObject({
      type: ErrorType.TransactionNotFinalized,
    });
  });

  it('that never reached the back office is not taken for an earlier try with another card', async () => {
    shop = await ShopSession.enterAsBen(session);
    const order = await shop.payment.createOrder({productId: '31', currency: 'EUR', offeredPrice: 7.99});
    const startWith = async (card: string) =>
      shop.subscriptions.startSubscription({
        order,
        customerPaymentMethod: await shop.payment.addStripeCard(await shop.enterCard(card)),
      });
    await startWith(cards.toBeConfirmed);
    await session.nextAnswer({
      path: '*/subscription/start',
      method: 'POST',
      status: 200,
      body: {},
      broken: true,
    });
    await expect(startWith(cards.good)).rejects.toMatchObject({
      type: ErrorType.TransactionNotFinalized,
    });
  });

  it('rejects a voucher code that would lead out of its path', async () => {
    shop = await ShopSession.enterAsBen(session);
    await expect(shop.adapter.getVoucher('..')).rejects.toMatchObject({type: ErrorType.InvalidParameter});
  });

  it('is given by a gift code', async () => {
    shop = await ShopSession.enterAsBen(session);
    const started = await shop.subscriptions.startSubscriptionUsingVoucher('GIFT3');
    expect(started).toMatchObject({customerPaymentMethodType: PaymentMethodType.Voucher});
    const own = await shop.subscriptions.getUserSubscriptionById(started.userSubscriptionId ?? '');
    expect(own.isGift()).toBe(true);
  });

  it('tells why a card was refused', async () => {
    shop = await ShopSession.enterAsBen(session);
    await expect(subscribe(cards.withoutMoney)).rejects.toMatchObject({declineCode: 'insufficient_funds'});
    expect(await shop.subscriptions.getUserSubscriptions()).toEqual([]);
  });

  it('waits for the card holder', async () => {
    shop = await ShopSession.enterAsBen(session);
    const started = await subscribe(cards.toBeConfirmed);
    const id = started?.userSubscriptionId ?? '';
    expect(started?.subscriptionStatus).toBe(SubscriptionStatus.CreationIncomplete);
    expect(await shop.subscriptions.getUserSubscriptionPaymentStatus(id)).toBe('requires_action');
    await shop.pay(await shop.payment.getStripeClientSecret(id), cards.good);
    expect((await shop.subscriptions.getActiveMainUserSubscription())?.id).toBe(id);
    await expect(shop.adapter.getStripeClientSecret('other')).rejects.toMatchObject({
      type: ErrorType.BOBadResponse,
      message: 'Missing clientSecret in response',
    });
  });

  it('changes its plan, ends later, goes on, and ends at once', async () => {
    shop = await ShopSession.enterAsAnna(session);
    const own = await shop.subscriptions.getActiveMainUserSubscription();
    if (!own) throw new TypeError('Anna has a plan');
    const change = {productId: '33', userSubscriptionId: own.id, currency: 'EUR'};
    const {prorationAmount, prorationPreviewToken} = await shop.subscriptions.getProration({
      ...change,
      amount: 15.99,
    });
    expect(prorationAmount).toBeGreaterThan(0);
    await shop.subscriptions.updateSubscription({
      ...change,
      offeredPrice: 15.99,
      immediateUpgrade: true,
      prorationPreviewToken,
    });
    expect((await shop.subscriptions.getUserSubscriptionById(own.id)).productId).toBe('33');
    await expect(
      shop.subscriptions.updateSubscription({
        ...change,
        productId: '31',
        offeredPrice: 1,
        immediateUpgrade: false,
      }),
    ).rejects.toMatchObject({type: ErrorType.SubscriptionUpgrade});

    await session.nextAnswer({path: '*/user/revoke/*', status: 403});
    await expect(shop.subscriptions.revokeSubscription(own)).rejects.toMatchObject({
      type: ErrorType.UnknownError,
      message: expect.stringMatching('^Error revoking subscription: .'),
    });
    expect((await shop.subscriptions.revokeSubscription(own)).revoked).toBe(true);
    await session.nextAnswer({path: '*/user/subscriptions', status: 500, times: 5});
    expect(await shop.subscriptions.revokeSubscription(own)).toMatchObject({id: own.id, revoked: true});
    await session.control('DELETE', 'answers');
    await shop.subscriptions.unrevokeSubscription(own);
    expect((await shop.subscriptions.getUserSubscriptionById(own.id)).revoked).toBe(false);

    expect((await shop.payment.getRemovableCards()).map(({id}) => id)).toEqual([43]);
    expect(await shop.payment.deleteCustomerPaymentMethods([42, 43])).toMatchObject({
      failedPaymentMethods: [{id: 42, error: {type: ErrorType.PaymentMethodAssociatedWithSubscription}}],
      deletedPaymentMethodIds: [43],
    });
    const preview = await shop.subscriptions.getUnsubscribePreview(own.id);
    expect(preview.amountToRefund).toBeGreaterThan(0);
    await shop.subscriptions.unsubscribeSubscription(preview.unsubscribePreviewToken);
    expect(await shop.subscriptions.getMainUserSubscriptions()).toEqual([]);
    expect((await shop.payment.getRemovableCards()).map(({id}) => id)).toEqual([42]);
  });

  const startAtCounter = async () => {
    const order = await shop.payment.createOrder({
      productId: '31',
      currency: 'EUR',
      offeredPrice: 7.99,
      paymentMethodId: PaymentMethodId.SpinPro,
    });
    return shop.subscriptions.startSubscription({
      order,
      customerPaymentMethod: {id: 1, type: PaymentMethodType.Oxxo, paymentSystem: PaymentSystem.SpinPro},
    });
  };

  it('is paid at the counter', async () => {
    shop = await ShopSession.enterAsBen(session);
    const started = await startAtCounter();
    const [own] = await shop.subscriptions.getMainUserSubscriptions();
    expect(started?.oxxoPaymentInfo?.reference).toMatch(/^93/);
    expect(own?.paymentInfo?.oxxoPaymentInfo).toEqual(started?.oxxoPaymentInfo);
    await shop.bank('pay-at-counter', {reference: started?.oxxoPaymentInfo?.reference});
    expect((await shop.subscriptions.getActiveMainUserSubscription())?.id).toBe(own?.id);
  });
  it('can be called off before it is paid at the counter', async () => {
    shop = await ShopSession.enterAsBen(session);
    await startAtCounter();
    const [own] = await shop.subscriptions.getMainUserSubscriptions();
    if (own) await shop.subscriptions.cancelUnpaidUserSubscription(own);
    expect(await shop.subscriptions.getMainUserSubscriptions()).toEqual([]);
    expect(await shop.subscriptions.getUserSubscriptions()).toHaveLength(1);
  });

  it('has started also when its reference for the counter cannot be read', async () => {
    shop = await ShopSession.enterAsBen(session);
    await session.nextAnswer({path: '*/subscription/payments', status: 500});
    const start = vi.spyOn(shop.adapter, 'startSubscription');
    await startAtCounter().catch(() => {});
    const started = await start.mock.results[0]?.value;
    expect(started).toMatchObject({subscriptionStatus: SubscriptionStatus.CreationIncomplete});
    expect(started).not.toHaveProperty('oxxoPaymentInfo');
  });

  it('to the free plan needs no card', async () => {
    shop = await ShopSession.enterAsBen(session);
    const started = await shop.subscriptions.startFreeSubscription({productId: '30', currency: 'EUR'});
    expect(started.subscriptionStatus).toBe(SubscriptionStatus.Started);
  });

  it('starts with Adyen after the shopper has confirmed', async () => {
    const {web} = brandBuildConfig.platforms;
    brandBuildConfig.platforms.web = {features: {PaymentMethods: ['adyen']}};
    onTestFinished(() => void Object.assign(brandBuildConfig.platforms, {web}));
    await session.set({paymentMethods: ['adyen']});
    shop = await ShopSession.enterAsBen(session);
    const order = await shop.payment.createOrder({productId: '31', currency: 'EUR', offeredPrice: 7.99});
    const customerPaymentMethod = await shop.payment.addAdyenCustomerPaymentMethod({
      paymentMethod: {type: AdyenPaymentMethodType.Card},
    });
    await session.set({adyenResult: 'RedirectShopper'});
    const starting = shop.subscriptions.startSubscription({order, customerPaymentMethod});
    await expect(starting).rejects.toBeInstanceOf(AdyenPaymentConfirmationRequiredError);
    const started = await shop.subscriptions.confirmRedirectedMaestroPayment(order.id, 'confirmed');
    expect(started).toMatchObject({
      subscriptionStatus: SubscriptionStatus.Started,
      userSubscription: {status: UserSubscriptionStatus.Active},
    });
  });

  it('takes the payment of an open bill through Adyen', async () => {
    shop = await ShopSession.enterAsHana(session);
    const payments = await shop.subscriptions.getPayments({});
    const paymentId = payments.find(({status}) => status !== PaymentStatus.Success)?.id ?? '';
    expect(await shop.subscriptions.payForBilling({paymentId})).toMatchObject({
      payment: {id: paymentId, status: PaymentStatus.Success},
      adyenResponse: {resultCode: 'Authorised'},
    });
  });
});
