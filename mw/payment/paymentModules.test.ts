/*
 * Runs the payment modules against a back office made of mocks, from the choice of payment
 * methods, through orders and Adyen, to what is refused before a login. `setUp` writes the brand's
 * methods into the shared build configuration, lets the back office offer its own, initializes a
 * module and installs it in `mw`. The tests then look at the module's state and at the calls that
 * reached `bo`. Tests that need a failing back office or the other module build theirs by hand,
 * since `setUp` lets the request for methods succeed. Mocks, storage and identity are renewed
 * before each test, and the build configuration is put back afterwards.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus} from '@/foundation/domain';
import {asyncStorage} from '@/foundation/storage';
import {OfferObject} from '@/mw/model/commerce/OfferObject';
import {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {Configuration} from '@/mw/configuration/Configuration';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {brandBuildConfig} from '@/packages/brand/current';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {AdyenPaymentMethodType, AdyenPaymentResultCode} from './adyenTypes';
import {DefaultPaymentModule} from './DefaultPaymentModule';
import {isOfferPaymentMethodSupported} from './isOfferPaymentMethodSupported';
import {PaymentMethodId, createPaymentMethod} from './PaymentMethod';
import {UnauthenticatedPaymentModule} from './UnauthenticatedPaymentModule';

const {Stripe, Adyen, Hyp, SpinPro} = PaymentMethodId;
const configuration = fake<Configuration>({uiLanguage: 'en'});
/**
 * Shared by all tests. After the reset in `beforeEach` each of these returns undefined, so a test
 * must give an answer to whatever its path reads.
 */
const bo = {
  getPaymentMethods: vi.fn(),
  createOrder: vi.fn(),
  getSubscriptions: vi.fn(),
  getUserSubscriptionsWithPaymentInfo: vi.fn(),
  getOrderList: vi.fn(),
  getSubscriptionPayments: vi.fn(),
  addCustomerPaymentMethod: vi.fn(),
  getAdyenConfiguration: vi.fn(),
  confirmAdyenPayment: vi.fn(),
  getRemovableCards: vi.fn(),
};
/**
 * Taken at load, before any `setUp` overwrites it, so that `afterEach` has the brand's own entry
 * to put back.
 */
const {web} = brandBuildConfig.platforms;

/**
 * Without `offered`, the back office offers just what the brand names. A second call within one
 * test makes a new module but leaves the storage as it was, which is how a later session is
 * played.
 */
const setUp = async (brand: PaymentMethodId[], offered = brand, preferred?: PaymentMethodId) => {
  brandBuildConfig.platforms.web = {features: {PaymentMethods: brand}};
  bo.getPaymentMethods.mockResolvedValue(offered.map(createPaymentMethod));
  const payment = new DefaultPaymentModule();
  await payment.initialize(configuration, preferred);
  installMw({payment});
  return payment;
};

beforeEach(async () => {
  vi.resetAllMocks();
  setBoProxy(fake<BOProxy>({bo, sso: {getIdentity: () => new CustomerIdentity('A1')}}));
  // What a module has stored outlives it, and would otherwise reach the next test.
  await asyncStorage.clear();
});
afterEach(() => {
  brandBuildConfig.platforms.web = web ?? {};
  delete brandBuildConfig.paymentMethodSelectionEnabled;
});

