import {useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useFunction, useSafeAwait} from '@/foundation/hooks';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';

/**
 * The plans that a wizard offers. It reads them anew when an order has shown that they are sold otherwise by now.
 * `round`: how often it has; what was worked out from the old ones is gone with them.
 */
export function usePlansForSale(
  given: SubscriptionObject,
  /** One of them is being paid for: it stays as it was confirmed. */
  isConfirmed: boolean,
  read = () => mw.subscriptions.getSubscriptionById(given.id),
) {
  const safeAwait = useSafeAwait();
  const [{subscription, round}, setPlans] = useState({subscription: given, round: 0});
  const take = (next: SubscriptionObject) => setPlans(last => ({subscription: next, round: last.round + 1}));
  useChangeEffect(() => take(given), [given]);
  const takeUnlessConfirmed = useFunction((next: SubscriptionObject) => {
    if (!isConfirmed) take(next);
  });
  const readAnew = useFunction(() =>
    safeAwait(read()).then(takeUnlessConfirmed, (error: unknown) =>
      Log.error('usePlansForSale', 'The plans could not be read anew', describeError(error)),
    ),
  );
  return {subscription, round, readAnew};
}
