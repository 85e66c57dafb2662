/*
 * Asks what ending a subscription would bring, but only while `isEnabled` is set. A failed request
 * is logged and gives undefined, so callers see no error.
 */
import {Log} from '@/foundation/core/log';
import {useAsyncRequest} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';

/** What ending a subscription today would refund. */
export function useUnsubscribePreview({
  userSubscriptionId,
  isEnabled,
}: {
  userSubscriptionId: string;
  isEnabled: boolean;
}) {
  const {data, isLoading} = useAsyncRequest(
    () =>
      mw.subscriptions.getUnsubscribePreview(userSubscriptionId).catch((error: unknown) => {
        Log.error('useUnsubscribePreview', 'getUnsubscribePreview failed', describeError(error));
        return undefined;
      }),
    [userSubscriptionId],
    {enabled: isEnabled},
  );
  // An undefined preview may mean not asked, still loading or failed; `isFetchingData` sets only
  // the loading apart.
  return {isFetchingData: isLoading, unsubscribePreview: data};
}
