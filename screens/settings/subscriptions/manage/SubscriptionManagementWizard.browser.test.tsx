/*
 * Mounts the management wizard over a faked `mw` and checks what it offers and reloads while a
 * payment begins and ends, and how it copes with an order that cannot be read at first.
 * `openWizard` catches the listener given to `openPurchases.observe`, so a test can begin or end a
 * payment by calling it with a list. The spy `reload` shows whether the subscription was read
 * again.
 */
import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {Error, ErrorType} from '@/foundation/core/errors';
import {SubscriptionPaymentStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {openPurchases, type OpenPurchase} from '@/mw/payment/openPurchases';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {order, owned, paying, paymentInfo, plan, subscription} from '@/mw/payment/testing/commerce';
import {PurchaseFlowType} from '@/packages/brand/current';
import {findAll, press} from '@/screens/settings/testing/viewer';
import {installMw} from '@/testing/installMw';
import {SubscriptionManagementWizard} from './SubscriptionManagementWizard';

/**
 * The default status, with the payment status below, is one for which the wizard offers a retry of
 * its own accord. Tests of other options pass `Active`.
 */
async function openWizard(status = UserSubscriptionStatus.Suspended, getOrderById = async () => order()) {
  // Does nothing until the wizard observes the purchases; from then on it is the wizard's own
  // listener.
  let tell: (open: OpenPurchase[]) => void = vi.fn();
  vi.spyOn(openPurchases, 'observe').mockImplementation(listener => {
    tell = listener;
    return vi.fn();
  });
  const userSubscription = Object.assign(owned({status}), {paymentInfo: paymentInfo()});
  // Answers with the object the wizard was opened with, so a reload shows in the calls of this spy
  // and not on screen.
  const reload = vi.fn(async () => userSubscription);
  installMw({
    configuration: {
      dateFormat: 'DD/MM/YYYY',
      timeFormat: 'HH:mm',
      purchaseFlowType: PurchaseFlowType.Full,
      subscriptionPurchasesEnabled: true,
    },
    customer: {on: vi.fn(), off: vi.fn()},
    catalog: {getOrderById},
    payment: {
      ...paying(PaymentMethodId.Stripe),
      getStripePublicKey: async () => 'pk',
      // Never settles, so a flow that waits for the cards stays open and loading while the test
      // plays a payment behind it.
      getCustomerCreditCards: () => new Promise(() => {}),
    },
    subscriptions: {
      getSubscriptionWithAllProducts: async () => subscription('main', [plan('family', 1)]),
      // `awaitsCardHolder` needs this value together with a suspended subscription or one in its
      // grace period.
      getUserSubscriptionPaymentStatus: async () => SubscriptionPaymentStatus.RequiresAction,
      getUserSubscriptionsWithPaymentInfoById: reload,
      getPayments: async () => [],
      getPendingPayment: () => undefined,
      voucherSubscriptionsEnabled: () => true,
      isChangePlanSupported: () => false,
      isUserSubscriptionManageAllowed: () => true,
    },
  });
  const view = await mount(
    <DialogPage>
      <SubscriptionManagementWizard
        visible
        userSubscription={userSubscription}
        purchaseFlowType={PurchaseFlowType.Full}
        onClose={vi.fn()}
      />
    </DialogPage>,
  );
  onTestFinished(view.unmount);
  const card = {kind: 'card', id: userSubscription.id, told: 'processing', since: 0, details: {}} as const;
  // The end is awaited in an async `act`, so the effects it sets off, and a reload they may start,
  // can run before the test goes on.
  return {reload, beginPayment: () => act(() => tell([card])), endPayment: () => act(async () => tell([]))};
}

// Both buttons settle the same debt, so they have to vanish and return together: `[1, 1]`, then
// `[0, 0]`, then `[1, 1]`.
it('offers no way to pay what is owed while one of them is under way', async () => {
  const {beginPayment, endPayment} = await openWizard();
  const countWays = () =>
    ['button_retry_payment', 'button_change_payment_method'].map(name => findAll(name).length);
  await waitFor(() => expect(countWays()).toEqual([1, 1]));
  beginPayment();
  await waitFor(() => expect(countWays()).toEqual([0, 0]));
  await endPayment();
  await waitFor(() => expect(countWays()).toEqual([1, 1]));
});

// When the payment ends `isBeingPaid` turns false, but an option is still set, so the wizard's
// effect leaves `reload` alone.
it('changes nothing under an open option, which tells itself how its payment has gone', async () => {
  const {beginPayment, endPayment, reload} = await openWizard();
  await press('button_change_payment_method');
  beginPayment();
  await endPayment();
  expect(reload).not.toHaveBeenCalled();
});

// The end of the payment is passed over because the code popup is open. The one reload comes from
// cancelling it; two would mean that both places had reloaded.
it('shows what a payment has changed that ended while a code was entered', async () => {
  const {beginPayment, endPayment, reload} = await openWizard(UserSubscriptionStatus.Active);
  await press('button_redeem_code');
  beginPayment();
  await endPayment();
  await press('button_cancel');
  expect(reload).toHaveBeenCalledOnce();
});

// The first read of the order times out and later ones succeed. The chosen option has to outlast
// the gap, and the voucher popup with its `button_add` appears once an order is there.
it('opens an option as soon as its order can be read', async () => {
  const getOrderById = vi.fn(async () => order());
  getOrderById.mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
  await openWizard(UserSubscriptionStatus.Active, getOrderById);
  await press('button_redeem_code');
  await waitFor(() => expect(findAll('button_add')).toHaveLength(1));
});
