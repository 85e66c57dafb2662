/*
 * Finds one of the user's subscriptions and pairs it with its own status and that of its payment.
 * Both exported functions share the same search and differ only in the condition they pass. They
 * reject rather than return undefined, so a caller has to handle failure.
 */
import {UserSubscriptionStatus, type SubscriptionStatus} from '@/foundation/domain';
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

/**
 * Reads the whole list anew at each call and takes the first match in the order it arrives.
 */
async function findWithFullStatus(
  isWanted: (each: UserSubscriptionObject) => boolean,
): Promise<UserSubscriptionFullStatus> {
  const userSubscription = (await mw.subscriptions.getUserSubscriptionsWithPaymentInfo()).find(isWanted);
  if (!userSubscription) throw new Error('No active main subscription');
  const {id, status, paymentInfo} = userSubscription;
  // Lacking payment info is accepted only for subscriptions that are known to have none; for
  // others it is an error.
  if (!paymentInfo && !isUserSubscriptionWithoutPaymentInfo(userSubscription))
    throw new Error(`No payment info for main user subscription with id=${id}`);
  // The payment's own status comes first. Where there is no payment info, the status is derived
  // from that of the subscription.
  return {
    status,
    paymentStatus: paymentInfo?.status ?? mapUserSubscriptionStatusToSubscriptionStatus(status),
    userSubscription,
  };
}

export const getUserSubscriptionWithFullStatusById = (id: string) =>
  findWithFullStatus(each => each.id === id);

/**
 * A suspended main subscription still counts as current; only a cancelled one is passed over.
 */
export const getCurrentMainSubscriptionWithFullStatus = () =>
  findWithFullStatus(
    ({status, subscription}) => status !== UserSubscriptionStatus.Cancelled && subscription.mainSubscription,
  );
