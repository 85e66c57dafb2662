/*
 * The one test mounts the purchase hook over a made-up catalogue and calls the payment popup's
 * callbacks itself, without drawing the popup. The catalogue answers with a title whose
 * entitlement is in progress, which tells the item read again from the one put on sale.
 */
import {expect, it, vi} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import type {PaymentFlowProps} from '@/components/payments/title/PaymentFlowProps';
import {doNothing, returnNull} from '@/foundation/core/functions';
import {EntitlementState} from '@/foundation/domain';
import type {Product} from '@/mw/model/media/Product';
import {fake} from '@/testing/fake';
import {mountHook} from './testing/DetailsPage';
import {installDetailsMw} from './testing/installDetailsMw';
import {makeTitle} from './testing/madeMedia';
import {usePurchase} from './usePurchase';

it('reads the item again after a payment that names none', async () => {
  const ordered = makeTitle('film', {entitlementState: EntitlementState.EntitlementInProgress});
  installDetailsMw({catalog: {getTitleById: async () => ordered}});
  const onPurchased = vi.fn();
  const {current} = await mountHook(() => usePurchase({onPurchased, onWatch: doNothing}), returnNull);
  const getFlow = (): PaymentFlowProps | undefined => current().renderPaymentFlow()?.props;

  current().openPaymentPopup(makeTitle(), [fake<Product>({})]);
  await waitFor(() => expect(getFlow()).toBeDefined());
  const flow = getFlow();
  // Success names no item, and the close follows at once, before the catalogue has answered. The
  // close must not lead to a second report.
  flow?.onPaymentSuccess();
  flow?.onClose();
  await waitFor(() => expect(onPurchased.mock.calls).toEqual([[ordered]]));
  await waitFor(() => expect(getFlow()).toBeUndefined());
});
