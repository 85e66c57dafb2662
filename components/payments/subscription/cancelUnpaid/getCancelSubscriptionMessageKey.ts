/*
 * Chooses the translation key for the question that is asked before a subscription is cancelled.
 * Only pending ones paid by bank slip or Oxxo have a text of their own.
 */
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {getUserSubscriptionInternalStatus, UserSubscriptionInternalStatus} from '../tiles/subscriptionStatus';

const pendingKeys = new Map<PaymentMethodType | undefined, string>([
  [PaymentMethodType.BoletoBancario, 'confirmCancelPendingSubscriptionBankSlip'],
  [PaymentMethodType.Oxxo, 'confirmCancelPendingSubscriptionOxxo'],
]);

/** What is already on its way through a bank slip or a till cannot be refunded. */
export function getCancelSubscriptionMessageKey(userSubscription: UserSubscriptionObject): string {
  const isPending =
    getUserSubscriptionInternalStatus(userSubscription) === UserSubscriptionInternalStatus.Pending;
  // Another method, or no payment info, finds nothing in the map and gets the general text: a
  // pending card subscription ends with `confirmCancelSubscription`.
  const key = isPending
    ? pendingKeys.get(userSubscription.paymentInfo?.customerPaymentMethodType)
    : undefined;
  return `subscription.cancelSubscription.${key ?? 'confirmCancelSubscription'}`;
}
