/*
 * Runs the card purchase hook against a fake middleware, in a browser, up to the list of stored
 * cards and then through a payment. The stored cards and the mocks live at module level, so both
 * tests work on the same ones.
 */
import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {SubscriptionStatus} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {createPaymentMethod, PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {card, order, plan} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {CreditCardPurchaseStep, useCreditCardPurchase} from './useCreditCardPurchase';

const stored = [card, {...card, id: card.id + 1}];
const startSubscription = vi.fn(async () => undefined);
const createOrder = vi.fn(async () => order());
const onPurchase = vi.fn();

/**
 * Renders the hook and waits until its cards are listed. The price is above zero and no
 * paymentInfo is given, so the hook neither starts a free plan nor resumes a payment.
 */
async function reachCards() {
  installMw({
    payment: {
      paymentMethod: createPaymentMethod(PaymentMethodId.Hyp),
      // Returns a copy, so that a later push to stored does not change the array the hook already
      // keeps in its state. Otherwise the added card would not look new.
      getCustomerCreditCards: async () => [...stored],
      createOrder,
    },
    subscriptions: {getSubscriptionPlanById: async () => plan('family', 1), startSubscription},
  });
  const props = {subscriptionId: 'main', productId: 'family', price: 11.99, currency: 'EUR'};
  const hook = renderHook(() => useCreditCardPurchase({...props, onPurchase, onCancel: vi.fn()}), undefined);
  onTestFinished(hook.unmount);
  await expect.poll(() => hook.current.step).toBe(CreditCardPurchaseStep.ManagePaymentMethods);
  return hook;
}

it('reports a plan that another tab is paying for as under way, and not as an error', async () => {
  const hook = await reachCards();
  // The rejection hits before startSubscription is called, so this test adds no call to that mock,
  // which the next test expects to see called once.
  createOrder.mockRejectedValueOnce(new Error(ErrorType.TransactionNotFinalized));
  await act(async () => hook.current.payWithSelected());
  expect(onPurchase).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({subscriptionStatus: SubscriptionStatus.CreationInProgress}),
  );
});

it('pays with the card that was added last', async () => {
  const hook = await reachCards();
  const added = {...card, id: card.id + 2};
  stored.push(added);
  await act(async () => hook.current.onCardAdded());
  // Needs its own act: hook.current must be read again after the reload has rendered, or
  // payWithSelected would still hold the earlier selection.
  await act(async () => hook.current.payWithSelected());
  expect(startSubscription).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({customerPaymentMethod: added}),
  );
});
