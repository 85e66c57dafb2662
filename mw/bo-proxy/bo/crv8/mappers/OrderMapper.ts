import {OrderListItemType, OrderStatus} from '@/foundation/domain';
import {toAmount, toDate, toMember, toObject, toOptionalText, toText} from '@/foundation/utils/json';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';
import {OrderObject} from '@/mw/model/commerce/OrderObject';

const orderStatuses: ReadonlyMap<unknown, OrderStatus> = new Map([
  ['PENDING_PAYMENT', OrderStatus.Unpaid],
  ['PROCESSING_PAYMENT', OrderStatus.Pending],
  ['PENDING_DELIVERY', OrderStatus.Pending],
  ['DELIVERED', OrderStatus.Success],
  ['CANCELED', OrderStatus.Canceled],
  ['PAYMENT_FAILED', OrderStatus.PaymentFailed],
]);

export const OrderMapper = {
  toOrderStatus: (status: unknown): OrderStatus => orderStatuses.get(status) ?? OrderStatus.Failed,

  orderFromJson(json: unknown): OrderObject {
    const order = toObject(json);
    return new OrderObject(
      toText(order['id']),
      toText(order['productId']),
      toMember(order['paymentMethodId']),
      toText(order['currency']),
      toAmount(order['amount']),
      toDate(order['creationDate']),
      OrderMapper.toOrderStatus(order['orderStatus']),
      toText(order['productName']),
      toOptionalText(order['userSubscriptionId']),
      toOptionalText(order['assetUid']),
    );
  },

  orderListItemFromJson(json: unknown): OrderListItem {
    const order = OrderMapper.orderFromJson(json);
    return {
      id: order.id,
      type: OrderListItemType.CRV8OrderBased,
      name: order.productName,
      productId: order.productId,
      price: order.price,
      currency: order.currency,
      order,
      creationDate: order.creationDate,
      status: order.orderStatus,
      mediaId: order.mediaId,
    };
  },
};
