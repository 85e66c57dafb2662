import {OrderStatus} from '@/foundation/domain';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

/** A subscription on offer, or one that the customer has. */
export type SubscriptionItem = SubscriptionObject | UserSubscriptionObject;

export const isUserSubscription = (item: SubscriptionItem): item is UserSubscriptionObject =>
  item instanceof UserSubscriptionObject;

export const getSubscriptionOf = (item: SubscriptionItem): SubscriptionObject =>
  isUserSubscription(item) ? item.subscription : item;

/** Its order was cancelled before anybody paid: there is nothing to manage, and it can be bought anew. */
const isAbandoned = (own: UserSubscriptionObject): boolean =>
  own.isSuspended() && own.order.orderStatus === OrderStatus.Canceled;

/** Another one would be refused, or run out beside it. */
const isLive = (own: UserSubscriptionObject): boolean => own.isActive() || own.isSuspended();

/** What is worth showing of both lists: the items of the main subscription, and the others. */
export function prepareSubscriptions(
  offered: readonly SubscriptionObject[] = [],
  owned: readonly UserSubscriptionObject[] = [],
): [main: SubscriptionItem[], others: SubscriptionItem[]] {
  const kept = owned.filter(
    own => !isAbandoned(own) && (own.subscription.mainSubscription || !own.isCancelled()),
  );
  const onOffer = offered.filter(
    ({id}) => !kept.some(own => own.subscription.id === id && (isLive(own) || own.isCancelled())),
  );
  const mainOnOffer = onOffer.filter(({mainSubscription}) => mainSubscription);
  const mainOwned = kept.filter(({subscription}) => subscription.mainSubscription);

  const areAllDormant = mainOnOffer.length === 0 && !mainOwned.some(isLive);
  const shownCancelled = areAllDormant ? mainOwned.find(own => own.isCancelled()) : undefined;
  const shownOwned = mainOwned.filter(own =>
    own.isCancelled() ? own === shownCancelled : !(own.isFree() && own.revoked),
  );
  return [
    [...mainOnOffer, ...shownOwned],
    [...onOffer, ...kept].filter(item => !getSubscriptionOf(item).mainSubscription),
  ];
}
