import type {SubscriptionStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {
  isUserSubscriptionWithoutPaymentInfo,
  mapUserSubscriptionStatusToSubscriptionStatus,
} from '@/mw/commerce/subscriptionPlans';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';

export interface UserSubscriptionFullStatus {
  status: UserSubscriptionStatus;
  paymentStatus: SubscriptionStatus;
  userSubscription: UserSubscriptionObject;
}

export async function getUserSubscriptionWithFullStatusById(id: string): Promise<UserSubscriptionFullStatus> {
  const userSubscription = (await mw.subscriptions.getUserSubscriptionsWithPaymentInfo()).find(
    each => each.id === id,
  );
  if (!userSubscription) throw new Error('No active main subscription');
  const {status, paymentInfo} = userSubscription;
  if (!paymentInfo && !isUserSubscriptionWithoutPaymentInfo(userSubscription))
    throw new Error(`No payment info for main user subscription with id=${id}`);
  return {
    status,
    paymentStatus: paymentInfo?.status ?? mapUserSubscriptionStatusToSubscriptionStatus(status),
    userSubscription,
  };
}
