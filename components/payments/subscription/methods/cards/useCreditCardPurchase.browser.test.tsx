import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {createPaymentMethod, PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {card, order, plan} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {CreditCardPurchaseStep, useCreditCardPurchase} from './useCreditCardPurchase';

it('pays with the card that was added last', async () => {
  const stored = [card, {...card, id: card.id + 1}];
  const added = {...card, id: card.id + 2};
  const startSubscription = vi.fn(async () => undefined);
  installMw({
    payment: {
      paymentMethod: createPaymentMethod(PaymentMethodId.Hyp),
      getCustomerCreditCards: async () => [...stored],
      createOrder: async () => order(),
    },
    subscriptions: {getSubscriptionPlanById: async () => plan('family', 1), startSubscription},
  });
  const props = {subscriptionId: 'main', productId: 'family', price: 11.99, currency: 'EUR'};
  const callbacks = {onPurchase: vi.fn(), onCancel: vi.fn()};
  const hook = renderHook(() => useCreditCardPurchase({...props, ...callbacks}), undefined);
  onTestFinished(hook.unmount);
  await expect.poll(() => hook.current.step).toBe(CreditCardPurchaseStep.ManagePaymentMethods);

  stored.push(added);
  await act(async () => hook.current.onCardAdded());
  await act(async () => hook.current.payWithSelected());
  expect(startSubscription).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({customerPaymentMethod: added}),
  );
});
