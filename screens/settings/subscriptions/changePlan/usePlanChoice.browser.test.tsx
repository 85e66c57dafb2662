/*
 * Checks that usePlanChoice drops a price that arrives after the customer has moved on to another
 * plan. The prorations are promises settled by hand, which lets the test answer them in the order
 * it needs.
 */
import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import type {ProrationQuery} from '@/mw/bo-proxy/bo/BOAdapter/SubscriptionOperations';
import type {Proration} from '@/mw/model/commerce/subscriptionAnswers';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {offer, owned, paying, plan, subscription} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {UpgradeType} from './changePlanTypes';
import {usePlanChoice} from './usePlanChoice';

it("never shows one plan with another's price", async () => {
  const answers = {premium: createPromise<Proration>(), ultra: createPromise<Proration>()};
  installMw({
    payment: paying(PaymentMethodId.Stripe),
    subscriptions: {
      // Each plan gets a promise of its own, so the two requests can be told apart and answered
      // separately.
      getProration: ({productId}: ProrationQuery) =>
        answers[productId === 'ultra' ? 'ultra' : 'premium'].promise,
    },
  });
  const plans = subscription('main', [
    plan('family', 2, offer(11.99)),
    plan('premium', 3, offer(15.99)),
    plan('ultra', 4, offer(20)),
  ]);
  const own = owned();
  const hook = renderHook(() => usePlanChoice(plans, own, vi.fn()), undefined);

  await act(async () => hook.current.select('premium'));
  await act(async () => hook.current.select('ultra'));
  // The answer for the plan that was left comes in while ultra is still open. Its amount of 1 must
  // not appear: the choice stays pending until ultra answers with 3.
  await act(async () => answers.premium.resolve({prorationAmount: 1}));
  expect(hook.current).toMatchObject({isPending: true, upgradeOption: {type: UpgradeType.FromNextPeriod}});
  await act(async () => answers.ultra.resolve({prorationAmount: 3}));
  expect(hook.current).toMatchObject({
    isPending: false,
    upgradeOption: {params: {proration: {prorationAmount: 3}}},
  });
  hook.unmount();
});
