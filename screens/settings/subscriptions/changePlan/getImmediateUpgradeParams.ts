/*
 * Decides whether a change of plan takes effect at once and, if so, gathers the offer and the
 * proration for it. Both products are looked up in the subscription and their levels compared;
 * unless the selected one is higher, the result is undefined and getProration is not called. A
 * product or offer that cannot be found is thrown as a ChangePlanError, because undefined already
 * stands for a change that waits.
 */
import {getCurrentProduct} from '@/components/payments/subscription/tiles/currentProduct';
import {getSubscriptionProductOffer} from '@/mw/commerce/subscriptionPlans';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {ChangePlanError, ChangePlanErrorType, type ImmediateUpgradeParams} from './changePlanTypes';

interface Change {
  subscription: SubscriptionObject;
  userSubscription: UserSubscriptionObject;
  selectedProductId: string;
  voucherCode?: string | undefined;
}

/**
 * Equal levels do not count as higher, and neither does a comparison in which one level is
 * missing: 3 against 2 gives true, 2 against 2 or undefined against 2 gives false.
 */
export function isHigherPlan(plan: ProductObject | undefined, than: ProductObject | undefined): boolean {
  const level = plan?.parent?.relation.level;
  const lower = than?.parent?.relation.level;
  return level !== undefined && lower !== undefined && level > lower;
}

/** A free subscription has no currency yet. */
export const getPlanCurrency = (userSubscription: UserSubscriptionObject): string | undefined =>
  userSubscription.isFree() ? undefined : userSubscription.order.currency;

/** What a move to a higher plan costs now; nothing for a change that waits for the next period. */
export async function getImmediateUpgradeParams({
  subscription,
  userSubscription,
  selectedProductId,
  voucherCode,
}: Change): Promise<ImmediateUpgradeParams | undefined> {
  const {id, productId} = userSubscription;
  const missing = (message: string) => new ChangePlanError(ChangePlanErrorType.InsufficentData, message);
  const current = getCurrentProduct(userSubscription, subscription);
  if (!current) throw missing(`Current product ${productId} of user subscription ${id} not found`);
  const selected = subscription.products.find(product => product.id === selectedProductId);
  if (!selected) throw missing(`New product ${selectedProductId} for user subscription ${id} not found`);
  if (!isHigherPlan(selected, current)) return undefined;

  const offer = getSubscriptionProductOffer(
    subscription,
    selectedProductId,
    getPlanCurrency(userSubscription),
  );
  if (!offer)
    throw missing(
      `Offer for selected product ${selectedProductId} not found in subscription ${subscription.id}`,
    );
  // Nothing has been paid that could be set off, so no request is made. The proration object must
  // still be there, since updateUserSubscription takes its presence as the sign of an immediate
  // change.
  if (userSubscription.isFree()) return {offer, proration: {prorationAmount: 0}};
  const proration = await mw.subscriptions.getProration({
    productId: selectedProductId,
    userSubscriptionId: id,
    amount: offer.price,
    currency: offer.currency,
    code: voucherCode,
  });
  return {offer, proration};
}
