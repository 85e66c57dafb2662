import {OrderStatus, SubscriptionStatus} from '@/foundation/domain';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {mw} from '@/mw/mw';
import type {SubscriptionStartRequest, SubscriptionStartResult} from '@/mw/subscriptions/Subscriptions';
import {confirmMaestroPurchase} from '../subscription/subscriptionPurchase';
import {addRedirectedCard} from './readReturn';
import type {RedirectedPurchaseParams} from './resumeTypes';

/** Starts, or confirms, the subscription whose buyer has come back from his bank. */
export async function finishRedirectedPurchase(
  {orderId, redirectResult, storedPaymentMethodId, paymentMethodType}: RedirectedPurchaseParams,
  startSubscription: (request: SubscriptionStartRequest) => Promise<SubscriptionStartResult>,
): Promise<SubscriptionStartResult> {
  // With a Maestro card the start, and the code with it, came before the redirect.
  if (paymentMethodType === PaymentMethodType.Maestro)
    return confirmMaestroPurchase(orderId, {redirectResult});
  const order = await mw.catalog.getOrderById(orderId);
  // The browser's Back leads here again, and the bank answers only once.
  if (order.orderStatus === OrderStatus.Success)
    return {
      ...(order.userSubscriptionId && {userSubscriptionId: order.userSubscriptionId}),
      subscriptionStatus: SubscriptionStatus.Started,
      customerPaymentMethodType: PaymentMethodType.Card,
    };
  const customerPaymentMethod = await addRedirectedCard(
    order.currency,
    redirectResult,
    storedPaymentMethodId,
  );
  return startSubscription({order, customerPaymentMethod});
}
