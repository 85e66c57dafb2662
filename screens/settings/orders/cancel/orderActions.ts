/*
 * Decides which actions an order offers and carries out its cancellation. The predicates look only
 * at the order and the platform, and cancelOrder repeats none of their checks, so callers must
 * make them first.
 */
import {isOxxoUnpaidOrder} from '@/components/payments/shared/oxxo/isOxxoUnpaidOrder';
import {OrderStatus} from '@/foundation/domain';
import {isAnyBrowser, isMobile} from '@/foundation/platform';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {mw} from '@/mw/mw';
import {abilitiesOf} from '@/mw/payment/PaymentMethod';

export const shouldDisplayCancelButton = ({orderStatus, paymentMethodId}: OrderObject): boolean =>
  isAnyBrowser && orderStatus === OrderStatus.Unpaid && !!abilitiesOf(paymentMethodId).cancels;

export const shouldDisplayOxxoReceiptButton = (order: OrderObject): boolean =>
  (isAnyBrowser || isMobile) && isOxxoUnpaidOrder(order);

export async function cancelOrder({id, userSubscriptionId}: OrderObject): Promise<unknown> {
  // An order without a subscription is cancelled by its own id. Otherwise the subscription is read
  // first, because the cancelling call takes the object and not the id; if that read fails,
  // nothing is cancelled.
  if (!userSubscriptionId) return mw.catalog.cancelOrder(id);
  const subscription = await mw.subscriptions.getUserSubscriptionById(userSubscriptionId);
  return mw.subscriptions.cancelUnpaidUserSubscription(subscription);
}
