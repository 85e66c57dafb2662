import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus, SubscriptionPaymentStatus, SubscriptionStatus} from '@/foundation/domain';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {OperatorSession} from '@/testing/OperatorSession';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {Subscriptions} from '@/mw/subscriptions/Subscriptions';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {AdyenPaymentConfirmationRequiredError, AdyenPaymentResultCode} from '../adyenTypes';
import {PaymentMethodId} from '../PaymentMethod';
import {openPurchases} from '../openPurchases';
import {isNeverSent} from '../paymentOutcome';
import {card, order} from '../testing/commerce';
import type {SafeAwait} from './pollUntil';
import {createSubscriptionPurchase} from './subscriptionPurchase';
import {SubscriptionStartError} from './SubscriptionStartError';

const {CreationIncomplete, CreationInProgress, Started} = SubscriptionStatus;
const {Unpaid, Success, PaymentFailed} = OrderStatus;
const request = {
  productId: 'family',
  price: 11.99,
  currency: 'EUR',
  paymentMethodId: PaymentMethodId.Stripe,
  customerPaymentMethod: card,
};
const lost = new Error(ErrorType.NetworkRequestFailed);
const offline = new Error(ErrorType.NetworkNoConnection);
const breakdown = new Error(ErrorType.BOBadResponse);
const declined = new Error(ErrorType.BOBadResponse, 'Declined', 'StripeSubscription_generic_decline');

const start = vi.fn();
const readOrder = vi.fn();
const readStatus = vi.fn();
const readPaymentStatus = vi.fn();
const cancelOrder = vi.fn();
const readSubscription = vi.fn();
const confirmCardPayment = vi.fn();

function createPurchase(safeAwait: SafeAwait = promise => promise) {
  return createSubscriptionPurchase({
    isStripe: true,
    getStripe: () => ({confirmCardPayment, retrieveLastPaymentError: vi.fn()}),
    safeAwait,
  });
}

async function settle<T>(promise: Promise<T>) {
  let isDone = false;
  const outcome = promise.catch((error: unknown) => error).finally(() => (isDone = true));
  // The browser's locks take real time, in which new timers may be set.
  while (!isDone) await vi.advanceTimersByTimeAsync(500);
  return outcome;
}

beforeEach(async () => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  cancelOrder.mockResolvedValue(undefined);
  readSubscription.mockRejectedValue(breakdown);
  vi.spyOn(openPurchases, 'watch').mockResolvedValue();
  await OperatorSession.changeDevice();
  const sso = {getIdentity: () => new CustomerIdentity('A1')};
  const bo = {
    getOrderById: readOrder,
    getSubscriptionPayments: async () => [],
    startSubscription: start,
    cancelOrder,
    getUserSubscriptions: async () => [],
  };
  setBoProxy(fake<BOProxy>({sso, bo}));
  const module = new Subscriptions({
    configurationProvider: () => mw.configuration,
    paymentModuleProvider: () => mw.payment,
    isAnonymous: () => false,
  });
  installMw({
    payment: {
      createOrder: async () => order({orderStatus: Unpaid, userSubscriptionId: 'us-1'}),
      getStripeClientSecret: async () => 'secret',
      getCustomerPaymentMethodById: async () => card,
    },
    subscriptions: {
      startSubscription: module.startSubscription,
      getSubscriptionStatus: readStatus,
      getUserSubscriptionPaymentStatus: readPaymentStatus,
      getUserSubscriptionById: readSubscription,
    },
  });
});
afterEach(() => vi.useRealTimers());

describe('a start that fails', () => {
  it.each<[string, unknown, OrderStatus | undefined, SubscriptionStatus | 'failure']>([
    ['refused', declined, PaymentFailed, 'failure'],
    ['refused, with the order unreadable', declined, undefined, 'failure'],
    ['in a breakdown that has left the order unpaid so far', breakdown, Unpaid, CreationInProgress],
    ['in a breakdown, with the order unreadable', breakdown, undefined, CreationInProgress],
    ['in a breakdown after the money was taken', breakdown, Success, Started],
    ['without an answer', lost, Unpaid, CreationInProgress],
    ['without an answer, but paid', lost, Success, Started],
    ['when the connection is lost on the way', offline, undefined, CreationInProgress],
    ['without an answer, and refused', lost, PaymentFailed, 'failure'],
  ])('%s', async (_name, error, orderStatus, expected) => {
    start.mockRejectedValue(error);
    readOrder.mockImplementation(async () => (orderStatus ? order({orderStatus}) : Promise.reject(lost)));
    const outcome = await settle(createPurchase().purchaseSubscription(request));
    if (expected === 'failure') expect(outcome).toBeInstanceOf(SubscriptionStartError);
    else expect(outcome).toMatchObject({subscriptionStatus: expected, userSubscriptionId: 'us-1'});
    expect(cancelOrder).toHaveBeenCalledTimes(expected === 'failure' ? 1 : 0);
  });

  it('keeps the order for what Adyen still has to ask', async () => {
    const question = new AdyenPaymentConfirmationRequiredError(
      '',
      {resultCode: AdyenPaymentResultCode.IdentifyShopper},
      '5',
    );
    start.mockRejectedValue(question);
    expect(await settle(createPurchase().purchaseSubscription(request))).toBe(question);
    expect(cancelOrder).not.toHaveBeenCalled();
  });
});

