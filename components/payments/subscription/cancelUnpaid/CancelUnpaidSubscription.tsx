/*
 * Loads a subscription, asks the customer to confirm and then cancels it, telling the owner
 * through the callbacks how it ended. A failed cancellation does not settle the matter: the
 * subscription is read again, and its present state decides between activated, cancelled and
 * failed. The checks at the end turn the state into one view at a time, and their order matters.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {MessagePopup} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {Log} from '@/foundation/core/log';
import {OrderStatus} from '@/foundation/domain';
import {useAsyncRequest, useSafeAwait} from '@/foundation/hooks';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {useSingleFlight} from '../../shared/hooks/useSingleFlight';
import {UnexpectedErrorPopup} from '../../shared/oxxo/UnexpectedErrorPopup';
import {getCancelSubscriptionMessageKey} from './getCancelSubscriptionMessageKey';

const TAG = 'CancelUnpaidSubscription';

interface Props {
  userSubscriptionId: string;
  /** The payment has arrived meanwhile. */
  onSubscriptionActivated: (userSubscription: UserSubscriptionObject) => void;
  onSubscriptionCancelled: () => void;
  /** Also after an error. */
  onSubscriptionCancellationAborted: () => void;
}

/** Gives up a subscription whose bank slip or Oxxo receipt was never paid. */
export function CancelUnpaidSubscription({
  userSubscriptionId: id,
  onSubscriptionActivated,
  onSubscriptionCancelled,
  onSubscriptionCancellationAborted: abort,
}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [hasFailed, setFailed] = useState(false);
  const [activated, setActivated] = useState<UserSubscriptionObject>();
  // Serves the first load and the second look after a failed cancellation. A failed load is logged
  // and becomes `undefined`, so callers handle a missing subscription instead of an exception.
  const read = () =>
    mw.subscriptions.getUserSubscriptionsWithPaymentInfoById(id).catch((error: unknown) => {
      Log.error(TAG, `Error loading user subscription ${id}`, describeError(error));
      return undefined;
    });
  const {data: userSubscription, isLoading} = useAsyncRequest(read, [id]);

  const [cancel, isCancelling] = useSingleFlight(async (unpaid: UserSubscriptionObject) => {
    Log.info(TAG, `Cancelling unpaid user subscription ${id}`);
    try {
      await safeAwait(mw.subscriptions.cancelUnpaidUserSubscription(unpaid));
      onSubscriptionCancelled();
    } catch (error) {
      // The cancellation may have failed because the payment came first, or because the order is
      // cancelled already. Only a fresh reading tells these apart from a real failure.
      const current = await safeAwait(read());
      Log.warn(
        TAG,
        `Could not cancel user subscription ${id}`,
        current?.status,
        current?.order.orderStatus,
        describeError(error),
      );
      // An active subscription is kept in state, and the owner hears of it only when the customer
      // closes the message. A cancelled order counts as success. All else ends in the error popup,
      // also when the second reading failed and `current` is undefined.
      if (current?.isActive()) setActivated(current);
      else if (current?.order.orderStatus === OrderStatus.Canceled) onSubscriptionCancelled();
      else setFailed(true);
    }
  });

  // Stands before the other views because `userSubscription` is still loaded here, and the
  // question would otherwise be asked again.
  if (activated) {
    return (
      <MessagePopup
        visible
        message={t('registration.cancelSubscription.cancelSubscriptionAlreadyActiveNotPossible')}
        onClose={() => onSubscriptionActivated(activated)}
      />
    );
  }
  if (isLoading || isCancelling) return <FullscreenActivityIndicator visible />;
  // `hasFailed` is never reset, so after a failure the only way on is `abort`. A first load
  // without a result ends here too.
  if (hasFailed || !userSubscription) return <UnexpectedErrorPopup onClose={abort} />;
  return (
    <MessagePopup
      visible
      message={t(getCancelSubscriptionMessageKey(userSubscription))}
      positiveLabel={t('subscription.cancelSubscription.cancelSubscription')}
      negativeLabel={t('common.back')}
      onPositive={() => cancel(userSubscription)}
      onNegative={abort}
      onModalClose={abort}
    />
  );
}
