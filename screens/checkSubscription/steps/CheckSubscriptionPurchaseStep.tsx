/*
 * Loads the main subscription and hands its id to the purchase flow, with a spinner until the id
 * is there. The id is the only state. The host hears of a failed load through
 * onLoadMainSubscriptionError, and of the purchase itself from PurchaseSubscription.
 */
import {useState} from 'react';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import type {SubscriptionPurchaseResult} from '@/components/payments/subscription/result/purchaseResult';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {PurchaseSubscription} from '@/screens/settings/subscriptions/purchase/PurchaseSubscription';

const TAG = 'CheckSubscriptionPurchaseStep';

interface Props {
  onPurchased: (result: SubscriptionPurchaseResult) => void;
  onClose: () => void;
  onLoadMainSubscriptionError: (error: unknown) => void;
}

export function CheckSubscriptionPurchaseStep({onLoadMainSubscriptionError, ...callbacks}: Props) {
  const safeAwait = useSafeAwait();
  const [id, setId] = useState<string>();
  useStartOnce(TAG, async () => {
    try {
      setId((await safeAwait(mw.subscriptions.getMainSubscription())).id);
      Log.debug(TAG, 'Got main subscription');
    } catch (error) {
      Log.error(TAG, 'Could not get main subscription', describeError(error));
      // No id is set after a failure, so the spinner stays until the host replaces this step.
      onLoadMainSubscriptionError(error);
    }
  });
  return id ? (
    <PurchaseSubscription subscriptionId={id} {...callbacks} />
  ) : (
    <FullscreenActivityIndicator visible />
  );
}
