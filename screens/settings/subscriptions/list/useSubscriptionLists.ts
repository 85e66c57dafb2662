import {useState} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {useOpenPurchases} from '@/components/payments/subscription/hooks/useOpenPurchases';
import {prepareSubscriptions} from '@/components/payments/subscription/tiles/prepareSubscriptions';
import {Log} from '@/foundation/core/log';
import {useEventListener, useFunction} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';

/**
 * The subscriptions on offer and the customer's own, read whenever the screen comes into view or a purchase has ended.
 * Without his own nothing is on offer: he may have it.
 */
export function useSubscriptionLists() {
  const [round, setRound] = useState(0);
  const reload = useFunction(() => setRound(last => last + 1));
  const openPurchases = useOpenPurchases();
  const {data, isLoading, error} = useScreenData(
    async () => {
      const reading = mw.subscriptions.getUserSubscriptionsWithPaymentInfo();
      const [offered, owned] = await Promise.all([
        mw.subscriptions.getSubscriptions().catch(async (failure: unknown) => {
          // What the customer has is shown also when nothing can be offered.
          if ((await reading).length === 0) throw failure;
          Log.error('useSubscriptionLists', 'Get subscriptions error', describeError(failure));
          return [];
        }),
        reading,
      ]);
      // With the lists, so that what has just been bought is not on offer until they are read anew.
      return {groups: prepareSubscriptions(offered, owned), openPurchases};
    },
    [round, openPurchases],
    {keepsLast: true},
  );
  const [main = [], others = []] = data?.groups ?? [];
  useEventListener(SubscriptionEvent.SubscriptionStatusTimerStarted, reload, mw.subscriptions);
  return {
    mainItem: main[0],
    otherItems: others,
    openPurchases: data?.openPurchases,
    isLoading,
    hasFailed: Boolean(error),
    reload,
  };
}
