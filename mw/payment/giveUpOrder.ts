import {OrderStatus} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

/**
 * Cancels an order, and only then ends the subscription that came with it, which would go on asking for a payment that
 * nobody can make: who still paid for what has ended would get nothing.
 */
export async function giveUpOrder(
  order: OrderObject,
  own: UserSubscriptionObject | undefined,
  cancel: (order: OrderObject) => Promise<unknown> = ({id}) => boProxy.bo.cancelOrder(id),
): Promise<void> {
  if (order.orderStatus !== OrderStatus.Canceled) await cancel(order);
  if (own) await boProxy.bo.revokeSubscription(own);
}
