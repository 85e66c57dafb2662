/*
 * Finishes an Adyen purchase after the redirect back, with a waiting message on screen until the
 * ending is known. finish completes the payment, maps its status and, on success, gets hold of the
 * user subscription so that the result can name it. Whatever it throws goes to one handler that
 * logs the error and turns it into failure texts. The ending is then shown by
 * PurchaseSubscriptionResult.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {subscriptionPopupWidth} from '@/components/payments/shared/commonPopup';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {
  getAdyenValidationErrorMessage,
  getErrorCodeMessage,
} from '@/components/payments/shared/texts/paymentErrors';
import {WaitingMessage} from '@/components/payments/shared/WaitingMessage';
import {useSubscriptionPurchase} from '@/components/payments/subscription/hooks/useSubscriptionPurchase';
import {
  getFailureTexts,
  getInProgressTexts,
  getPurchaseTexts,
} from '@/components/payments/subscription/result/purchaseOutcome';
import {
  mapSubscriptionStatusToPurchaseStatus,
  PurchaseStatus,
  type SubscriptionPurchaseResult,
} from '@/components/payments/subscription/result/purchaseResult';
import {Log} from '@/foundation/core/log';
import {SubscriptionStatus} from '@/foundation/domain';
import {useSafeAwait} from '@/foundation/hooks';
import {AdyenValidationError} from '@/mw/payment/adyenTypes';
import {describeError} from '@/mw/payment/describeError';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {finishRedirectedPurchase} from '@/mw/payment/return/finishRedirectedPurchase';
import {ResumedPurchaseType, type ResumedRedirectedPurchase} from '@/mw/payment/return/resumeTypes';
import {PurchaseSubscriptionResult, type PurchaseEnd} from '../purchase/PurchaseSubscriptionResult';

type CloseResult = Pick<SubscriptionPurchaseResult, 'subscriptionStatus' | 'userSubscriptionId'>;

interface Props {
  resumedPurchase: ResumedRedirectedPurchase;
  onClose: (result: CloseResult) => void;
}

export function RedirectedPurchase({resumedPurchase, onClose}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {startSubscription, waitForCreatingUserSubscription} = useSubscriptionPurchase({
    paymentMethodId: PaymentMethodId.Adyen,
  });
  // Decides whether the waiting popup may be closed; see finish for when it changes.
  const [isPaid, setPaid] = useState(false);
  const [end, setEnd] = useState<PurchaseEnd>();

  const finish = async (): Promise<PurchaseEnd> => {
    // Thrown so that an error brought back by the redirect takes the same path as one that happens
    // while finishing.
    if (resumedPurchase.type === ResumedPurchaseType.Error) throw resumedPurchase.error;
    const started = await safeAwait(finishRedirectedPurchase(resumedPurchase.params, startSubscription));
    const {subscriptionStatus, userSubscriptionId, customerPaymentMethodType: paymentMethodType} = started;
    const status = mapSubscriptionStatusToPurchaseStatus(subscriptionStatus, paymentMethodType);
    // A payment without success has no user subscription to wait for, so its texts are returned
    // without a name or summary.
    if (status !== PurchaseStatus.Success) return getPurchaseTexts(status, undefined, t);
    // Must come before the wait below. The payment is through by now and creating the subscription
    // may take a while, so from here on the viewer can close the popup.
    setPaid(true);
    // Uses the user subscription that came with the result, or waits for it by its id. A failed
    // wait is swallowed on purpose: the payment has succeeded, and a rejection would show the
    // purchase as failed.
    const userSubscription =
      started.userSubscription ??
      (userSubscriptionId
        ? await waitForCreatingUserSubscription(userSubscriptionId).catch(() => undefined)
        : undefined);
    // Covers both a missing id and a failed wait; the viewer reads that the purchase is in
    // progress.
    if (!userSubscription) return getInProgressTexts(t);
    return {
      ...getPurchaseTexts(status, userSubscription.subscription.name, t),
      summary: {userSubscription, paymentMethodType},
    };
  };
  // Adyen validation errors have their own wording, and other errors are worded by their code.
  useStartOnce(resumedPurchase, () =>
    finish().then(setEnd, (error: unknown) => {
      Log.error('RedirectedPurchase', 'Error finishing the purchase', describeError(error));
      setEnd(
        getFailureTexts(
          error instanceof AdyenValidationError
            ? getAdyenValidationErrorMessage(error, t)
            : getErrorCodeMessage(error, t),
          t,
        ),
      );
    }),
  );

  // Started is reported only with a summary, because the id handed to the host comes from the user
  // subscription in it.
  const close = () =>
    onClose(
      end?.summary
        ? {
            subscriptionStatus: SubscriptionStatus.Started,
            userSubscriptionId: end.summary.userSubscription.id,
          }
        : {subscriptionStatus: SubscriptionStatus.Error},
    );
  if (end) return <PurchaseSubscriptionResult {...end} onClose={close} />;
  // Until the payment has succeeded the popup has neither actions nor a close handler, so it
  // offers no way to leave halfway.
  return (
    <SubscriptionPopup width={subscriptionPopupWidth} actions={[]} onModalClose={isPaid ? close : undefined}>
      <WaitingMessage text={t('payments.paymentProcessed')} />
    </SubscriptionPopup>
  );
}
