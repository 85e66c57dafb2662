/*
 * Picks the translated title and description that go with the status of a subscription.
 */
import type {TFunction} from 'i18next';
import {UserSubscriptionStatus} from '@/foundation/domain';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

const texts = 'subscription.checkSubscriptionScreen';
/**
 * A status that is not listed here gets two empty texts.
 */
const names: Partial<Record<UserSubscriptionStatus, string>> = {
  [UserSubscriptionStatus.Suspended]: 'suspended',
  [UserSubscriptionStatus.Paused]: 'paused',
  [UserSubscriptionStatus.Cancelled]: 'cancelled',
};

export function getCheckSubscriptionInfoMessages(
  t: TFunction,
  purchaseAllowed: boolean,
  userSubscription: UserSubscriptionObject | undefined,
) {
  // No subscription reads as cancelled. Paused has a title alone, while suspended with purchases
  // allowed gives suspendedTitle and message.suspended.purchaseAllowed.
  const name = names[userSubscription?.status ?? UserSubscriptionStatus.Cancelled];
  return {
    title: name ? t(`${texts}.${name}Title`) : '',
    description:
      name && name !== 'paused'
        ? t(`${texts}.message.${name}.${purchaseAllowed ? 'purchaseAllowed' : 'purchaseNotAllowed'}`)
        : '',
  };
}
