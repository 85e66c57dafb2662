/*
 * Tests `Subscriptions` against a mocked back office and payment module, with a fake clock that
 * stands at a fixed instant until a test moves it. The shared setup builds a fresh object and
 * records its events in a list, which the tests compare as a whole, so an unexpected event fails
 * them as surely as a missing one. Tests that need a guest, another payment method or other
 * settings run the setup again. After each test the object is shut down and no timer may be left,
 * which makes the cleaning up part of what is tested.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus, PaymentStatus, SubscriptionStatus, UserSubscriptionStatus} from '@/foundation/domain';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {OfferObject} from '@/mw/model/commerce/OfferObject';
import {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import {ProductObject} from '@/mw/model/commerce/ProductObject';
import {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import {UserSubscriptionObject, type UserSubscriptionInit} from '@/mw/model/commerce/UserSubscriptionObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {Configuration} from '@/mw/configuration/Configuration';
import {PaymentMethodId, createPaymentMethod} from '@/mw/payment/PaymentMethod';
import type {PaymentModule} from '@/mw/payment/PaymentModule';
import {PurchaseFlowType} from '@/packages/brand/current';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {ReasonForCheckingSubscription, SubscriptionEvent} from './SubscriptionEvent';
import {Subscriptions} from './Subscriptions';

const {Stripe, Adyen, Hyp, SpinPro, Billing, Voucher} = PaymentMethodId;
const {Active, Suspended, Paused, Cancelled, GracePeriod} = UserSubscriptionStatus;
const {RenewSubscriptionAfterLoginRequired: reason, RenewSubscriptionAfterStatusChangeRequired: afterChange} =
  ReasonForCheckingSubscription;
/**
 * The fake clock starts at this instant too, so dates made by `inDays` lie as far ahead for the
 * tested code as for the test.
 */
const now = new Date('2025-06-01T12:00:00Z');
const day = 86_400_000;
/**
 * Negative numbers give the past: `inDays(-20)` is 12 May 2025, at the same hour.
 */
const inDays = (days: number) => new Date(now.getTime() + days * day).toISOString();

/**
 * The defaults of the order and of the user subscription point at each other through the ids '5',
 * '31' and 'us1'. A change to one of them has to be made in both, and in the expected requests
 * below.
 */
const createOrder = (price = 9.99, paymentMethodId = Stripe, orderStatus = OrderStatus.Success) =>
  new OrderObject('5', '31', paymentMethodId, 'EUR', price, now, orderStatus, 'Main', 'us1');
/**
 * The grace period of three days shifts the start of the watch in the timer tests, where an end on
 * day 40 is acted on from day 43.
 */
const createPlans = (changes: Partial<SubscriptionObject> = {}) =>
  new SubscriptionObject({
    id: 'main',
    name: 'Main',
    description: '',
    trialPeriod: 0,
    gracePeriod: 'P3D',
    suspensionPeriod: '',
    mainSubscription: true,
    ...changes,
  });
/**
 * By default a running, paid and recurring subscription with ten days to go. The changes are
 * spread last, so a test names just what differs.
 */
const createUserSubscription = (changes: Partial<UserSubscriptionInit> = {}) =>
  new UserSubscriptionObject({
    id: 'us1',
    status: Active,
    startTime: inDays(-20),
    endTime: inDays(10),
    orderId: '5',
    productId: '31',
    subscription: createPlans(),
    revoked: false,
    order: createOrder(),
    trialNow: false,
    nonRecurring: false,
    ...changes,
  });

/**
 * These have no answers of their own; a test gives them what it needs before it calls the tested
 * method.
 */
const bo = {
  getOrderList: vi.fn(),
  getCurrentMainUserSubscriptions: vi.fn(),
  getUserSubscriptions: vi.fn(),
  getUserSubscriptionsWithPaymentInfo: vi.fn(),
  getSubscriptionById: vi.fn(),
  getOrderById: vi.fn(),
  startSubscription: vi.fn(),
  purchase: vi.fn(),
  getVoucher: vi.fn(),
  cancelOrder: vi.fn(),
  revokeSubscription: vi.fn(),
};
/**
 * `loadMethods` has to return a promise, because the monitor chains a `catch` to its result.
 */
