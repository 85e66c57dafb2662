import {act} from 'react';
import {beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {PurchaseStatus} from '@/components/payments/subscription/result/purchaseResult';
import {OrderStatus, SubscriptionStatus} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {card, order, owned} from '@/mw/payment/testing/commerce';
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
const ordered = (orderStatus: OrderStatus) => owned({id: orderStatus, order: order({orderStatus})});

function open() {
  const props = fake<PaymentStageProps>({
    stepIndex: resultStep,
    changeStep,
    setBackBlocked,
    account: undefined,
    isLastStage: true,
    onNextStage: vi.fn(),
  });
  const hook = renderHook(() => usePaymentStage('Stage', props, resultStep), undefined);
  onTestFinished(hook.unmount);
  return hook;
}

beforeEach(() => {
  vi.resetAllMocks();
  installMw({
    payment: {getRemovableCards: async () => [card], deleteCustomerPaymentMethods: deleteCards},
    subscriptions: {
      getUserSubscriptionsWithPaymentInfoById: () => Promise.reject(new Error('Unreadable')),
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

it('withdraws only what was never paid on the way back from a failure, whatever else fails', async () => {
  cancel.mockRejectedValue(new Error('Too late'));
  const hook = open();
  await act(() => hook.current.summaryProps.onBack());
  expect(cancel.mock.calls).toMatchObject([[{id: OrderStatus.Unpaid}]]);
  expect(revoke.mock.calls).toMatchObject([[{id: OrderStatus.Canceled}]]);
  expect(deleteCards).toHaveBeenCalledExactlyOnceWith([card.id]);
  expect(changeStep).toHaveBeenCalledExactlyOnceWith(0);
});