describe('the payment methods', () => {
  // The columns are brand, back office and result. In the first row Hyp drops out because the
  // brand lacks it, and the rest keeps the brand's order, not the back office's. SpinPro stays
  // beside Stripe, but is dropped beside Adyen and on its own, even though both sides name it.
  it.each([
    [
      [Stripe, SpinPro],
      [SpinPro, Hyp, Stripe],
      [Stripe, SpinPro],
    ],
    [[Adyen, SpinPro], [Adyen, SpinPro], [Adyen]],
    [[SpinPro], [SpinPro], []],
    [[Stripe, Hyp], [Hyp], [Hyp]],
  ])('of the brand %j and the back office %j are %j', async (brand, offered, expected) => {
    const {paymentMethods, paymentsEnabled} = await setUp(brand, offered);
    expect(paymentMethods.map(({id}) => id)).toEqual(expected);
    expect(paymentsEnabled).toBe(expected.length > 0);
  });

  it.each([
    [Stripe, {paymentMethodsManagementSupported: true, vouchersSupported: true}],
    [Adyen, {paymentMethodsManagementSupported: false, vouchersSupported: true}],
    [PaymentMethodId.Billing, {paymentMethodsManagementSupported: false, vouchersSupported: false}],
  ])('permit with %s %j', async (id, expected) => expect(await setUp([id])).toMatchObject(expected));

  // A refusal counts as an answer: there are no methods, and that is known. A server error leaves
  // the question open. Payments and vouchers are off in both cases. The first column serves only
  // the test's title.
  it.each([
    ['are none', ErrorType.HttpForbidden, true],
    ['are not known yet', ErrorType.BOServerError, false],
  ])('%s after %s', async (_, type, isKnown) => {
    brandBuildConfig.platforms.web = {features: {PaymentMethods: [Stripe]}};
    bo.getPaymentMethods.mockRejectedValue(new Error(type));
    const payment = new DefaultPaymentModule();
    installMw({payment});
    await payment.initialize(configuration);
    expect(payment).toMatchObject({methodsKnown: isKnown, paymentsEnabled: false, vouchersSupported: false});
  });

  it('are asked for again until they are known, and at once where nothing goes on without them', async () => {
    // Must come before the module is made, so that the pauses between its requests run on the fake
    // clock.
    vi.useFakeTimers();
    brandBuildConfig.platforms.web = {features: {PaymentMethods: [Stripe]}};
    bo.getPaymentMethods.mockRejectedValue(new Error(ErrorType.HttpTimeout));
    const payment = new DefaultPaymentModule();
    installMw({payment});
    await payment.initialize(configuration);
    await vi.advanceTimersByTimeAsync(60_000);
    const asked = bo.getPaymentMethods.mock.calls.length;
    // The first request, by `initialize`, is counted too: 4 to 9 in a minute means that it keeps
    // asking, but not at a fixed short pace.
    expect(asked).toBeGreaterThan(3);
    expect(asked).toBeLessThan(10);

    // Each view that sells is told; none may send a request of its own into an outage.
    const isTold = Promise.all([payment.whenMethodsKnown(), payment.whenMethodsKnown()]);
    expect(bo.getPaymentMethods).toHaveBeenCalledTimes(asked);
    await expect(payment.getCustomerCreditCards()).rejects.toMatchObject({type: ErrorType.HttpTimeout});

    bo.getPaymentMethods.mockResolvedValue([createPaymentMethod(Stripe)]);
    await Promise.all([payment.loadMethods(), payment.loadMethods(), isTold]);
    // One request came from the question for the credit cards, which did not wait for the next
    // turn, and one is shared by both calls of `loadMethods`.
    expect(bo.getPaymentMethods).toHaveBeenCalledTimes(asked + 2);
    expect(payment).toMatchObject({methodsKnown: true, paymentMethod: {id: Stripe}, vouchersSupported: true});
    // Once the methods are known, no further request may stay scheduled.
    expect(vi.getTimerCount()).toBe(0);
    vi.useRealTimers();
  });

  it('are none where the brand names none', async () => {
    await setUp([Stripe]);
    expect(isOfferPaymentMethodSupported(new OfferObject({price: 1, currency: 'EUR'}))).toBe(true);
    // Forgets the request of the first `setUp`, which would otherwise fail the check below.
    bo.getPaymentMethods.mockClear();
    await setUp([]);
    expect(bo.getPaymentMethods).not.toHaveBeenCalled();
    expect(isOfferPaymentMethodSupported(new OfferObject({price: 1, currency: 'EUR'}))).toBe(false);
  });

  it('begin with the one chosen last, also after a logout', async () => {
    brandBuildConfig.paymentMethodSelectionEnabled = true;
    const both = [Stripe, Hyp];
    expect((await setUp(both)).paymentMethod?.id).toBe(Stripe);
    const chosen = await setUp(both, both, Hyp);
    expect(chosen.paymentMethod?.id).toBe(Hyp);
    expect(await chosen.getCrossLoginData()).toEqual([{key: 'Payment-paymentMethodId', value: Hyp}]);
    // No preference is passed here, so Hyp can only come from what the module before has kept.
    expect((await setUp(both)).paymentMethod?.id).toBe(Hyp);
    // Adyen is not among the methods on offer, so the preference is passed over and the first one,
    // Stripe, is taken.
    expect((await setUp(both, both, Adyen)).paymentMethod?.id).toBe(Stripe);
  });
});

describe('an order', () => {
  const parameters = {productId: '12', currency: 'EUR', offeredPrice: 3.99};
  const order = new OrderObject('5', '12', Stripe, 'EUR', 3.99, new Date());

  it('is created once for a double press', async () => {
    const payment = await setUp([Stripe]);
    bo.getSubscriptions.mockResolvedValue([]);
    bo.getUserSubscriptionsWithPaymentInfo.mockResolvedValue([]);
    bo.getOrderList.mockResolvedValue({content: []});
    bo.createOrder.mockResolvedValue(order);
    // The second press passes a copy, so the two must be recognised as the same by their content,
    // not by the object.
    expect(
      await Promise.all([payment.createOrder(parameters), payment.createOrder({...parameters})]),
    ).toEqual([order, order]);
    expect(bo.createOrder.mock.calls).toEqual([[{...parameters, paymentMethodId: Stripe}]]);
    // Sharing ends with the request: the same parameters afterwards make a second order.
    await payment.createOrder(parameters);
    expect(bo.createOrder).toHaveBeenCalledTimes(2);
  });

  it('needs a payment method that is on offer', async () => {
    const type = ErrorType.ImproperConfiguration;
    const payment = await setUp([Stripe]);
    await expect(payment.createOrder({...parameters, paymentMethodId: Hyp})).rejects.toMatchObject({
      type,
      message: 'Payment method hyp is not supported',
    });
    await expect((await setUp([])).createOrder(parameters)).rejects.toMatchObject({
      type,
      message: 'Payment method is not configured',
    });
    // Both refusals come before anything is sent.
    expect(bo.createOrder).not.toHaveBeenCalled();
  });

  // Three things must hold together: the order was paid by the current method, its payment has
  // failed, and the method permits another try, which Hyp does not. Each row after the first
  // breaks one of them.
  it.each([
    [Stripe, Stripe, OrderStatus.PaymentFailed, true],
    [Stripe, Stripe, OrderStatus.Unpaid, false],
    [Stripe, Adyen, OrderStatus.PaymentFailed, false],
    [Hyp, Hyp, OrderStatus.PaymentFailed, false],
  ])('with %s, paid by %s and %s, may be paid again: %s', async (current, by, status, allowed) => {
    const payment = await setUp([current]);
    expect(
      payment.isOrderRepaymentAllowed(new OrderObject('5', '12', by, 'EUR', 1, new Date(), status)),
    ).toBe(allowed);
  });
});

