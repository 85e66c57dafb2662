/*
 * Describes a history row in which only the id, type, name and product id are certain, so readers
 * must allow for the rest being undefined.
 */
import type {OrderListItemType, OrderStatus} from '@/foundation/domain';
import type {OrderObject} from './OrderObject';

/** One row of the orders history. */
export interface OrderListItem {
  id: string;
  type: OrderListItemType;
  name: string;
  productId: string;
  price?: number | undefined;
  currency?: string | undefined;
  order?: OrderObject | undefined;
  creationDate?: Date | undefined;
  status?: OrderStatus | undefined;
  mediaId?: string | undefined;
}
