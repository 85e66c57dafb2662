/*
 * Reads the plans, the order and the payment status of one user subscription, and can read the
 * subscription itself anew. Everything depends on the `userSubscription` object: when `reload`
 * replaces it, the other three are read again. Only the plans are essential, and their failure is
 * reported through `onFailed`.
 */
import {useState} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {Log} from '@/foundation/core/log';
import {
  useAsyncRequest,
  useFunction,
  useLazyEffect,
  usePropsDependentState,
  useSafeAwait,
} from '@/foundation/hooks';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';

const TAG = 'SubscriptionManagementWizard';

interface Options {
  userSubscription: UserSubscriptionObject;
  onLoaded: (() => void) | undefined;
  /** Without its plans there is nothing to manage. */
  onFailed: () => void;
}

/** All that the options of the wizard need to know of a subscription. */
export function useManagedSubscription({userSubscription: given, onLoaded, onFailed}: Options) {
  const safeAwait = useSafeAwait();
  // Starts as the host's object and is replaced by what `reload` reads.
  const [userSubscription, setUserSubscription] = usePropsDependentState(given);
  const [subscription, setSubscription] = useState<SubscriptionObject>();
  const {id, orderId} = userSubscription;

  // `onLoaded` runs after a failure as well, so a host that waits for it is not left waiting.
  const report = useFunction((hasFailed: boolean) => {
    if (hasFailed) onFailed();
    onLoaded?.();
  });
  // A failure is logged and becomes undefined. Plans read earlier stay in the state then, but
  // `onFailed` is called all the same.
  const loadPlans = async () => {
    const loaded = await safeAwait(
      mw.subscriptions
        .getSubscriptionWithAllProducts(userSubscription.subscription.id, id)
        .catch((error: unknown) => {
          Log.error(TAG, `Error getting the plans of user subscription ${id}`, describeError(error));
          return undefined;
        }),
    );
    if (loaded) setSubscription(loaded);
    report(!loaded);
  };
  useLazyEffect(() => void loadPlans(), [userSubscription]);

  // The wizard draws a flow only while there is an order, so losing it during a new read would
  // take an open flow off the screen.
  const {data: order} = useScreenData(() => mw.catalog.getOrderById(orderId), [userSubscription], {
    keepsLast: true,
  });
  // A failed read is only a warning and leaves undefined, with which the wizard's own rule offers
  // no retry.
  const {data: paymentStatus} = useAsyncRequest(
    () =>
      mw.subscriptions.getUserSubscriptionPaymentStatus(id).catch((error: unknown) => {
        Log.warn(TAG, 'Error getting paymentStatus', describeError(error));
        return undefined;
      }),
    [userSubscription],
  );

  /** After a flow that may have changed its card or its voucher. */
  const reload = () =>
    safeAwait(mw.subscriptions.getUserSubscriptionsWithPaymentInfoById(id)).then(
      setUserSubscription,
      loadPlans,
    );

  // If `reload` cannot read the subscription it reads the plans instead, so a caller that chains
  // on it still gets its turn.
  return {userSubscription, subscription, order, paymentStatus, reload};
}