const payment = {createOrder: vi.fn(), confirmAdyenPayment: vi.fn(), loadMethods: vi.fn(async () => {})};
/**
 * The delay is in seconds here and appears as 300,000 milliseconds in the tests of the watch.
 */
const settings = {
  isCheckSubscriptionStateEnabled: true,
  isBlockingWithoutSubsriptionEnabled: false,
  validateActiveSubscriptionDelay: 300,
  purchaseFlowType: PurchaseFlowType.Full,
  isSubscriptionsRefundsEnabled: true,
  voucherSubscriptionsEnabled: true,
};

let subscriptions: Subscriptions;
let events: [SubscriptionEvent, unknown?][];

/**
 * No payment method is written as `null`, since `undefined` would bring in the default, Stripe.
 */
const setUp = (current: PaymentMethodId | null = Stripe, isAnonymous = false, changes = {}) => {
  // The provider below builds a module at each call, but all of them share this array. A method
  // pushed into it later is therefore seen at the next use, which the test of late payment methods
  // relies on.
  const paymentMethods = current ? [createPaymentMethod(current)] : [];
  subscriptions = new Subscriptions({
    configurationProvider: () => fake<Configuration>({...settings, ...changes}),
    paymentModuleProvider: () =>
      fake<PaymentModule>({
        ...payment,
        paymentMethods,
        paymentMethod: paymentMethods[0],
        paymentsEnabled: paymentMethods.length > 0,
        vouchersSupported: true,
      }),
    isAnonymous: () => isAnonymous,
  });
  // The status timer reaches the subscriptions through the global `mw`, not through an argument,
  // so the object under test has to be installed there.
  installMw({subscriptions});
  events = [];
  // Listens to all the events there are, so that the list shows their order and nothing goes
  // unnoticed.
  for (const event of Object.values(SubscriptionEvent)) {
    // An event without payload is stored with one element. It thus differs from one whose payload
    // has an undefined subscription, and the two mean different things to a listener.
    subscriptions.on(event, (payload: unknown) =>
      events.push(payload === undefined ? [event] : [event, payload]),
    );
  }
};
const {RenewSubscriptionRequired, SubscriptionStatusValid, SubscriptionStatusTimerStarted} =
  SubscriptionEvent;

