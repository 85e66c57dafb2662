import {OrderStatus, PaymentStatus} from '@/foundation/domain';
import {Error, ErrorType} from '@/foundation/core/errors';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import type {Purchase} from './openPurchases';

/** What the back office says of the money; nothing when it says nothing. */
export type Standing = 'paid' | 'processing' | 'open' | 'refused' | undefined;

const orderStandings: Record<OrderStatus, Standing> = {
  [OrderStatus.Success]: 'paid',
  [OrderStatus.Pending]: 'processing',
  [OrderStatus.Unpaid]: 'open',
  [OrderStatus.PaymentFailed]: 'refused',
  [OrderStatus.Failed]: 'refused',
  [OrderStatus.Canceled]: 'refused',
};

const billStandings: Record<PaymentStatus, Standing> = {
  [PaymentStatus.Success]: 'paid',
  [PaymentStatus.InProgress]: 'open',
  [PaymentStatus.Pending]: 'open',
  [PaymentStatus.PendingAuthorization]: 'open',
  [PaymentStatus.Error]: 'refused',
};

export async function readOrderStanding(orderId: string): Promise<Standing> {
  return orderStandings[(await boProxy.bo.getOrderById(orderId)).orderStatus];
}

const paidIf = (isPaid: boolean): Standing => (isPaid ? 'paid' : 'open');

async function readOwn(id: string): Promise<UserSubscriptionObject> {
  const own = (await boProxy.bo.getUserSubscriptions()).find(each => each.id === id);
  if (!own) throw new Error(ErrorType.UnknownError, `User subscription ${id} is not listed`);
  return own;
}

const readings: Record<Purchase['kind'], (purchase: Purchase) => Promise<Standing>> = {
  title: async ({orderId}) => (orderId ? readOrderStanding(orderId) : undefined),
  plan: async ({orderId}) => (orderId ? readOrderStanding(orderId) : undefined),
  gift: async ({id}) =>
    paidIf(
      (await boProxy.bo.getUserSubscriptions()).some(
        own => own.productId === id && own.isGift() && own.isActive(),
      ),
    ),
  async change({id, target}) {
    const {productId: current, changeToOrderId} = await readOwn(id);
    if (current === target || !changeToOrderId) return paidIf(current === target);
    return paidIf((await boProxy.bo.getOrderById(changeToOrderId)).productId === target);
  },
  discount: async ({id}) => paidIf((await readOwn(id)).voucher !== undefined),
  card: async ({id, target}) =>
    paidIf(
      (await boProxy.bo.getSubscriptionsPaymentInfo()).some(
        info => info.userSubscriptionId === id && String(info.customerPaymentMethodId) === target,
      ),
    ),
  product: async ({id}) => paidIf((await boProxy.bo.getProductById(id)).isEntitled),
  async bill({id}) {
    const bill = (await boProxy.bo.getSubscriptionPayments({})).find(each => each.id === id);
    return bill && billStandings[bill.status];
  },
};

/** Rejects when the back office cannot be asked. */
export async function readStanding(purchase: Purchase): Promise<Standing> {
  const standing = await readings[purchase.kind](purchase);
  return standing === 'refused' && purchase.wasRefused ? 'open' : standing;
}

/** Makes sure that a request which has long gone astray takes no money any more. Whether that is certain. */
export async function withdraw({kind, orderId}: Purchase): Promise<boolean> {
  if (kind !== 'plan' || !orderId) return true;
  try {
    const owned = await boProxy.bo.getUserSubscriptionsWithPaymentInfo();
    // The request has come: what it waits for, such as another card, its own tile asks for.
    if (!owned.some(({order, paymentInfo}) => order.id === orderId && paymentInfo))
      await boProxy.bo.cancelOrder(orderId);
    return true;
  } catch {
    return false;
  }
}