describe('Adyen', () => {
  const {Card, PayPal} = AdyenPaymentMethodType;

  it('stores what its component collected', async () => {
    const payment = await setUp([Adyen]);
    await payment.addAdyenCustomerPaymentMethod({
      paymentMethod: {type: PayPal},
      createPlaceholder: true,
      details: {},
    });
    // `createPlaceholder` moves out of what the component collected and stands beside it; the rest
    // goes along untouched as `externalData`, with the type translated.
    expect(bo.addCustomerPaymentMethod).toHaveBeenCalledWith({
      paymentSystem: PaymentSystem.Adyen,
      type: PaymentMethodType.PayPal,
      externalData: {paymentMethod: {type: PayPal}, details: {}},
      createPlaceholder: true,
    });
    await expect(
      payment.addAdyenCustomerPaymentMethod({paymentMethod: {type: AdyenPaymentMethodType.GooglePay}}),
    ).rejects.toMatchObject({type: ErrorType.NotSupported});
    // Still the one call from above: the type that is not supported was rejected before a request.
    expect(bo.addCustomerPaymentMethod).toHaveBeenCalledTimes(1);
  });

  // A stored method's id leaves that one alone and no new methods; a list of types leaves those
  // types and hides what is stored. A null list of stored methods comes out empty.
  it.each([
    [{storedPaymentMethodId: 's1'}, [{id: 's1', type: Card}], [], [{id: 's1', type: Card}]],
    [{paymentMethodTypes: [PayPal]}, [{id: 's1', type: Card}], [{type: PayPal}], []],
    [{paymentMethodTypes: [PayPal]}, null, [{type: PayPal}], []],
  ])(
    'is configured for %j of %j',
    async (paymentMethodFilter, stored, paymentMethods, storedPaymentMethods) => {
      const payment = await setUp([Adyen]);
      bo.getAdyenConfiguration.mockResolvedValue({
        paymentMethods: [{type: Card}, {type: PayPal}],
        storedPaymentMethods: stored,
      });
      const amount = {amount: 1, currency: 'EUR'};
      expect(await payment.getAdyenConfiguration({amount, paymentMethodFilter})).toEqual({
        paymentMethods,
        storedPaymentMethods,
      });
    },
  );

  it('must authorise a payment', async () => {
    const payment = await setUp([Adyen]);
    const adyenResponse = {resultCode: AdyenPaymentResultCode.Refused};
    bo.confirmAdyenPayment.mockResolvedValue(adyenResponse);
    // `openPurchases.confirm` has no entry for order 5 and searches these payments for its bill.
    // An empty list makes it a plan; undefined could not be searched.
    bo.getSubscriptionPayments.mockResolvedValue([]);
    // The request itself succeeds; it is the result code in its answer that must turn into a
    // rejection, with the answer attached.
    await expect(payment.confirmAdyenPayment({orderId: '5', details: {}})).rejects.toMatchObject({
      type: ErrorType.PaymentAdyenError,
      adyenResponse,
    });
  });
});

it('nothing can be bought before the login', async () => {
  brandBuildConfig.platforms.web = {features: {PaymentMethods: [Stripe]}};
  const payment = new UnauthenticatedPaymentModule();
  await payment.initialize(configuration);
  // The brand's method can already be named, though nothing can be paid with it and the back
  // office is never asked.
  expect(payment).toMatchObject({paymentsEnabled: false, paymentMethod: {id: Stripe}});
  expect(await payment.getCustomerPaymentMethods()).toEqual([]);
  await expect(payment.createOrder()).rejects.toMatchObject({
    type: ErrorType.NotSupported,
    message: 'Not supported',
  });
  await expect(payment.adyen.startPayment()).rejects.toMatchObject({type: ErrorType.NotSupported});
  expect(bo.getPaymentMethods).not.toHaveBeenCalled();
});
