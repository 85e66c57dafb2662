/*
 * Converts product JSON through `toProduct` and reshapes the result for order lists.
 */
import {OrderListItemType} from '@/foundation/domain';
import {toObject} from '@/foundation/utils/json';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';
import {toProduct} from './nestedMedia';

export const ProductMapper = {
  fromJSON: toProduct,
  fromJSONArray: (list: readonly unknown[]) => list.map(toProduct),

  // The product's id serves as the id of the entry too, and the start of the entitlement stands in
  // as the creation date.
  orderListItemFromJsonArray: (list: readonly unknown[]): OrderListItem[] =>
    list.map(toProduct).map(({id, name, entitlementStart, purchasedPrice, currency}) => ({
      id,
      type: OrderListItemType.CRV7PurchasedProductsBased,
      name,
      productId: id,
      creationDate: entitlementStart,
      price: purchasedPrice,
      currency,
    })),

  // A `ChannelCount` that is missing or the number 0 gives false.
  isRelatedToChannels: (answer: unknown): boolean => !!toObject(toObject(answer)['Product'])['ChannelCount'],
};
