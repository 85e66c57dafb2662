import {useState} from 'react';
import {prepareSubscriptions} from '@/components/payments/subscription/tiles/prepareSubscriptions';
import {Log} from '@/foundation/core/log';
import {useAsyncRequest, useEventListener, useFunction, useIsScreenFocused} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';

const TAG = 'SettingsSubscriptionsScreen';

const orNone =
  (message: string) =>
  (error: unknown): never[] => {
    Log.error(TAG, message, describeError(error));
    return [];
  };

/** The subscriptions on offer and the customer's own, read whenever the screen comes into view. */
export function useSubscriptionLists() {
  const [round, setRound] = useState(0);
  const reload = useFunction(() => setRound(last => last + 1));
  const {data: [main = [], others = []] = [], isLoading} = useAsyncRequest(
    async () =>
      prepareSubscriptions(
        ...(await Promise.all([
          mw.subscriptions.getSubscriptions().catch(orNone('Get subscriptions error')),
          mw.subscriptions
            .getUserSubscriptionsWithPaymentInfo()
            .catch(orNone('Get user subscriptions with payment info error')),
        ])),
      ),
    [round],
    {enabled: !useIsScreenFocused().isScreenBlurred},
  );
  useEventListener(SubscriptionEvent.SubscriptionStatusTimerStarted, reload, mw.subscriptions);
  return {mainItem: main[0], otherItems: others, isLoading, reload};
}
