/*
 * Leads through cancelling a subscription: a question with its options, the call that ends it, and
 * a notice with the outcome. The refund token carries the customer's choice from the options to
 * endSubscription and later decides which notice is shown. Where the purchase flow works by
 * message, a request to call customer service takes the place of all this. The host learns the
 * result only when the last notice is closed, just before the wizard closes.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {popupDefaultActions} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {commonPopupWidth} from '@/components/payments/shared/commonPopup';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {getCancelSubscriptionMessageKey} from '@/components/payments/subscription/cancelUnpaid/getCancelSubscriptionMessageKey';
import type {ErrorType} from '@/foundation/core/errors';
import {useSafeAwait} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {PurchaseFlowType} from '@/packages/brand/current';
import {getCheckSubscriptionInfoMessages} from '@/screens/checkSubscription/steps/getCheckSubscriptionInfoMessages';
import {CancelSubscriptionOptions} from './CancelSubscriptionOptions';
import {endSubscription} from './endSubscription';
import {useUnsubscribePreview} from './useUnsubscribePreview';
import {defaultCloseResult, type WizardFlowProps} from './wizardTypes';

const {margins} = dimensions;

const styles = createStyles({question: {gap: margins.large, marginVertical: margins.large}});

/**
 * ConfirmCancelSubscription leads to Result, and Result may lead on to Ended. CallCustomerService
 * leads nowhere but out.
 */
export enum CancelSubscriptionStep {
  CallCustomerService,
  ConfirmCancelSubscription,
  Result,
  /** The service has shut with the main subscription. */
  Ended,
}

type Props = Pick<
  WizardFlowProps,
  'visible' | 'userSubscription' | 'closeWizard' | 'onCancelSubscriptionResult'
> & {enableSubscriptionRefund?: boolean};

/** Ends a subscription with its period, or today with a refund. */
export function CancelSubscription({
  visible,
  userSubscription,
  closeWizard,
  onCancelSubscriptionResult,
  enableSubscriptionRefund = false,
}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  // Chosen once, at mounting; a later change of the configuration does not move an open wizard to
  // another step.
  const [step, setStep] = useState(() =>
    mw.configuration.purchaseFlowType === PurchaseFlowType.Message
      ? CancelSubscriptionStep.CallCustomerService
      : CancelSubscriptionStep.ConfirmCancelSubscription,
  );
  // Undefined means cancelling at the end of the period, which is therefore the choice the popup
  // opens with. A token means cancelling today with a refund.
  const [refundToken, setRefundToken] = useState<string>();
  const [error, setError] = useState<ErrorType>();
  // The preview is enabled only if the host allows refunds and the subscription qualifies. Without
  // it no token can be picked, and the end of the period remains the single option.
  const preview = useUnsubscribePreview({
    userSubscriptionId: userSubscription.id,
    isEnabled: enableSubscriptionRefund && mw.subscriptions.isRefundAllowed(userSubscription),
  });
  // The awaited value is itself the error, undefined standing for success. It is stored before the
  // step changes, so the notice does not appear with an outcome that is still open.
  const [confirm, isCancelling] = useSingleFlight(async () => {
    setError(await safeAwait(endSubscription(userSubscription, refundToken, safeAwait)));
    setStep(CancelSubscriptionStep.Result);
  });
  // Wrapped so that no argument of a popup callback reaches closeWizard as a close result.
  const close = () => closeWizard();

  if (step === CancelSubscriptionStep.CallCustomerService)
    return <NoticePopup visible={visible} message={t('subscription.callToChangeMessage')} onClose={close} />;
  if (step === CancelSubscriptionStep.Result || step === CancelSubscriptionStep.Ended) {
    const hasFailed = error !== undefined;
    // True only if a main subscription was ended today without an error. Cancelled at the end of
    // its period, it has no token and counts as still running.
    const isMainEnded =
      userSubscription.subscription.mainSubscription && refundToken !== undefined && !hasFailed;
    // Tells the host before closing the wizard; on success the error it passes is undefined.
    const report = () => {
      onCancelSubscriptionResult?.(error);
      closeWizard({
        ...defaultCloseResult,
        mainSubscriptionUnsubscribed: isMainEnded,
      });
    };
    if (step === CancelSubscriptionStep.Ended) {
      const notice = getCheckSubscriptionInfoMessages(
        t,
        mw.subscriptions.subscriptionPurchaseAllowed(),
        undefined,
      );
      // The key differs from that of the result notice, so React mounts a new popup here instead
      // of updating the one just closed.
      return (
        <NoticePopup
          key={step}
          visible={visible}
          title={notice.title}
          message={notice.description}
          positiveLabel={t('common.continue')}
          onClose={report}
        />
      );
    }
    // The subscription check says by itself what is missing now.
    const hasNotice = isMainEnded && !onCancelSubscriptionResult;
    // The message key is put together from the outcome: an error gives
    // cancelSubscriptionNotPossible even with a token, a token alone cancelSubscriptionToday, and
    // neither cancelSubscriptionSuccess.
    return (
      <NoticePopup
        visible={visible}
        message={t(
          `subscription.cancelSubscription.cancelSubscription${hasFailed ? 'NotPossible' : refundToken ? 'Today' : 'Success'}`,
        )}
        onClose={hasNotice ? () => setStep(CancelSubscriptionStep.Ended) : report}
      />
    );
  }
  if (isCancelling) return <FullscreenActivityIndicator visible={visible} />;
  return (
    <SubscriptionPopup
      visible={visible}
      width={commonPopupWidth}
      actions={popupDefaultActions}
      positiveLabel={t('subscription.cancelSubscription.cancelSubscription')}
      negativeLabel={t('common.back')}
      onPositive={confirm}
      onNegative={close}
      onModalClose={close}
    >
      <View style={styles.question}>
        <PaymentText centered textType={TextType.SubscriptionPopupTitle}>
          {t(getCancelSubscriptionMessageKey(userSubscription))}
        </PaymentText>
        {userSubscription.voucher && (
          <PaymentText centered textType={TextType.SubscriptionCancelVoucher}>
            {t('subscription.cancelSubscription.voucherInfo')}
          </PaymentText>
        )}
        <CancelSubscriptionOptions
          {...preview}
          userSubscription={userSubscription}
          refundSelected={refundToken !== undefined}
          onPress={setRefundToken}
        />
      </View>
    </SubscriptionPopup>
  );
}
