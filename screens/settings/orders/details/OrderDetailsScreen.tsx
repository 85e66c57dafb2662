/*
 * Shows one entry of the orders history in the layout that fits the screen size, importing only
 * that layout's module. The entry travels in the navigation parameters, and without a usable one
 * the screen renders nothing and goes back to the orders.
 */
import {loadPlace} from '@/components/pages/loadPlace';
import {useLazyEffect, useRouteParams} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';
import {useSettingsRouteProps} from '@/screens/settings/navigation';
import {useBackToOrders} from './useBackToOrders';

const Details = loadPlace(async () =>
  isBigScreen
    ? (await import('./OrderDetailsScreenGrosso')).OrderDetailsScreenGrosso
    : (await import('./OrderDetailsScreenPiccolo')).OrderDetailsScreenPiccolo,
);

// A link can put anything into a parameter.
const isOrderListItem = (value: unknown): value is OrderListItem =>
  typeof value === 'object' && value !== null && 'productId' in value && 'type' in value;

/** One entry of the orders history. */
export function OrderDetailsScreen() {
  const goBack = useBackToOrders();
  // The settings route's own params come first; the 'order' parameter counts only if they are not
  // an order item.
  const candidates: unknown[] = [useSettingsRouteProps().params, useRouteParams()['order']];
  const item = candidates.find(isOrderListItem);

  // The item does not outlive a reload.
  useLazyEffect(() => {
    if (!item) goBack();
  }, [item]);

  // The key remounts the details for another item, so the order copy kept in their state cannot
  // carry over.
  return item ? <Details key={item.id} orderListItem={item} /> : null;
}

export default OrderDetailsScreen;
