/*
 * Finishes a subscription upgrade after the return from the bank and shows how it ended. The order
 * is confirmed first, then looked up among the subscription's payments, and only then is the
 * summary loaded for the success texts. Failures on the way are turned into texts too, so the
 * component just waits for one `End` and renders it.
 */
import type {TFunction} from 'i18next';
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {subscriptionPopupWidth} from '@/components/payments/shared/commonPopup';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import {getErrorCodeMessage} from '@/components/payments/shared/texts/paymentErrors';
import {WaitingMessage} from '@/components/payments/shared/WaitingMessage';
import {
  getFailureTexts,
  getInProgressTexts,
  type ResultTexts,
} from '@/components/payments/subscription/result/purchaseOutcome';
import {SubscriptionResult} from '@/components/payments/subscription/result/SubscriptionResult';
import type {SubscriptionSummary} from '@/components/payments/subscription/result/SubscriptionSummaryTile';
import {Log} from '@/foundation/core/log';
import {PaymentStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {confirmRedirectedBill} from '@/mw/payment/return/readReturn';
import {
  ResumedUpgradeType,
  type RedirectedUpgradeParams,
  type ResumedUpgrade,
} from '@/mw/payment/return/resumeTypes';
import {getRestoreTexts} from '../changePlan/changePlanTexts';

const TAG = 'RedirectedUpgrade';

/**
 * While the component holds no End, the upgrade is still being finished and the waiting notice is
 * shown.
 */
type End = ResultTexts & {summary?: SubscriptionSummary | undefined};

/** What cannot be read is left out: the upgrade is paid all the same. */
async function loadSummary({
  userSubscriptionId,
  subscriptionUpgradeResult,
}: RedirectedUpgradeParams): Promise<SubscriptionSummary | undefined> {
  // Serves both reads below. Without it a failed read would reject into the catch of
  // `finishUpgrade`, and a paid upgrade would be shown as failed.
  const leaveOut = (error: unknown) => {
    Log.error(TAG, 'Error loading the summary', describeError(error));
    return undefined;
  };
  const userSubscription = await mw.subscriptions.getUserSubscriptionById(userSubscriptionId).catch(leaveOut);
  // The plan is looked up by ids taken from the subscription, so without it there is nothing to
  // summarize.
  if (!userSubscription) return undefined;
  const product = await mw.subscriptions
    .getSubscriptionPlanById(userSubscription.subscription.id, userSubscription.productId ?? '')
    .catch(leaveOut);
  // The spread comes first so that the named fields win over fields of the same name in the
  // upgrade result. `product` may be undefined here.
  return {...subscriptionUpgradeResult, userSubscription, product, status: UserSubscriptionStatus.Active};
}

/** The address names the subscription and the order, and anybody may have written it. */
async function isUpgradePaid({userSubscriptionId, orderId}: RedirectedUpgradeParams): Promise<boolean> {
  // A failed read counts as an empty list, so the answer is false and the caller shows the
  // in-progress texts, not a failure.
  const payments = await mw.subscriptions.getPayments({userSubscriptionId}).catch(() => []);
  // One and the same payment has to meet all three conditions; a successful payment with another
  // `referenceId` does not count.
  return payments.some(
    ({referenceId, status, immediateUpgrade}) =>
      immediateUpgrade && referenceId === orderId && status === PaymentStatus.Success,
  );
}

async function finishUpgrade(resumed: ResumedUpgrade, t: TFunction): Promise<End> {
  // Read before the `try` because the catch needs it as well.
  const restores = 'params' in resumed && resumed.params.restoreSubscription;
  try {
    // Thrown inside the `try` so that an error brought back from the bank is logged and worded
    // like one raised here.
    if (resumed.type === ResumedUpgradeType.Error) throw resumed.error;
    const {params} = resumed;
    const {inProgress} = await confirmRedirectedBill(params.orderId, params.redirectResult);
    // The payments are fetched only when the confirmation is not in progress. Either doubt gives
    // the in-progress texts without a summary.
    if (inProgress || !(await isUpgradePaid(params))) return getInProgressTexts(t);
    const texts = restores
      ? getRestoreTexts(true, false, t)
      : {
          title: t('subscription.result.congratulations'),
          message: t('subscription.changePlan.subscriptionResult.upgrade'),
        };
    return {...texts, summary: await loadSummary(params)};
  } catch (error) {
    Log.error(TAG, 'Error finishing the upgrade', describeError(error));
    // It was restored before the bank was asked.
    return restores ? getRestoreTexts(true, true, t) : getFailureTexts(getErrorCodeMessage(error, t), t);
  }
}

export function RedirectedUpgrade({
  resumedUpgrade,
  onClose,
}: {
  resumedUpgrade: ResumedUpgrade;
  onClose: () => void;
}) {
  const {t} = useTranslation();
  const [end, setEnd] = useState<End>();
  // `finishUpgrade` turns its errors into an End, so no catch is needed here.
  useStartOnce(resumedUpgrade, () => finishUpgrade(resumedUpgrade, t).then(setEnd));
  return end ? (
    <SubscriptionResult {...end} footnote={end.summary?.footnote} popupProps={{onClose}} />
  ) : (
    <NoticePopup width={subscriptionPopupWidth} onClose={onClose}>
      <WaitingMessage text={t('payments.paymentProcessed')} />
    </NoticePopup>
  );
}
