/*
 * Mounts the purchase wizard over a faked middleware and checks that a refused order leads back to
 * freshly loaded plans. The price is a variable that the fakes read at each call, so changing it
 * between two presses plays a price change in the middle of a purchase.
 */
import {it, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {ErrorType, MWOrderError} from '@/foundation/core/errors';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {card, offer, paying, plan, subscription} from '@/mw/payment/testing/commerce';
import {PurchaseFlowType} from '@/packages/brand/current';
import {press, see} from '@/screens/settings/testing/viewer';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {PurchaseSubscription} from './PurchaseSubscription';

it('offers the new price once the back office has refused an order at the old one', async () => {
  let price = 11.99;
  const sold = () => plan('family', 1, offer(price));
  // It has to be an MWOrderError, since the wizard reloads its plans only for that class.
  const createOrder = vi.fn(() => Promise.reject(new MWOrderError(ErrorType.HttpBadRequest)));
  setBoProxy(fake<BOProxy>({reportingManager: undefined}));
  installMw({
    configuration: {purchaseFlowType: PurchaseFlowType.Full},
    payment: {...paying(PaymentMethodId.Hyp), getCustomerCreditCards: async () => [card], createOrder},
    subscriptions: {
      getSubscriptionById: async () => subscription('main', [sold()]),
      getSubscriptionPlanById: async () => sold(),
      // False sends the wizard straight to the configured method, here Hyp and so the card flow,
      // with no method popup between.
      isSecondaryPaymentMethodSupported: () => false,
      voucherSubscriptionsEnabled: () => false,
    },
  });
  const view = await mount(
    <DialogPage>
      <PurchaseSubscription subscriptionId="main" onClose={vi.fn()} />
    </DialogPage>,
  );
  onTestFinished(view.unmount);
  await see('€11.99');
  await press('button_confirm');
  // The plan was confirmed at 11.99; anything the fakes sell from here on costs 13.99.
  price = 13.99;
  await press('button_purchase');
  await see('The cost calculation is no longer valid');
  // Closing the error popup is what triggers the reload, so the new price cannot be expected
  // before this press.
  await press('button_ok');
  await see('€13.99');
});
