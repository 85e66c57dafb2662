import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus, SubscriptionStatus} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {openPurchases, patience} from './openPurchases';
import {PaymentMethodId} from './PaymentMethod';

const recentOrders = 10;

/** Elsewhere a form is filled in between the order and its payment. */
export const isPaidAtOnce = ({paymentMethodId}: OrderObject): boolean =>
  paymentMethodId === PaymentMethodId.Stripe || paymentMethodId === PaymentMethodId.Hyp;

const isRunning = (order: OrderObject): boolean =>
  order.orderStatus === OrderStatus.Pending ||
  (order.orderStatus === OrderStatus.Unpaid &&
    isPaidAtOnce(order) &&
    order.creationDate !== undefined &&
    Math.abs(Date.now() - order.creationDate.getTime()) < patience);

/** The customer holds a slip or a voucher for it, which a counter takes until the order is cancelled. */
const isPaidAtCounter = ({order, paymentInfo}: UserSubscriptionObject): boolean =>
  order.orderStatus !== OrderStatus.Canceled &&
  paymentInfo?.status === SubscriptionStatus.CreationIncomplete &&
  (paymentInfo.customerPaymentMethodType === PaymentMethodType.Oxxo ||
    paymentInfo.customerPaymentMethodType === PaymentMethodType.BoletoBancario);

/**
 * Rejects when the customer has the plan, or another of its subscription, or is paying for it: here, in another tab or on
 * another device. Who cannot be told what he has is sold nothing.
 */
export async function requirePlanForSale(
  productId: string,
  isOwnOrder: (order: OrderObject) => boolean,
): Promise<void> {
  const {bo} = boProxy;
  const [subscriptions, owned, {content}, open] = await Promise.all([
    bo.getSubscriptions(),
    bo.getUserSubscriptionsWithPaymentInfo(),
    bo.getOrderList({sort: true, size: recentOrders}),
    openPurchases.list(),
  ]);
  const plans = subscriptions.find(({products}) => products.some(({id}) => id === productId))?.products ?? [];
  const isSame = (id: string | undefined) => id === productId || plans.some(plan => plan.id === id);
  if (owned.some(own => own.isActive() && !own.isFree() && isSame(own.productId)))
    throw new Error(ErrorType.PurchaseAlreadyAcquired, `Plan ${productId} is there already`);
  const isPaidHere = open.some(({kind, id}) => (kind === 'plan' || kind === 'gift') && isSame(id));
  const isPaidElsewhere = content.some(
    ({order}) => order && isSame(order.productId) && !isOwnOrder(order) && isRunning(order),
  );
  const isToBePaid = owned.some(own => isSame(own.productId) && isPaidAtCounter(own));
  if (isPaidHere) void openPurchases.watch();
  if (isPaidHere || isPaidElsewhere || isToBePaid)
    throw new Error(ErrorType.TransactionNotFinalized, `Plan ${productId} is being paid for already`);
}