describe('a payment that the bank holds back', () => {
  beforeEach(
    () => void start.mockResolvedValue({userSubscriptionId: 'us-1', subscriptionStatus: CreationIncomplete}),
  );

  it('is confirmed, and waited for through failed reads', async () => {
    readStatus
      .mockResolvedValueOnce(CreationIncomplete)
      .mockRejectedValueOnce(breakdown)
      .mockResolvedValue(Started);
    expect(await settle(createPurchase().purchaseSubscription(request))).toMatchObject({
      subscriptionStatus: Started,
    });
    expect(confirmCardPayment).toHaveBeenCalledExactlyOnceWith({
      clientSecret: 'secret',
      paymentMethodId: 'pm_42',
    });
    expect(await openPurchases.list()).toEqual([]);
  });

  it('is in progress after a minute without a yes or a no', async () => {
    confirmCardPayment.mockRejectedValue(new Error(ErrorType.TransactionNotFinalized));
    readStatus.mockResolvedValue(CreationIncomplete);
    expect(await settle(createPurchase().purchaseSubscription(request))).toMatchObject({
      subscriptionStatus: CreationInProgress,
    });
    expect(readStatus).toHaveBeenCalledTimes(120);
    expect(cancelOrder).not.toHaveBeenCalled();
    // Only the bank's yes would hold up a sale for long.
    expect((await openPurchases.list()).map(open => open.told)).toEqual([undefined]);
  });

  it('is not given up for another order while the back office has not heard of the money', async () => {
    readOrder.mockResolvedValue(order({orderStatus: Unpaid}));
    readStatus.mockResolvedValue(CreationIncomplete);
    const {id: orderId, productId: id} = order({});
    await settle(createPurchase().purchaseSubscription(request));
    const another = openPurchases.send({kind: 'plan', id, orderId: `${orderId}0`}, async () => {});
    expect(isNeverSent(await settle(another))).toBe(true);
  });

  it('is no longer asked about once its screen has gone', async () => {
    readStatus.mockResolvedValue(CreationIncomplete);
    void createPurchase(promise =>
      readStatus.mock.calls.length < 3 ? promise : new Promise(() => {}),
    ).purchaseSubscription(request);
    await vi.runAllTimersAsync();
    expect(readStatus).toHaveBeenCalledTimes(3);
  });
});

describe('a payment that is finished later', () => {
  const unpaid = {
    userSubscriptionId: 'us-1',
    customerPaymentMethodId: card.id,
    extraParameters: {clientSecret: 'secret'},
  };
  beforeEach(() => {
    readSubscription.mockResolvedValue({order: order({orderStatus: Unpaid})});
    readOrder.mockResolvedValue(order({orderStatus: Unpaid}));
  });

  it.each([
    [SubscriptionPaymentStatus.Succeeded, Started],
    [SubscriptionPaymentStatus.RequiresPaymentMethod, declined],
  ])(
    'and refused by the bank, of which the back office says %s, ends with %s',
    async (paymentStatus, outcome) => {
      confirmCardPayment.mockRejectedValue(declined);
      readPaymentStatus.mockResolvedValue(paymentStatus);
      expect(await settle(createPurchase().confirmResumedPayment(unpaid))).toBe(outcome);
    },
  );

  it.each([
    [CreationIncomplete, CreationInProgress, ['processing']],
    [Started, Started, []],
  ])('is in the record until the back office knows of the money (%s)', async (status, outcome, told) => {
    readStatus.mockResolvedValue(status);
    expect(await settle(createPurchase().confirmResumedPayment(unpaid))).toBe(outcome);
    expect((await openPurchases.list()).map(open => open.told)).toEqual(told);
  });

  it('can be finished after a reload while the bank still asks', async () => {
    confirmCardPayment.mockReturnValue(new Promise(() => {}));
    void createPurchase().confirmResumedPayment(unpaid);
    await vi.advanceTimersByTimeAsync(0);
    expect(confirmCardPayment).toHaveBeenCalledOnce();
    expect((await openPurchases.list()).map(open => open.told)).toEqual(['open']);
  });

  it('is in progress, and not confirmed again, while another tab does it', async () => {
    readPaymentStatus.mockResolvedValue(SubscriptionPaymentStatus.RequiresAction);
    const {id: orderId, productId: id} = order();
    void openPurchases.send({kind: 'plan', id, orderId}, () => new Promise(() => {}));
    await vi.advanceTimersByTimeAsync(0);
    expect(await settle(createPurchase().confirmResumedPayment(unpaid))).toBe(CreationInProgress);
    expect(confirmCardPayment).not.toHaveBeenCalled();
  });
});

it('gives up waiting for a subscription that is never listed', async () => {
  expect(await settle(createPurchase().waitForCreatingUserSubscription('us-1'))).toMatchObject({
    type: ErrorType.TransactionNotFinalized,
  });
});
