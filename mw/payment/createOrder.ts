import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus} from '@/foundation/domain';
import type {OrderRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import {isAnswerLost} from '@/mw/bo-proxy/bo/isAnswerLost';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {giveUpOrder} from './giveUpOrder';
import {openPurchases} from './openPurchases';
import {pageMemory} from './pageMemory';
import {isPaidByCard} from './PaymentMethod';
import {judge, NeverSentError} from './paymentOutcome';
import {readSamePlans, requirePlanForSale} from './requirePlanForSale';
import {longestDecision, longestQuestion, patience} from './settling';

const recentOrders = 50;

type IsSame = (order: OrderObject) => boolean;

/** For a plan, other methods fill in a form between the order and its payment. */
export const isPaidAtOnce = ({paymentMethodId, userSubscriptionId}: OrderObject): boolean =>
  !userSubscriptionId || isPaidByCard(paymentMethodId);

/** What was ordered here without an answer, and may come late, or could not be cancelled: this page never pays it. */
const neverPaid = {
  add: (what: string) => void pageMemory.set(`neverPaid-${what}`, ''),
  has: ({id, ...thing}: OrderObject) =>
    pageMemory.has(`neverPaid-${id}`) || pageMemory.has(`neverPaid-${thingOf(thing)}`),
};
const thingOf = ({productId, mediaId}: Pick<OrderObject, 'productId' | 'mediaId'>) =>
  `${productId} ${mediaId ?? ''}`;

async function mayTakeMoney(order: OrderObject, age: number): Promise<boolean> {
  if (order.orderStatus === OrderStatus.Pending) return age < longestDecision;
  const open = await openPurchases.findByOrder(order.id);
  if (open) return open.told !== 'open';
  return isPaidAtOnce(order) && age < patience && !neverPaid.has(order);
}

/** What has failed is in nobody's way where it cannot be cancelled. */
async function cancelOther(order: OrderObject): Promise<void> {
  try {
    await boProxy.bo.cancelOrder(order.id);
  } catch (error) {
    const {orderStatus} = await boProxy.bo.getOrderById(order.id);
    if (orderStatus === OrderStatus.Canceled) return;
    if (judge(error) !== 'refused') throw error;
    if (orderStatus === OrderStatus.PaymentFailed) return;
    await openPurchases.takeUp(order);
    throw new NeverSentError().setUnderlyingError(error);
  }
}

/**
 * Cancels every order that could still take money for the same thing, made here or on another device. Rejects when one
 * may be taking it now. `own`: only what is older than this order, so that of two devices one goes on.
 */
export async function withdrawOthers(
  isSame: IsSame,
  own?: OrderObject,
  requireForSale?: () => Promise<UserSubscriptionObject[]>,
): Promise<void> {
  const {content} = await boProxy.bo.getOrderList({sort: true, size: recentOrders});
  // Asked after the orders: what was still unpaid there may be owned by now.
  const owned = (await requireForSale?.()) ?? [];
  const orders = content.flatMap(({order}) => order ?? []);
  // The clock of a device may be wrong: a new order tells the time of the back office.
  const now = own?.creationDate?.getTime() ?? Date.now();
  const ageOf = ({creationDate}: OrderObject) => Math.abs(now - (creationDate?.getTime() ?? 0));
  const others = own ? orders.slice(orders.findIndex(({id}) => id === own.id) + 1) : orders;
  for (const order of others.filter(isSame)) {
    const isJustBought = order.orderStatus === OrderStatus.Success && order.productId === own?.productId;
    if (isJustBought && order.mediaId && ageOf(order) < longestQuestion + patience)
      throw new Error(ErrorType.PurchaseAlreadyAcquired, 'It was bought this very moment');
    const isOpen = order.orderStatus === OrderStatus.Unpaid || order.orderStatus === OrderStatus.Pending;
    if (isOpen && (await mayTakeMoney(order, ageOf(order)))) throw new NeverSentError();
    // What has failed could be paid again.
    const isUnpaid =
      order.orderStatus === OrderStatus.PaymentFailed || order.orderStatus === OrderStatus.Unpaid;
    const left = owned.find(own => own.order.id === order.id && own.isSuspended());
    if (isUnpaid || order.orderStatus === OrderStatus.Canceled) await giveUpOrder(order, left, cancelOther);
  }
}

/** By Adyen, its subscription is there already. */
async function abandon(order: OrderObject): Promise<void> {
  const owned = isPaidAtOnce(order) ? [] : await boProxy.bo.getUserSubscriptions();
  const left = owned.find(own => own.order.id === order.id);
  await giveUpOrder(order, left);
}

async function orderFreePlan(request: OrderRequest): Promise<OrderObject> {
  const {productId: id} = request;
  const order = await openPurchases.send({kind: 'plan', id}, money => money.createOrder(request));
  if (order) return order;
  const owned = await boProxy.bo.getUserSubscriptions();
  const found = owned.find(own => own.productId === id && own.isActive());
  if (!found) throw new Error(ErrorType.TransactionNotFinalized);
  return found.order;
}

/**
 * Orders something. What costs money can only be paid once nothing else can take money for it any more, which is looked
 * into afterwards: of two tabs or devices that order at the same time, the later one sees the other.
 */
export async function createOrder(request: OrderRequest): Promise<OrderObject> {
  const {productId, assetUid, offeredPrice} = request;
  if (offeredPrice <= 0 && !assetUid) return orderFreePlan(request);
  const isSamePlan = assetUid ? undefined : await readSamePlans(productId);
  const order = await boProxy.bo.createOrder(request).catch((error: unknown) => {
    if (isAnswerLost(error)) neverPaid.add(thingOf({productId, mediaId: assetUid}));
    throw error;
  });
  try {
    await withdrawOthers(
      other => (isSamePlan ? isSamePlan(other.productId) : other.mediaId === assetUid),
      order,
      isSamePlan && (() => requirePlanForSale(isSamePlan)),
    );
    return order;
  } catch (error) {
    await abandon(order).catch(() => neverPaid.add(order.id));
    throw error;
  }
}
