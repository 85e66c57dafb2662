import type {TFunction} from 'i18next';
import {mw} from '@/mw/mw';
import {PurchaseFlowType} from '@/packages/brand/current';
import {isUserSubscription, type SubscriptionItem} from './prepareSubscriptions';
import {getUserSubscriptionInternalStatus, UserSubscriptionInternalStatus} from './subscriptionStatus';

export enum SubscriptionAction {
  Manage = 'manage',
  ViewPlans = 'viewPlans',
  Purchase = 'purchase',
  FinishPayment = 'finishPayment',
  Processing = 'processing',
  Restore = 'restore',
  None = 'none',
}

export function getSubscriptionAction(
  item: SubscriptionItem,
  flowType: PurchaseFlowType,
): SubscriptionAction {
  const sells = flowType === PurchaseFlowType.Full || flowType === PurchaseFlowType.Message;
  const {subscriptionPurchasesEnabled} = mw.configuration;
  if (!isUserSubscription(item))
    return subscriptionPurchasesEnabled && sells ? SubscriptionAction.Purchase : SubscriptionAction.None;

  if (!mw.subscriptions.isUserSubscriptionManageAllowed(item)) return SubscriptionAction.None;
  if (!sells) return SubscriptionAction.ViewPlans;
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
): string {
  const action = getSubscriptionAction(item, flowType);
  if (action === SubscriptionAction.None) return '';
  const isOnlyViewed =
    action === SubscriptionAction.ViewPlans && isUserSubscription(item) && item.isReadOnly();
  return t(`subscription.tile.${isOnlyViewed ? 'viewDetails' : action}`);
}
