import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {PurchaseStatus} from '@/components/payments/subscription/result/purchaseResult';
import {SubscriptionStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {owned, paying, paymentInfo} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {CheckSubscriptionStep as Step, useSubscriptionCheck} from './useSubscriptionCheck';

const {BoletoBancario, Card, Oxxo} = PaymentMethodType;
const {CreationIncomplete, Started} = SubscriptionStatus;
const unpaid = Object.assign(owned({status: UserSubscriptionStatus.Suspended}), {
  paymentInfo: paymentInfo({customerPaymentMethodId: 0}),
});

function buy(
  subscriptionStatus: SubscriptionStatus,
  customerPaymentMethodType: PaymentMethodType,
  userSubscriptionId?: string,
) {
  installMw({
    payment: paying(PaymentMethodId.Stripe),
    subscriptions: {
      on: vi.fn(),
      off: vi.fn(),
      getUserSubscriptionsWithPaymentInfo: async () => [unpaid],
    },
  });
  const hook = renderHook(useSubscriptionCheck, undefined);
  onTestFinished(hook.unmount);
  act(() => hook.current.proceed());
  expect(hook.current.overlay).toBe('purchase');
  act(() => hook.current.onPurchased({subscriptionStatus, customerPaymentMethodType, userSubscriptionId}));
  return hook;
}

it.each([
  [Started, Card, Step.AwaitActive, PurchaseStatus.Success],
  [CreationIncomplete, Card, Step.Result, PurchaseStatus.Error],
  [CreationIncomplete, Oxxo, Step.Result, PurchaseStatus.InProgress],
  [CreationIncomplete, BoletoBancario, Step.Result, PurchaseStatus.InProgress],
])('goes on from a purchase that is %s, by %s', (status, type, step, purchaseStatus) => {
  expect(buy(status, type, 'us-1').current).toMatchObject({
    step,
    overlay: undefined,
    result: {purchaseStatus},
  });
});

it.each([
  ['pays the plan that was ordered', 'us-1', 'manage'],
  ['sells anew when nothing was ordered', undefined, 'purchase'],
  ['sells no second plan when the first cannot be read', 'unknown', undefined],
])('"Try again" %s', async (_, id, overlay) => {
  const hook = buy(CreationIncomplete, Card, id);
  await act(() => hook.current.tryAgain());
  expect(hook.current).toMatchObject({step: Step.Restore, overlay});
});
