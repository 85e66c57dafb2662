import {act} from 'react';
import {beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {PurchaseStatus} from '@/components/payments/subscription/result/purchaseResult';
import {Error, ErrorType} from '@/foundation/core/errors';
import {
  OrderStatus,
  SubscriptionPaymentStatus,
  SubscriptionStatus,
  UserSubscriptionStatus,
} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {mw} from '@/mw/mw';
import {openPurchases, type OpenPurchase} from '@/mw/payment/openPurchases';
import {card, order, owned, paymentInfo} from '@/mw/payment/testing/commerce';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import type {PaymentStageProps} from './PaymentStageProps';
import {usePaymentStage} from './usePaymentStage';

const resultStep = 1;
const [changeStep, setBackBlocked, deleteCards, cancel, revoke] = [
  vi.fn(),
  vi.fn(),
  vi.fn(),
  vi.fn(),
  vi.fn(),
];
const readOrLeave = vi.fn();
const ordered = (orderStatus: OrderStatus) => owned({id: orderStatus, order: order({orderStatus})});

const asked = owned({
  status: UserSubscriptionStatus.Suspended,
  paymentInfo: paymentInfo({extraParameters: {paymentStatus: SubscriptionPaymentStatus.RequiresAction}}),
});

const inProgress = owned({
  status: UserSubscriptionStatus.Suspended,
  paymentInfo: paymentInfo({status: SubscriptionStatus.CreationInProgress}),
});

function open() {
  const props = fake<PaymentStageProps>({
    stepIndex: resultStep,
    changeStep,
    setBackBlocked,
    account: undefined,
    isLastStage: true,
    onNextStage: vi.fn(),
    readOrLeave,
  });
  const hook = renderHook(() => usePaymentStage('Stage', props, resultStep), undefined);
  onTestFinished(hook.unmount);
  return hook;
}

beforeEach(() => {
  vi.resetAllMocks();
  readOrLeave.mockImplementation((_failed: string, read: () => Promise<unknown>) => read().catch(read));
  installMw({
    payment: {getRemovableCards: async () => [card], deleteCustomerPaymentMethods: deleteCards},
    subscriptions: {
      getUserSubscriptionsWithPaymentInfoById: () => Promise.reject(new Error(ErrorType.HttpTimeout)),
      getMainUserSubscriptions: async () => Object.values(OrderStatus).map(ordered),
      cancelUnpaidUserSubscription: cancel,
      revokeSubscription: revoke,
    },
  });
});

it.each([
  {subscriptionStatus: SubscriptionStatus.Started, purchaseStatus: PurchaseStatus.Success, deletions: 1},
  {
    subscriptionStatus: SubscriptionStatus.CreationInProgress,
    purchaseStatus: PurchaseStatus.InProgress,
    deletions: 0,
  },
])(
  'shows a start that is $subscriptionStatus though its summary cannot be read, with no way back',
  async ({subscriptionStatus, purchaseStatus, deletions}) => {
    const hook = open();
    await act(() =>
      hook.current.onPurchased({
        userSubscriptionId: 'us-1',
        subscriptionStatus,
        customerPaymentMethodType: PaymentMethodType.Card,
      }),
    );
    expect(hook.current.summaryProps).toMatchObject({purchaseStatus, purchaseInfo: undefined});
    expect(changeStep).toHaveBeenCalledExactlyOnceWith(resultStep);
    expect(setBackBlocked).toHaveBeenLastCalledWith(true);
    expect(deleteCards).toHaveBeenCalledTimes(deletions);
  },
);

it.each([
  [ErrorType.TransactionNotFinalized, PurchaseStatus.InProgress],
  [ErrorType.TransactionFailed, PurchaseStatus.Error],
])('shows a failure of type %s as %s', async (type, purchaseStatus) => {
  const hook = open();
  await act(async () => hook.current.fail('Error purchasing subscription:', new Error(type)));
  expect(hook.current.summaryProps).toMatchObject({purchaseStatus});
});

it.each([
  ['that was paid in the end as paid', [owned()], PurchaseStatus.Success, resultStep],
  ['that came to nothing as failed', [], PurchaseStatus.Error, resultStep],
  ['that waits for its customer by offering the plans again', [asked], PurchaseStatus.Error, 0],
])('shows a purchase %s, though not at once', async (_, main, purchaseStatus, step) => {
  let tell: (open: OpenPurchase[]) => void = vi.fn();
  vi.spyOn(openPurchases, 'observe').mockImplementation(listener => {
    tell = listener;
    return vi.fn();
  });
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const hook = open();
  const read = vi.fn(async () => main);
  read.mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
  Object.assign(mw.subscriptions, {getMainUserSubscriptions: read});
  act(() => tell([{kind: 'plan', id: 'family', since: 0, details: {}}]));
  await act(async () => hook.current.fail('', new Error(ErrorType.TransactionNotFinalized)));
  await act(async () => tell([]));
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect(hook.current.summaryProps).toMatchObject({purchaseStatus});
  expect(changeStep).toHaveBeenLastCalledWith(step);
  // The page asks by itself, and must not lead anybody out of the registration.
  expect(readOrLeave).not.toHaveBeenCalled();
});

it('keeps a slip that may be paid by now when it cannot be read at first', async () => {
  const read = vi.fn().mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
  read.mockResolvedValue([{oxxo: {number: '1'}}]);
  Object.assign(mw, {customer: {getAccount: () => Promise.reject(new Error(ErrorType.HttpTimeout))}});
  Object.assign(mw.subscriptions, {getPayments: read});
  const hook = open();
  const slip = paymentInfo({
    status: SubscriptionStatus.CreationIncomplete,
    customerPaymentMethodType: PaymentMethodType.Oxxo,
  });
  const ordered = owned({status: UserSubscriptionStatus.Suspended, paymentInfo: slip});
  expect(await act(() => hook.current.resume(ordered))).toBe('result');
  expect(hook.current.summaryProps.purchaseInfo).toMatchObject({oxxoReceipt: {number: '1', email: ''}});
});

it.each([
  ['bought meanwhile', [owned()], true],
  ['being paid', [inProgress], true],
  ['that still wants its customer', [asked], false],
  ['there is none', [], false],
])('before it sells it looks for a plan of another device: %s', async (_, main, isFound) => {
  const hook = open();
  Object.assign(mw.subscriptions, {getMainUserSubscriptions: async () => main});
  expect(await act(() => hook.current.findOtherPurchase())).toBe(isFound);
  expect(changeStep.mock.calls).toEqual(isFound ? [[resultStep]] : []);
});

it('sells once for two presses, and keeps Back from opening anything while it looks', async () => {
  const hook = open();
  const sell = vi.fn();
  let answer = (_plans: []) => {};
  const plans = new Promise<[]>(resolve => void (answer = resolve));
  Object.assign(mw.subscriptions, {getMainUserSubscriptions: () => plans});
  const presses = await act(async () => [hook.current.choosePlan(sell), hook.current.choosePlan(sell)]);
  expect(setBackBlocked).toHaveBeenLastCalledWith(true);
  await act(async () => {
    answer([]);
    await Promise.all(presses);
  });
  expect(sell).toHaveBeenCalledTimes(1);
  expect(setBackBlocked).toHaveBeenLastCalledWith(false);
});

it('withdraws only what was never paid on the way back from a failure, whatever else fails', async () => {
  cancel.mockRejectedValue(new Error(ErrorType.HttpConflict));
  const hook = open();
  await act(() => hook.current.summaryProps.onBack());
  expect(cancel.mock.calls).toMatchObject([[{id: OrderStatus.Unpaid}]]);
  expect(revoke.mock.calls).toMatchObject([[{id: OrderStatus.Canceled}]]);
  expect(deleteCards).toHaveBeenCalledExactlyOnceWith([card.id]);
  expect(changeStep).toHaveBeenCalledExactlyOnceWith(0);
});