beforeEach(() => {
  // Takes away the answers and recorded calls of the test before, as the mocks are shared by the
  // whole file.
  vi.resetAllMocks();
  vi.useFakeTimers({now});
  // The identity needs an id: without one `askAhead` asks nothing, and the tests that use it would
  // begin with a later question.
  setBoProxy(fake<BOProxy>({bo, sso: {getIdentity: () => new CustomerIdentity('A1')}}));
  setUp();
});
afterEach(() => {
  // The shutdown comes before the count. A timer that is still there afterwards would have
  // outlived a logout.
  subscriptions.uninitialize();
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

describe('the check of the main subscription', () => {
  const active = createUserSubscription();
  const suspended = createUserSubscription({status: Suspended});
  // Suspended like the one above, but paid by a method that the default setup does not offer. The
  // pair shows which of two renewable subscriptions is chosen.
  const suspendedElsewhere = createUserSubscription({status: Suspended, order: createOrder(9.99, Hyp)});
  const paused = createUserSubscription({status: Paused});
  // Spreading an undefined subscription adds no key, so `renew()` is the event for a customer who
  // has nothing to renew.
  const renew = (userSubscription?: UserSubscriptionObject) => [
    [
      RenewSubscriptionRequired,
      {reasonForCheckingSubscription: reason, ...(userSubscription && {userSubscription})},
    ],
  ];

  // In the first three rows the expected subscription stands last in the list, so the order of the
  // back office's answer cannot be what decides. One that cannot be renewed is reported exactly
  // like none at all.
  it.each([
    [
      'an active one after others',
      [suspended, paused, active],
      [[SubscriptionStatusValid, {userSubscription: active}], [SubscriptionStatusTimerStarted]],
    ],
    ['a paused one', [suspended, paused], renew(paused)],
    ['one to renew, first where it can be paid', [suspendedElsewhere, suspended], renew(suspended)],
    ['one to renew elsewhere', [suspendedElsewhere], renew(suspendedElsewhere)],
    [
      'one that cannot be renewed',
      [createUserSubscription({status: Suspended, nonRecurring: true})],
      renew(),
    ],
    ['none', [], renew()],
  ])('reports %s', async (_case, found, expected) => {
    bo.getCurrentMainUserSubscriptions.mockResolvedValue(found);
    // Just the active one also reports a started timer; the others are not watched.
    await subscriptions.checkSubscriptionStatus(reason);
    expect(events).toEqual(expected);
  });

  it.each([
    ['guests', () => setUp(Stripe, true)],
    [
      'an operator that does not want it',
      () => setUp(Stripe, false, {isCheckSubscriptionStateEnabled: false}),
    ],
  ])('lets all in for %s', async (_case, install) => {
    // Replaces the object and the event list that `beforeEach` has made.
    install();
    await subscriptions.checkSubscriptionStatus(reason);
    expect(events).toEqual([[SubscriptionStatusValid, {userSubscription: undefined}]]);
    // The customer is let in without a question, not because of an answer.
    expect(bo.getCurrentMainUserSubscriptions).not.toHaveBeenCalled();
  });

  // The event that follows late carries the reason of a status change, because it comes from the
  // recheck and not from the check at login.
  const late = {reasonForCheckingSubscription: afterChange, userSubscription: suspended};
  it.each([
    [
      'until it knows, where nobody answers',
      ErrorType.HttpTimeout,
      20_000,
      [[RenewSubscriptionRequired, late]],
    ],
    ['until it knows, where that fails', ErrorType.BOServerError, 0, [[RenewSubscriptionRequired, late]]],
    ['for good, where there are no plans', ErrorType.NotSupported, 0, []],
  ])('lets in at the start %s', async (_case, type, delay, later) => {
    // The general answer serves the repeated question. The one set next is used up first, by the
    // question asked ahead.
    bo.getCurrentMainUserSubscriptions.mockResolvedValue([suspended]);
    bo.getCurrentMainUserSubscriptions.mockImplementationOnce(async () => {
      if (delay) await new Promise(resolve => setTimeout(resolve, delay));
      throw new Error(type);
    });
    subscriptions.askAhead();
    // Takes the question asked ahead, and after letting the customer in hands it on to the
    // recheck. The single failing answer thus serves both.
    void subscriptions.checkSubscriptionStatus(reason);
    // Half a second more than the patience of 3,000 milliseconds. Where the request fails at once
    // the event has come long before.
    await vi.advanceTimersByTimeAsync(3500);
    expect(events[0]).toEqual([SubscriptionStatusValid]);
    // The clock now stands at 33.5 seconds: the slow request has failed at 20, and there was time
    // for a repeat. An operation that is not supported is not repeated, hence the empty list in
    // the last row.
    await vi.advanceTimersByTimeAsync(30_000);
    expect(events.slice(1)).toEqual(later);
  });

  it('lets nobody in early who comes back from his bank: he would be interrupted', async () => {
    // The address of a return from the bank, which makes the check wait for its answer instead of
    // letting the customer in after three seconds.
    vi.stubGlobal('location', {href: 'https://tv/#/settings/subscriptions?redirectResult=r'});
    bo.getCurrentMainUserSubscriptions.mockImplementation(async () => {
      await new Promise(resolve => setTimeout(resolve, 10_000));
      return [suspended];
    });
    // Goes to the question asked ahead. The check has to get over this failure before the slow
    // answer can come.
    bo.getCurrentMainUserSubscriptions.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
    subscriptions.askAhead();
    const check = subscriptions.checkSubscriptionStatus(reason);
    // Ten seconds for the slow answer leave up to four for the pause before the repeat.
    await vi.advanceTimersByTimeAsync(14_000);
    await check;
    expect(events.map(([event]) => event)).toEqual([RenewSubscriptionRequired]);

    bo.getCurrentMainUserSubscriptions.mockRejectedValue(new Error(ErrorType.BOServerError));
    // The expectation is attached before the clock moves; otherwise the rejection would come while
    // nobody handles it.
    const refused = expect(subscriptions.checkSubscriptionStatus(reason)).rejects.toThrow();
    // Long enough for all the repeats to fail, after which the check gives up and passes the error
    // on.
    await vi.advanceTimersByTimeAsync(60_000);
    await refused;
    vi.unstubAllGlobals();
  });

  it('takes the one that can be paid here, also when that is told late', async () => {
    setUp(null);
    // The method arrives during the check itself. With two subscriptions and none of them active
    // the monitor loads the methods before it chooses.
    payment.loadMethods.mockImplementation(
      async () => void subscriptions.payment.paymentMethods.push(createPaymentMethod(Stripe)),
    );
    // The one that cannot be paid here comes first, so taking the first of the list would fail the
    // test.
    bo.getCurrentMainUserSubscriptions.mockResolvedValue([suspendedElsewhere, suspended]);
    await subscriptions.checkSubscriptionStatus(reason);
    expect(events).toEqual(renew(suspended));
  });

  it('lets nobody in who has been asked to pay, however long the answer takes', async () => {
    // A promise that never settles stands for an answer that does not come; the check is for that
    // reason not awaited.
    bo.getCurrentMainUserSubscriptions.mockReturnValue(new Promise(() => {}));
    void subscriptions.checkSubscriptionStatus(afterChange);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(events).toEqual([]);
  });

  it('leaves no timer when a logout overtakes it', async () => {
    bo.getCurrentMainUserSubscriptions.mockResolvedValue([active]);
    const check = subscriptions.checkSubscriptionStatus(reason);
    // The logout comes while the check waits for its answer. The answer then arrives, but must
    // lead neither to an event nor to a timer.
    subscriptions.uninitialize();
    await check;
    expect(events).toEqual([]);
  });

  it('is due after an unpaid main subscription was cancelled', async () => {
    bo.getCurrentMainUserSubscriptions.mockResolvedValue([]);
    // Nothing has announced a change yet, so this call must not ask the back office. The
    // expectation after the cancellation covers it as well.
    subscriptions.checkIfSubscriptionStatusChanged();
    const unpaid = createUserSubscription({
      status: Suspended,
      order: createOrder(1, SpinPro, OrderStatus.Unpaid),
    });
    await subscriptions.cancelUnpaidUserSubscription(unpaid);
    // The order is cancelled before the subscription is revoked.
    expect(bo.cancelOrder).toHaveBeenCalledBefore(bo.revokeSubscription);
    expect(bo.getCurrentMainUserSubscriptions).not.toHaveBeenCalled();
    subscriptions.checkIfSubscriptionStatusChanged();
    // The first of the two calls uses up the announced change, so the second asks nothing.
    subscriptions.checkIfSubscriptionStatusChanged();
    expect(bo.getCurrentMainUserSubscriptions).toHaveBeenCalledTimes(1);
    // Lets the check that was just started run to its end, so that its patience timer is gone when
    // the timers are counted.
    await vi.advanceTimersByTimeAsync(0);
  });
});

describe('the watch over the main subscription', () => {
  // The same 300 seconds as in the settings, in milliseconds.
  const interval = 300_000;
  const watch = async (changes: Partial<UserSubscriptionInit>) => {
    const userSubscription = createUserSubscription(changes);
    bo.getUserSubscriptions.mockResolvedValue([userSubscription]);
    // Starts the watch directly, without a check. The two events this causes are dropped on the
    // next line, so tests see what comes later.
    subscriptions.notifySubscriptionStatusValid(userSubscription);
    events = [];
  };

  // The last number is the day on which the watch begins: 40 and three days of grace make 43,
  // while a subscription in grace or revoked gets no extra days. Those 43 days are 3,715,200,000
  // milliseconds, more than the 2,147,483,647 a single `setTimeout` can hold, so this row also
  // shows that the wait gets beyond that limit.
  it.each([
    ['after the grace period', {endTime: inDays(40)}, 43],
    ['at the end once in grace', {endTime: inDays(1), status: GracePeriod}, 1],
    ['at the end of a revoked one', {endTime: inDays(1), revoked: true}, 1],
    ['at once when it has ended', {endTime: inDays(-1), revoked: true}, 0],
  ])('begins %s, with the first look one interval later', async (_case, changes, days) => {
    await watch(changes);
    // Stops one millisecond short of the first look, and the next step takes that millisecond.
    // Together they fix the moment exactly.
    await vi.advanceTimersByTimeAsync(days * day + interval - 1);
    expect(bo.getUserSubscriptions).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(bo.getUserSubscriptions).toHaveBeenCalledTimes(1);
    // Two more intervals bring two more looks, three in all.
    await vi.advanceTimersByTimeAsync(2 * interval);
    expect(bo.getUserSubscriptions).toHaveBeenCalledTimes(3);
  });

  it('has nothing to wait for where a plan has no end', async () => {
    await watch({endTime: ''});
    // Looks that began at once would show within these three intervals.
    await vi.advanceTimersByTimeAsync(3 * interval);
    expect(bo.getUserSubscriptions).not.toHaveBeenCalled();
  });

  it('checks again when the subscription is suspended, also if its end moved', async () => {
    // Five days ago plus three days of grace is still in the past, so the first look comes after
    // one interval.
    await watch({endTime: inDays(-5)});
    // Status and end change in the same answer. The status leads to a recheck that disposes the
    // timer, and the new end must not start it again.
    const changed = createUserSubscription({status: Suspended, endTime: inDays(30)});
    bo.getUserSubscriptions.mockResolvedValue([changed]);
    bo.getCurrentMainUserSubscriptions.mockResolvedValue([changed]);
    await vi.advanceTimersByTimeAsync(5 * interval);
    // A restarted timer would show here as a further event.
    expect(events).toEqual([
      [
        RenewSubscriptionRequired,
        {
          reasonForCheckingSubscription:
            ReasonForCheckingSubscription.RenewSubscriptionAfterStatusChangeRequired,
          userSubscription: changed,
        },
      ],
    ]);
    // Five intervals have passed but there was one look, so the old timer has really stopped.
    expect(bo.getUserSubscriptions).toHaveBeenCalledTimes(1);
  });

  it('starts over when the subscription is prolonged, and survives a failed look', async () => {
    await watch({endTime: inDays(-5)});
    // The first look fails and the watch must go on; the second, one interval later, finds the new
    // end.
    bo.getUserSubscriptions.mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
    await vi.advanceTimersByTimeAsync(interval);
    bo.getUserSubscriptions.mockResolvedValue([createUserSubscription({endTime: inDays(30)})]);
    await vi.advanceTimersByTimeAsync(interval);
    expect(events).toEqual([[SubscriptionStatusTimerStarted]]);
    // With grace the new end is 33 days away. After 20 days no further look may have happened, so
    // the count stays at two.
    await vi.advanceTimersByTimeAsync(20 * day);
    expect(bo.getUserSubscriptions).toHaveBeenCalledTimes(2);
  });

  it('looks soon when a change is suspected', async () => {
    await watch({});
    // The regular first look would be 13 days off, ten to the end and three of grace.
    subscriptions.reportPotentialMainSubscriptionChange();
    await vi.advanceTimersByTimeAsync(interval);
    expect(bo.getUserSubscriptions).toHaveBeenCalledTimes(1);
    // The look found nothing new, and the timer was started again to wait for the end.
    expect(events).toEqual([[SubscriptionStatusTimerStarted]]);
  });
});

describe('a start', () => {
  // The part that stored methods have in common; a test adds the type.
  const stored = {id: 42, paymentSystem: PaymentSystem.Adyen};
  const card: CustomerPaymentMethod = {
    id: 42,
    type: PaymentMethodType.Card,
    paymentSystem: PaymentSystem.Stripe,
    externalId: 'pm_1',
    displayData: {brand: 'visa', expiryMonth: 1, expiryYear: 2030, lastFourDigits: '4242'},
  };
  // What the back office answers to a successful start. Results are expected to add the type of
  // the payment method to it.
  const started = {userSubscriptionId: 'us1', subscriptionStatus: SubscriptionStatus.Started};

  it('pays the order once, whatever is pressed', async () => {
    bo.startSubscription.mockResolvedValue(started);
    const request = {order: createOrder(), customerPaymentMethod: card, voucher: {code: 'SAVE'}};
    // Both calls are made before either has an answer, like a button pressed twice. They share one
    // request, and the second caller gets the full result too.
    const results = await Promise.all([
      subscriptions.startSubscription(request),
      subscriptions.startSubscription(request),
    ]);
    expect(results[1]).toEqual({...started, customerPaymentMethodType: PaymentMethodType.Card});
    // Amount, currency and reference come from the order. The card appears twice, with its own id
    // and with its external id as `payment_method`, and the voucher is reduced to its code.
    expect(bo.startSubscription.mock.calls).toEqual([
      [
        {
          amount: 9.99,
          currency: 'EUR',
          referenceType: 'ORDER',
          referenceId: '5',
          productId: '31',
          paymentMethodId: Stripe,
          customerPaymentMethodId: 42,
          userSubscriptionId: 'us1',
          extraParameters: {payment_method: 'pm_1'},
          code: 'SAVE',
        },
      ],
    ]);
  });

  it('with Oxxo is in progress until there is something to show at the till', async () => {
    const request = {
      order: createOrder(1, SpinPro),
      customerPaymentMethod: {...stored, type: PaymentMethodType.Oxxo} as const,
    };
    // The back office says started, but sends nothing to pay with at the till, so the result is
    // expected to say that creation is in progress.
    bo.startSubscription.mockResolvedValue(started);
    expect(await subscriptions.startSubscription(request)).toMatchObject({
      subscriptionStatus: SubscriptionStatus.CreationInProgress,
    });
    const oxxoPaymentInfo = {reference: '1', expirationDate: now};
    bo.startSubscription.mockResolvedValue({...started, oxxoPaymentInfo});
    expect(await subscriptions.startSubscription(request)).toMatchObject({oxxoPaymentInfo});
    // The stored method has the id 42, yet the request must not carry it.
    expect(bo.startSubscription.mock.lastCall?.[0]).not.toHaveProperty('customerPaymentMethodId');
  });

  it('of a free plan waits for its order', async () => {
    payment.createOrder.mockResolvedValue(createOrder(0));
    // Neither a pending nor an unpaid order ends the wait; the third answer, a successful order,
    // does.
    bo.getOrderById
      .mockResolvedValueOnce(createOrder(0, Stripe, OrderStatus.Pending))
      .mockResolvedValueOnce(createOrder(0, Stripe, OrderStatus.Unpaid))
      .mockResolvedValue(createOrder(0));
    bo.getUserSubscriptions.mockResolvedValue([createUserSubscription()]);
    // Not awaited yet, because the wait for the order needs the clock to move.
    const start = subscriptions.startFreeSubscription({productId: '31', currency: 'EUR'});
    await vi.advanceTimersByTimeAsync(20_000);
    expect(await start).toEqual({...started, customerPaymentMethodType: PaymentMethodType.Card});
    // A free plan gets an order as well, at a price of 0 and with the current payment method.
    expect(payment.createOrder).toHaveBeenCalledWith({
      productId: '31',
      currency: 'EUR',
      offeredPrice: 0,
      paymentMethodId: Stripe,
    });
  });

  it('does not wait for ever, nor beyond the logout', async () => {
    bo.getOrderById.mockResolvedValue(createOrder(0, Stripe, OrderStatus.Unpaid));
    // Turning the rejection into a value handles it at once, so that it can be looked at after the
    // clock has moved.
    const wait = subscriptions.waitForFinalizingOrder('5').catch((error: unknown) => error);
    // Ten minutes in which the order stays unpaid have to be enough for the wait to give up.
    await vi.advanceTimersByTimeAsync(600_000);
    expect(await wait).toMatchObject({type: ErrorType.TransactionNotFinalized});

    const overtaken = subscriptions.waitForFinalizingOrder('5').catch((error: unknown) => error);
    // Lets the first look at the order pass, so that the logout falls into the pause after it.
    await vi.advanceTimersByTimeAsync(0);
    subscriptions.uninitialize();
    await vi.advanceTimersByTimeAsync(10_000);
    // A logout has an error type of its own, different from that of an order that is not finalized
    // in time.
    expect(await overtaken).toMatchObject({type: ErrorType.OperationCanceled});
  });

  it('by voucher finds what the code bought', async () => {
    bo.getVoucher.mockResolvedValue({productId: '31'});
    bo.getOrderList.mockResolvedValue({content: []});
    bo.purchase.mockResolvedValue({productId: '31'});
    // An id other than the default, so the last expectation can only be met by this subscription.
    const gift = createUserSubscription({id: 'us2', order: createOrder(0, Voucher)});
    bo.getUserSubscriptions
      .mockResolvedValueOnce([gift])
      .mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
    // With a failing lookup the purchase still counts as started; the result just lacks the id of
    // the subscription.
    expect(await subscriptions.startSubscriptionUsingVoucher('GIFT')).toEqual({
      subscriptionStatus: SubscriptionStatus.Started,
      customerPaymentMethodType: PaymentMethodType.Voucher,
    });
    // Now the lookups succeed, and the id is part of the result.
    bo.getUserSubscriptions.mockResolvedValue([gift]);
    expect(await subscriptions.startSubscriptionUsingVoucher('GIFT')).toMatchObject({
      userSubscriptionId: 'us2',
    });
  });

  it('confirmed with the bank resolves with the subscription', async () => {
    bo.getOrderById.mockResolvedValue(createOrder());
    const paymentInfo = {
      paymentSystem: PaymentSystem.Adyen,
      customerPaymentMethodId: 42,
      customerPaymentMethodType: PaymentMethodType.Maestro,
      userSubscriptionId: 'us1',
      status: SubscriptionStatus.Started,
      extraParameters: {},
    };
    // Status and method type are given here with the payment details, and the same values are
    // expected in the result.
    const userSubscription = createUserSubscription({paymentInfo});
    bo.getUserSubscriptionsWithPaymentInfo.mockResolvedValue([userSubscription]);
    expect(await subscriptions.confirmRedirectedMaestroPayment('5', 'result')).toEqual({
      userSubscription,
      subscriptionStatus: SubscriptionStatus.Started,
      customerPaymentMethodType: PaymentMethodType.Maestro,
    });
    // The plain text from the redirect has to be wrapped in `details`.
    expect(payment.confirmAdyenPayment).toHaveBeenCalledWith({
      orderId: '5',
      details: {redirectResult: 'result'},
    });
  });
});

describe('what screens may offer', () => {
  // Free by its price of 0; the order still names Stripe as its method.
  const free = createUserSubscription({order: createOrder(0)});
  const paidWith = (id: PaymentMethodId) => createUserSubscription({order: createOrder(9.99, id)});

  // The three answers are for changing the plan, managing and using a voucher during the change. A
  // subscription paid by a method other than the current one allows none of them, as Stripe with
  // Hyp shows. Billing lets a free one be managed but not changed, and without any method all is
  // refused.
  it.each([
    [null, free, false, false, false],
    [Stripe, free, true, true, true],
    [Stripe, paidWith(Stripe), true, true, false],
    [Stripe, paidWith(Hyp), false, false, false],
    [Adyen, paidWith(Adyen), true, true, true],
    [SpinPro, free, true, true, false],
    [SpinPro, paidWith(SpinPro), false, false, false],
    [Billing, free, false, true, false],
    [PaymentMethodId.Roku, free, true, true, false],
    [Stripe, paidWith(PaymentMethodId.Roku), false, false, false],
  ])('with %s', (current, userSubscription, changePlan, manage, voucher) => {
    setUp(current);
    expect([
      subscriptions.isChangePlanSupported(userSubscription),
      subscriptions.isUserSubscriptionManageAllowed(userSubscription),
      subscriptions.isVoucherDuringPlanChangeAllowed(userSubscription),
    ]).toEqual([changePlan, manage, voucher]);
  });

  // The three answers are for making a payment, paying by bank slip and a refund. Maestro shows
  // that the state counts: a payment is possible while suspended but not once cancelled, and a
  // refund in both. Boleto and Oxxo are never refunded in these rows.
  it.each([
    [PaymentMethodType.BoletoBancario, Active, true, true, false],
    [PaymentMethodType.Maestro, Suspended, true, false, true],
    [PaymentMethodType.Card, Active, false, false, true],
    [PaymentMethodType.Maestro, Cancelled, false, false, true],
    [PaymentMethodType.Oxxo, Active, false, false, false],
  ])('for %s in state %s', (customerPaymentMethodType, status, makePayment, bankSlip, refund) => {
    setUp(Adyen);
    const userSubscription = createUserSubscription({
      status,
      order: createOrder(1, Adyen),
      paymentInfo: {
        paymentSystem: PaymentSystem.Adyen,
        customerPaymentMethodId: 1,
        customerPaymentMethodType,
        userSubscriptionId: 'us1',
        status: SubscriptionStatus.Started,
        extraParameters: {},
      },
    });
    expect([
      subscriptions.isMakePaymentAllowed(userSubscription),
      subscriptions.isBankSlipPaymentAllowed(userSubscription),
      subscriptions.isRefundAllowed(userSubscription),
    ]).toEqual([makePayment, bankSlip, refund]);
  });

  // Fixes the edge of the rule: exactly three days before the end is early enough, a tenth of a
  // day less is not.
  it.each([
    [2.9, true],
    [3, false],
  ])('a bank slip %d days before the end is risky: %s', (days, risky) =>
    expect(subscriptions.isChangeToBoletoRisky(createUserSubscription({endTime: inDays(days)}))).toBe(risky),
  );

  it('the payment of a period that nothing has paid', () => {
    // Months count from zero, so 1 is a period from February to March and 2 the one after it.
    const pay = (id: string, month: number, status: PaymentStatus) =>
      fake<SubscriptionPayment>({
        id,
        status,
        periodStart: new Date(2025, month, 1),
        periodEnd: new Date(2025, month + 1, 1),
      });
    const payments = [
      pay('1', 1, PaymentStatus.Error),
      pay('2', 1, PaymentStatus.Success),
      pay('3', 2, PaymentStatus.Pending),
    ];
    // The failed payment '1' does not count, because '2' has paid for the same period. The later
    // period has nothing but the pending '3'.
    expect(subscriptions.getPendingPayment(payments)?.id).toBe('3');
    expect(subscriptions.getPendingPayment(payments.slice(0, 2))).toBeUndefined();
  });
});

it('a plan is given with the offers that can be paid', async () => {
  // Of the two offers Stripe alone is available in the default setup, so one is expected to
  // remain.
  const plan = Object.assign(new ProductObject('31'), {
    offers: [Hyp, Stripe].map(
      paymentMethodId => new OfferObject({price: 1, currency: 'EUR', paymentMethodId}),
    ),
  });
  // Keeps just the first offer, the one for Hyp, and so cannot be paid at all.
  const other = Object.assign(new ProductObject('32'), {offers: plan.offers.slice(0, 1)});
  bo.getSubscriptionById.mockImplementation(async () => createPlans({products: [plan, other]}));
  expect((await subscriptions.getSubscriptionPlanById('main', '31')).offers).toHaveLength(1);
  // A plan without a payable offer disappears from the list without an error. Asked for by its id
  // it is refused, with a message other than that for an unknown plan.
  expect((await subscriptions.getSubscriptionById('main')).products).toEqual([plan]);
  await expect(subscriptions.getSubscriptionPlanById('main', '32')).rejects.toThrow(
    'Subscription plan 32 does not support any available payment method',
  );
  await expect(subscriptions.getSubscriptionPlanById('main', '33')).rejects.toThrow(
    'Subscription plan 33 not found in subscription main',
  );
});
