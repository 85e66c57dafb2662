import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

export enum SubscriptionEvent {
  RenewSubscriptionRequired = 'RenewSubscriptionRequired',
  SubscriptionStatusValid = 'SubscriptionStatusValid',
  SubscriptionStatusTimerStarted = 'SubscriptionStatusTimerStarted',
}

export enum ReasonForCheckingSubscription {
  RenewSubscriptionAfterLoginRequired = 'RenewSubscriptionAfterLoginRequired',
  RenewSubscriptionAfterStatusChangeRequired = 'RenewSubscriptionAfterStatusChangeRequired',
}

interface RenewSubscriptionRequest {
  reasonForCheckingSubscription: ReasonForCheckingSubscription;
  /** The main subscription, where there is one that is not valid. */
  userSubscription?: UserSubscriptionObject;
}

export interface SubscriptionEvents {
  /** Without payload when the main subscription was unsubscribed. */
  [SubscriptionEvent.RenewSubscriptionRequired]: RenewSubscriptionRequest | undefined;
  /** Without a subscription where none is needed; without payload where access is granted without one. */
  [SubscriptionEvent.SubscriptionStatusValid]:
    {userSubscription: UserSubscriptionObject | undefined} | undefined;
  [SubscriptionEvent.SubscriptionStatusTimerStarted]: void;
}
