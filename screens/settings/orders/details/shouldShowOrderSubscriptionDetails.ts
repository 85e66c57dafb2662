/*
 * Subscription details need an order of the CRV8 type that carries a user subscription id.
 */
import {OrderListItemType} from '@/foundation/domain';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';

export const shouldShowOrderSubscriptionDetails = (item: OrderListItem | undefined): boolean =>
  item?.type === OrderListItemType.CRV8OrderBased && Boolean(item.order?.userSubscriptionId);
