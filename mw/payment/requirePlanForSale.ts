import {Error, ErrorType} from '@/foundation/core/errors';
import {SubscriptionStatus, OrderStatus} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {isPaidLater} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {openPurchases} from './openPurchases';
import {NeverSentError} from './paymentOutcome';

/** The customer holds a slip or a voucher for it, which a counter takes until the order is cancelled. */
const isPaidAtCounter = ({order, paymentInfo}: UserSubscriptionObject): boolean =>
  order.orderStatus !== OrderStatus.Canceled &&
  paymentInfo?.status === SubscriptionStatus.CreationIncomplete &&
  isPaidLater(paymentInfo.customerPaymentMethodType);

type IsSame = (productId: string | undefined) => boolean;

/** Of a subscription, a customer has one plan: the others count as the same. */
export async function readSamePlans(productId: string): Promise<IsSame> {
  const subscriptions = await boProxy.bo.getSubscriptions();
  const plans = subscriptions.find(({products}) => products.some(({id}) => id === productId))?.products ?? [];
  return id => id === productId || plans.some(plan => plan.id === id);
}

/**
 * Rejects when the customer has such a plan, or is paying for it in this browser or at a counter. Who cannot be told what
 * he has is sold nothing. Gives his subscriptions.
 */
export async function requirePlanForSale(isSame: IsSame): Promise<UserSubscriptionObject[]> {
  const [owned, open] = await Promise.all([
    boProxy.bo.getUserSubscriptionsWithPaymentInfo(),
    openPurchases.list(),
  ]);
  if (owned.some(own => own.isActive() && !own.isFree() && isSame(own.productId)))
    throw new Error(ErrorType.PurchaseAlreadyAcquired, 'The plan is there already');
  const isPaidHere = open.some(
    ({kind, id, told}) => (kind === 'plan' || kind === 'gift') && told !== 'open' && isSame(id),
  );
  if (isPaidHere) void openPurchases.watch();
  if (isPaidHere || owned.some(own => isSame(own.productId) && isPaidAtCounter(own)))
    throw new NeverSentError();
  return owned;
}
