/*
 * Decides which single action a subscription tile offers and what its button says. Open purchases
 * are checked first, then whether the customer owns the subscription, and for an owned one its
 * payment state, cancellation and read-only state in that order. The label is derived from the
 * action.
 */
import type {TFunction} from 'i18next';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import type {OpenPurchase} from '@/mw/payment/openPurchases';
import {PurchaseFlowType} from '@/packages/brand/current';
import {getSubscriptionOf, isUserSubscription, type SubscriptionItem} from './prepareSubscriptions';
import {getUserSubscriptionInternalStatus, UserSubscriptionInternalStatus} from './subscriptionStatus';

/**
 * The values double as the last part of the translation keys under subscription.tile, so renaming
 * one means renaming its key. None is the exception, as it gets an empty label.
 */
export enum SubscriptionAction {
  Manage = 'manage',
  ViewPlans = 'viewPlans',
  Purchase = 'purchase',
  FinishPayment = 'finishPayment',
  Processing = 'processing',
  Restore = 'restore',
  None = 'none',
}

/** Whether a plan of the subscription, its order, or a change of it, is being paid for. */
export function isBeingPaidFor(item: SubscriptionItem, openPurchases: readonly OpenPurchase[]): boolean {
  const plans = getSubscriptionOf(item).products;
  const owned = isUserSubscription(item) ? item : undefined;
  return openPurchases.some(({kind, id, orderId}) => {
    // For these kinds the id is compared with that of the user subscription, so they never match
    // one that is merely on offer.
    if (kind === 'change' || kind === 'discount' || kind === 'card') return owned?.id === id;
    // The first bill is paid by the order of the subscription. Later ones concern it once they are owed.
    if (orderId && orderId === owned?.orderId && owned.status !== UserSubscriptionStatus.Active) return true;
    // Matching any plan of the subscription is enough, so buying one plan marks the whole tile as
    // being paid for.
    return (kind === 'plan' || kind === 'gift') && plans.some(plan => plan.id === id);
  });
}

export function getSubscriptionAction(
  item: SubscriptionItem,
  flowType: PurchaseFlowType,
  openPurchases: readonly OpenPurchase[] = [],
): SubscriptionAction {
  // This comes before every other rule, so a tile can't start a second payment while one is open.
  if (isBeingPaidFor(item, openPurchases)) return SubscriptionAction.Processing;
  const sells = flowType === PurchaseFlowType.Full || flowType === PurchaseFlowType.Message;
  const {subscriptionPurchasesEnabled} = mw.configuration;
  if (!isUserSubscription(item))
    return subscriptionPurchasesEnabled && sells ? SubscriptionAction.Purchase : SubscriptionAction.None;

  if (!mw.subscriptions.isUserSubscriptionManageAllowed(item)) return SubscriptionAction.None;
  if (!sells) return SubscriptionAction.ViewPlans;
  // No pending payments are passed, so the bank slip rule that depends on them doesn't take part
  // here.
  const internalStatus = getUserSubscriptionInternalStatus(item);
  if (internalStatus)
    return internalStatus === UserSubscriptionInternalStatus.Pending
      ? SubscriptionAction.Processing
      : SubscriptionAction.FinishPayment;
  if (item.isCancelled())
    return item.subscription.mainSubscription && subscriptionPurchasesEnabled
      ? SubscriptionAction.Purchase
      : SubscriptionAction.ViewPlans;
  if (item.isReadOnly()) return SubscriptionAction.ViewPlans;
  return item.revoked ? SubscriptionAction.Restore : SubscriptionAction.Manage;
}

export function getSubscriptionActionLabel(
  item: SubscriptionItem,
  flowType: PurchaseFlowType,
  t: TFunction,
  action = getSubscriptionAction(item, flowType),
): string {
  if (action === SubscriptionAction.None) return '';
  // A read-only subscription has no other plans to choose from the tile, so its label is about
  // details. A cancelled add-on gets the same action but keeps the usual label unless it is
  // read-only.
  const isOnlyViewed =
    action === SubscriptionAction.ViewPlans && isUserSubscription(item) && item.isReadOnly();
  return t(`subscription.tile.${isOnlyViewed ? 'viewDetails' : action}`);
}
