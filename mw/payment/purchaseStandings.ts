import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus, PaymentStatus} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import type {Purchase} from './openPurchases';
import {PurchaseMethod} from './PaymentMethod';

/**
 * What the back office says of the money; nothing when it says nothing. `taken`: the bank has it, and the order waits to
 * be told.
 */
export type Standing = 'paid' | 'processing' | 'taken' | 'open' | 'refused' | undefined;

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
  async title({orderId, paymentId, wasRefused}) {
    const standing = orderId ? await readOrderStanding(orderId) : undefined;
    const isUntold = standing === 'open' || (standing === 'refused' && wasRefused);
    return isUntold && paymentId && (await boProxy.bo.getPaymentStatus(paymentId)) === PaymentStatus.Success
      ? 'taken'
      : standing;
  },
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

/** Whether another order has given the title, as on another device. One that is rented can still be bought to keep. */
export async function isTitleThere(id: string, isRental: boolean): Promise<boolean> {
  const {contents} = await boProxy.bo.getTitleById(id);
  return contents.some(content => content.isBought() || (isRental && content.isRented()));
}

const refusals = new Set([ErrorType.TransactionFailed, ErrorType.OrderNotFound, ErrorType.OrderInvalidState]);

/** The back office says that an order was not paid; anything else that fails says nothing of its money. */
export const isOrderRefusal = (error: unknown): boolean => error instanceof Error && refusals.has(error.type);

/** Delivers a title whose payment no screen has followed to its end. Whether it was paid. */
async function deliver({id, wasRefused}: Purchase, orderId: string): Promise<boolean> {
  const media = new TitleObject(id);
  const orderStatus = wasRefused ? OrderStatus.PaymentFailed : undefined;
  try {
    // The order knows its own method; this one only says that it was paid by card.
    await boProxy.bo.purchase(PurchaseMethod.Stripe, {orderId, media, orderStatus});
    return true;
  } catch (error) {
    if (isOrderRefusal(error)) return false;
    throw error;
  }
}

async function concludeTitle(purchase: Purchase, orderId: string, standing: Standing) {
  const isPaid = standing !== 'refused' && (await deliver(purchase, orderId));
  // Who pays an order again may want to do so once more.
  if (isPaid || purchase.wasRefused) return;
  // Another tab may still offer to confirm it.
  await boProxy.bo.cancelOrder(orderId).catch((error: unknown) => {
    // What has failed for good cannot be cancelled either.
    if (standing !== 'refused' || !isOrderRefusal(error)) throw error;
  });
}

async function concludePlan(orderId: string) {
  const owned = await boProxy.bo.getUserSubscriptionsWithPaymentInfo();
  // The request has come: what it waits for, such as another card, its own tile asks for.
  if (!owned.some(({order, paymentInfo}) => order.id === orderId && paymentInfo))
    await boProxy.bo.cancelOrder(orderId);
}

/**
 * Ends what no request is under way for any more: a title that was paid is delivered, and anything else takes no money
 * from now on. Whether that is certain.
 */
export async function conclude(purchase: Purchase, standing: Standing): Promise<boolean> {
  const {kind, orderId} = purchase;
  try {
    if (orderId && kind === 'title') await concludeTitle(purchase, orderId, standing);
    if (orderId && kind === 'plan' && standing !== 'refused') await concludePlan(orderId);
    return true;
  } catch {
    return false;
  }
}
