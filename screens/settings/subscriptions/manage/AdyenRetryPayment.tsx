/*
 * Finds the open bill of a subscription, offers it for payment and ends in a notice. A payment
 * handed over by the host is used as it was at mounting; otherwise usePendingPayments looks for
 * one. Success and failure both tell the host first and then set outcomeKey, which replaces the
 * form with the notice, and closing that notice leads back to the tile.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import {WaitingMessage} from '@/components/payments/shared/WaitingMessage';
import {usePendingPayments} from '@/components/payments/subscription/hooks/usePendingPayments';
import {
  getBillToPay,
  PayForBillingPopup,
} from '@/components/payments/subscription/methods/adyen/PayForBillingPopup';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useEffectOnce} from '@/foundation/hooks';
import {describeError} from '@/mw/payment/describeError';
import {ResumeType} from '@/mw/payment/return/resumeTypes';
import type {WizardFlowProps} from './wizardTypes';

const TAG = 'AdyenRetryPayment';

/** Pays the open bill of a subscription. */
export function AdyenRetryPayment({
  userSubscription,
  pendingPayment: givenPayment,
  returnUrlParams,
  backToUserSubscriptionTile: leave,
  onRetryPaymentResult,
}: WizardFlowProps) {
  const {t} = useTranslation();
  const [isProcessing, setProcessing] = useState(false);
  const [outcomeKey, setOutcomeKey] = useState<string>();

  // The type is written globalThis.Error because the imported Error hides the global one in this
  // module.
  const fail = (error: globalThis.Error) => {
    Log.error(TAG, 'Error retrying payment', describeError(error));
    onRetryPaymentResult?.(error);
    setOutcomeKey('payments.method.unexpectedError');
  };
  const succeed = () => {
    onRetryPaymentResult?.();
    setOutcomeKey('payments.method.authorizationProcedureFinished');
  };

  // The host's payment is gone once it is paid; the result still needs its popup.
  const [openedWith] = useState(givenPayment);
  // A search without a result goes through fail, so the host hears of it and the customer sees a
  // notice.
  const failToFind = () => fail(new Error(ErrorType.UnknownError, 'pendingPayment is not defined'));
  // With a payment from the host the hook gets no subscription, so there is nothing for it to look
  // up.
  const found = usePendingPayments({
    userSubscription: openedWith ? undefined : userSubscription,
    onNoPendingPayment: failToFind,
    onError: failToFind,
  });
  const payment = openedWith ?? found.pendingPayment;
  useEffectOnce(() => {
    if (!openedWith && !found.isNearEnd) failToFind();
  });

  // The outcome is checked before the payment: a failed search has no payment either and would
  // otherwise show the activity indicator for good.
  if (outcomeKey) return <NoticePopup message={t(outcomeKey)} onClose={leave} />;
  if (!payment) return <FullscreenActivityIndicator visible />;
  // The host's returnUrlParams are spread last, so an entry of theirs named subscriptionId or
  // paymentId replaces the one set here.
  return (
    <>
      <PayForBillingPopup
        {...getBillToPay(payment.id, payment.userSubscription)}
        price={payment.amount}
        currency={payment.currency}
        resumeType={ResumeType.RecurringPayment}
        returnUrlParams={{subscriptionId: userSubscription.id, paymentId: payment.id, ...returnUrlParams}}
        onProcessing={setProcessing}
        onSuccess={succeed}
        onError={fail}
        onClose={leave}
      />
      <NoticePopup visible={isProcessing} onClose={leave}>
        <WaitingMessage text={t('subscription.retryPayment.processingPayment')} />
      </NoticePopup>
    </>
  );
}
