/*
 * Shows how a change of plan, or a restore, has ended. An outcome still in progress gets the
 * purchase result screen. The message flow and payment methods other than Adyen get a simple
 * notice, and Adyen gets a full result with a summary of the subscription. The texts are chosen
 * from the error, the restore flag and the upgrade type, and a voucher error is added to the
 * message of the last two forms.
 */
import type {TFunction} from 'i18next';
import {useTranslation} from 'react-i18next';
import {RichText} from '@/components/kit/richText';
import {TextType} from '@/components/kit/text';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import type {PayForBillingParams} from '@/components/payments/subscription/methods/adyen/PayForBillingPopup';
import {getVoucherApplicationErrorMessage} from '@/components/payments/shared/texts/voucherTexts';
import {
  getFailureTexts,
  getInProgressTexts,
  type ResultTexts,
} from '@/components/payments/subscription/result/purchaseOutcome';
import type {SubscriptionPurchaseSummary} from '@/components/payments/subscription/result/purchaseResult';
import {SubscriptionResult} from '@/components/payments/subscription/result/SubscriptionResult';
import type {SubscriptionSummary} from '@/components/payments/subscription/result/SubscriptionSummaryTile';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {defaultCloseResult, type WizardFlowProps} from '../manage/wizardTypes';
import {PurchaseSubscriptionResult} from '../purchase/PurchaseSubscriptionResult';
import {getChangePlanErrorMessage, getRestoreTexts, type ChangePlanFailure} from './changePlanTexts';
import {UpgradeType} from './changePlanTypes';

/** What the steps of the wizard have led to. */
export interface ChangePlanOutcome {
  error?: ChangePlanFailure | undefined;
  /** Why the plan was changed without the code. */
  voucherError?: unknown;
  /** The list of plans is out of date, and must not be offered again. */
  isChanged?: boolean | undefined;
  /** Neither the back office nor the bank has said yes or no. */
  inProgress?: boolean | undefined;
  /** Nothing is charged for the change. */
  isUnpaid?: boolean | undefined;
  /** Whatever has failed, the cancellation is withdrawn. */
  isRestored?: boolean | undefined;
  summary?: SubscriptionSummary | undefined;
  /** What the upgrade leaves to be paid by hand. */
  bill?: PayForBillingParams | undefined;
  /** Of a plan that is bought in place of a free one. */
  purchase?: SubscriptionPurchaseSummary | undefined;
}

interface Props {
  visible: boolean;
  outcome: ChangePlanOutcome;
  userSubscription: UserSubscriptionObject;
  upgradeType: UpgradeType;
  isRestore: boolean;
  isMessageFlow: boolean;
  /** Given after a failure that can be mended. */
  onTryAgain: (() => void) | undefined;
  closeWizard: WizardFlowProps['closeWizard'];
}

function getRichTexts(
  {outcome: {error, isRestored}, userSubscription, upgradeType, isRestore}: Props,
  isBankSlip: boolean,
  t: TFunction,
): ResultTexts {
  // A restore has its own texts for each mix of restored and failed, so it is settled before the
  // general failure texts. An unset isRestored counts as not restored.
  if (isRestore) return getRestoreTexts(isRestored === true, error !== undefined, t);
  if (error !== undefined)
    return getFailureTexts(getChangePlanErrorMessage(error, userSubscription.status, t), t);
  const prefix = 'subscription.changePlan.subscriptionResult';
  // This matters only for immediate changes: a change from the next period gets the downgrade
  // message even if the title speaks of a bank slip.
  const immediate = isBankSlip ? 'bankSlipMessage' : 'upgrade';
  return {
    title: t(isBankSlip ? `${prefix}.bankSlipTitle` : 'subscription.result.congratulations'),
    message: t(`${prefix}.${upgradeType === UpgradeType.FromNextPeriod ? 'downgrade' : immediate}`),
  };
}

function getSimpleMessage(props: Props, t: TFunction): string {
  // The error comes before the message flow, because asking for the price can fail there too. The
  // bank slip flag can be false here, as neither failure nor restore texts use it.
  if (props.outcome.error !== undefined) return getRichTexts(props, false, t).message;
  if (props.isMessageFlow) return t('subscription.callToChangeMessage');
  return t(
    props.isRestore
      ? 'subscription.restore.restoreSuccessfulPopupMessage'
      : 'subscription.changePlan.planChanged',
  );
}

export function ChangePlanResult(props: Props & {operatorMessage: string | undefined}) {
  const {visible, outcome, userSubscription, isMessageFlow, operatorMessage, onTryAgain, closeWizard} = props;
  const {t} = useTranslation();
  const close = () => closeWizard();
  // The plan has changed even though the code was refused, so the refusal goes on a line of its
  // own below the message and doesn't replace it.
  const withVoucherError = (message: string) =>
    outcome.voucherError === undefined
      ? message
      : `${message}\n${getVoucherApplicationErrorMessage(outcome.voucherError, t)}`;
  // Checked before anything else: with no final answer yet, neither the success nor the failure
  // texts would be true, and no retry is offered.
  if (outcome.inProgress)
    return (
      <PurchaseSubscriptionResult
        {...getInProgressTexts(t, outcome.isUnpaid)}
        summary={outcome.purchase}
        onClose={close}
      />
    );

  // Paying by bank slip isn't enough. Without a bill, as after a change from the next period,
  // there is no slip to pay and the usual texts apply.
  const isBankSlip =
    userSubscription.paymentInfo?.customerPaymentMethodType === PaymentMethodType.BoletoBancario &&
    outcome.bill !== undefined;
  // Payments are fetched again only when a slip was issued; otherwise the wizard closes with that
  // flag false.
  const closeWithPayments = () => closeWizard({...defaultCloseResult, shouldFetchPayments: isBankSlip});
  // The main button retries if it can and closes otherwise. Dismissing the popup closes the wizard
  // in both cases.
  const popupProps = {
    visible,
    scrollable: true,
    positiveLabel: t(onTryAgain ? 'common.tryAgain' : 'common.ok'),
    onPositive: onTryAgain ?? closeWithPayments,
    onModalClose: closeWithPayments,
  };
  // A payment method that isn't set also differs from Adyen and so leads to the simple notice.
  if (isMessageFlow || mw.payment.paymentMethod?.id !== PaymentMethodId.Adyen) {
    // The operator's text takes the place of the message. If it is missing or empty, the notice
    // falls back to the simple message.
    return (
      <NoticePopup
        {...popupProps}
        message={operatorMessage ? undefined : withVoucherError(getSimpleMessage(props, t))}
        messageType={TextType.Subhead}
      >
        {operatorMessage ? <RichText htmlContent={operatorMessage} textType={TextType.Subhead} /> : null}
      </NoticePopup>
    );
  }

  // After an error the summary is hidden, since it would describe a plan as if the change had
  // succeeded.
  const summary = outcome.error === undefined ? outcome.summary : undefined;
  // The slip is due but its details are missing, so the button says "close" instead of "ok". A
  // summary exists only without an error, and a retry only with one, so this never replaces the
  // retry label.
  const lacksSlip = isBankSlip && summary && !summary.bankSlipInfo;
  const texts = getRichTexts(props, isBankSlip, t);
  // The message must come after the spread texts, or the one without the voucher error would win.
  return (
    <SubscriptionResult
      {...texts}
      message={withVoucherError(texts.message)}
      summary={summary}
      footnote={summary?.footnote}
      onClose={closeWithPayments}
      popupProps={{...popupProps, ...(lacksSlip && {positiveLabel: t('common.close')})}}
    />
  );
}
