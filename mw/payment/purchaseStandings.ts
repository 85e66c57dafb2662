import {int32Hash} from '@/foundation/core/encoding';
import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import type {Purchase} from './openPurchases';
import {PaymentMethodId, PurchaseMethod} from './PaymentMethod';
import {judge, type Outcome} from './paymentOutcome';
import type {Standing} from './settling';

interface Reading {
  standing: Standing | undefined;
  /** In which words the back office says so. The same words as before a purchase tell nothing of it. */
  words?: string | undefined;
}

async function readOwn(id: string): Promise<UserSubscriptionObject> {
  const own = (await boProxy.bo.getUserSubscriptions()).find(each => each.id === id);
  if (!own) throw new Error(ErrorType.UnknownError, `User subscription ${id} is not listed`);
  return own;
}

const paidIf = (isPaid: boolean): Outcome => (isPaid ? 'paid' : 'open');

/** A code is spent with its order. `productId`: only of a code for that. */
export async function findRedeemed(productId: string | undefined): Promise<OrderObject | undefined> {
  const {content} = await boProxy.bo.getOrderList({sort: true, size: 10});
  return content
    .flatMap(({order}) => order ?? [])
    .find(
      order =>
        order.paymentMethodId === PaymentMethodId.Voucher && (!productId || order.productId === productId),
    );
}

async function readOrder({orderId}: Purchase): Promise<Reading> {
  if (!orderId) return {standing: undefined};
  const {orderStatus} = await boProxy.bo.getOrderById(orderId);
  return {standing: judge(orderStatus), words: orderStatus};
}

const readings: Record<Purchase['kind'], (purchase: Purchase) => Promise<Reading>> = {
  async title(purchase) {
    const reading = await readOrder(purchase);
    if (!purchase.paymentId || reading.standing === 'paid') return reading;
    const payment = judge(await boProxy.bo.getPaymentStatus(purchase.paymentId));
    if (payment === 'paid') return {standing: 'taken'};
    return payment === 'refused' ? {standing: payment} : reading;
  },
  async plan(purchase) {
    if (purchase.orderId) return readOrder(purchase);
    // What costs nothing is there as soon as it is ordered.
    const own = (await boProxy.bo.getUserSubscriptions()).find(
      each => each.productId === purchase.id && each.isActive(),
    );
    return {standing: paidIf(own !== undefined), words: own?.id};
  },
  async gift({target}) {
    const order = await findRedeemed(target);
    return {standing: paidIf(order !== undefined), words: order?.id};
  },
  async change({id, target}) {
    const {productId: current, changeToOrderId} = await readOwn(id);
    if (current === target || !changeToOrderId) return {standing: paidIf(current === target)};
    return {standing: paidIf((await boProxy.bo.getOrderById(changeToOrderId)).productId === target)};
  },
  async discount({id}) {
    const {voucher} = await readOwn(id);
    return {standing: paidIf(voucher !== undefined), words: voucher && String(int32Hash(voucher.code))};
  },
  async card({id, target}) {
    const info = (await boProxy.bo.getSubscriptionsPaymentInfo()).find(
      each => each.userSubscriptionId === id && String(each.customerPaymentMethodId) === target,
    );
    const paymentStatus = info?.extraParameters.paymentStatus;
    // A running plan stays started, whatever the bank says of its new card.
    const isUnconfirmed = ['open', 'refused'].includes(judge(paymentStatus) ?? '');
    return {
      standing: paidIf(judge(info?.status) === 'paid' && !isUnconfirmed),
      // Until it has paid what is owed, the subscription is as it was before.
      words: info && `${info.status} ${paymentStatus}`,
    };
  },
  async product({id}) {
    const {isEntitled} = await boProxy.bo.getProductById(id);
    return {standing: paidIf(isEntitled), words: String(isEntitled)};
  },
  async bill({id}) {
    const status = (await boProxy.bo.getSubscriptionPayments({})).find(each => each.id === id)?.status;
    return {standing: judge(status), words: status};
  },
};

/** What the back office says before a purchase is sent. */
export const readWords = async (purchase: Purchase): Promise<string | undefined> =>
  (await readings[purchase.kind](purchase)).words;

/** Rejects when the back office cannot be asked. */
export async function readStanding(purchase: Purchase): Promise<Standing | undefined> {
  const {standing, words} = await readings[purchase.kind](purchase);
  const isOld = words !== undefined && words === purchase.before;
  return isOld && standing !== 'processing' ? 'open' : standing;
}

const orderRefusals = new Set([
  ErrorType.TransactionFailed,
  ErrorType.OrderNotFound,
  ErrorType.OrderInvalidState,
]);

/** The back office says of an order itself that it was not paid; whatever else fails says nothing of its money. */
export const isOrderRefusal = (error: unknown): boolean =>
  error instanceof Error && orderRefusals.has(error.type);

const toOrderStatus = (text: string | undefined) =>
  Object.values(OrderStatus).find(status => status === text);

/** Tells a title's order that it is paid. Whether it was; rejects while that is not known. */
export async function deliver({id, orderId, before}: Purchase): Promise<boolean> {
  const media = new TitleObject(id);
  try {
    // The order knows its own method; this one only says that it was paid by card.
    await boProxy.bo.purchase(PurchaseMethod.Stripe, {orderId, media, orderStatus: toOrderStatus(before)});
    return true;
  } catch (error) {
    if (isOrderRefusal(error)) return false;
    throw error;
  }
}

/** Sees to it that nobody can pay for it any more. `isReplaced`: by another try. Whether that is certain. */
export async function withdraw(purchase: Purchase, isReplaced = false): Promise<boolean> {
  const {kind, orderId} = purchase;
  if (!orderId || (kind !== 'title' && kind !== 'plan')) return true;
  try {
    const mayStay = kind === 'plan' && !isReplaced;
    const owned = mayStay ? await boProxy.bo.getUserSubscriptions() : [];
    // What the back office lists waits for its customer, and its own tile asks for it.
    if (!owned.some(({order}) => order.id === orderId)) await boProxy.bo.cancelOrder(orderId);
    return true;
  } catch (error) {
    // What has failed for good cannot be cancelled either.
    return isOrderRefusal(error) && (await readStanding(purchase).catch(() => undefined)) === 'refused';
  }
}
