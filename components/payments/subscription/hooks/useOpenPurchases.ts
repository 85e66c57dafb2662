/*
 * Follows the record of open purchases while the screen is focused, and answers from it whether a
 * plan is being paid for.
 */
import {useState} from 'react';
import {useAsyncRequest, useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {openPurchases, type OpenPurchase} from '@/mw/payment/openPurchases';
import {isBeingPaidFor} from '../tiles/subscriptionActions';

/**
 * One shared array for "nothing": setting it again leaves the state identical, so React has
 * nothing new to draw.
 */
const none: readonly OpenPurchase[] = [];

/** What is being paid for, in this tab or another. */
export function useOpenPurchases(): readonly OpenPurchase[] {
  const {isScreenBlurred} = useIsScreenFocused();
  const [open, setOpen] = useState(none);
  // A blurred screen does not observe; it keeps the last list until it is focused again.
  useLazyEffect(
    () =>
      isScreenBlurred ? undefined : openPurchases.observe(found => setOpen(found.length > 0 ? found : none)),
    [isScreenBlurred],
  );
  return open;
}

/** Also a gift of one. */
const isOfPlan = ({kind, target}: OpenPurchase) => kind === 'plan' || (kind === 'gift' && Boolean(target));

export const useIsPlanBeingPaid = (): boolean => useOpenPurchases().some(isOfPlan);

/** Also what is owed for the one that he has. An add-on is none. */
export function useIsMainPlanBeingPaid(own: UserSubscriptionObject | undefined): boolean {
  const all = useOpenPurchases();
  const open = all.filter(isOfPlan);
  // The product ids of all add-ons, read only once some plan is being paid for.
  const {data: addOns, error} = useAsyncRequest(
    async () =>
      (await mw.subscriptions.getSubscriptions())
        .filter(({mainSubscription}) => !mainSubscription)
        .flatMap(({products}) => products.map(({id}) => id)),
    [],
    {enabled: open.length > 0},
  );
  if (own && isBeingPaidFor(own, all)) return true;
  // While the add-ons are loading the answer is no. If they cannot be read, an open plan counts as
  // a main one.
  return open.some(({id}) => (addOns ? !addOns.includes(id) : error !== undefined));
}
