/*
 * Changes a paid subscription to another plan, restoring it first when it was cancelled and a
 * restore was asked for. The component shows a PIN popup with texts that fit the case; a correct
 * PIN runs upgrade, which restores if needed and then calls update. That one changes the plan,
 * prepares a bill where one is due and turns failures into outcomes, so the parent learns the
 * result through onOutcome.
 */
import {useTranslation} from 'react-i18next';
import {useDateFormat} from '@/components/kit/mwHooks';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {Log} from '@/foundation/core/log';
import {useDateFormatter, useSafeAwait} from '@/foundation/hooks';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeVoucherError} from '@/mw/payment/describeError';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {isOutcomeUnknown} from '@/mw/payment/paymentOutcome';
import {SubscriptionPinPopup} from '../SubscriptionPinPopup';
import type {ChangePlanOutcome} from './ChangePlanResult';
import {getChargeNote, getUpdateDescription, toChangePlanFailure} from './changePlanTexts';
import {ChangePlanErrorType, UpgradeType} from './changePlanTypes';
import {getPayForBillingParams} from './getPayForBillingParams';
import {unrevokeSubscription} from './unrevokeSubscription';
import {getUpgradeSummary, updateUserSubscription} from './updateUserSubscription';
import type {PlanChoice} from './usePlanChoice';

const TAG = 'ChangePaidPlanUpdateStep';

export interface RestoreHandle {
  /**
   * Called once the attempt to restore has ended, with false too, and before the plan is changed,
   * so the result is known even if the change then fails.
   */
  onRestoreResult: (result: {restored: boolean}) => void;
}

interface Props {
  userSubscription: UserSubscriptionObject;
  subscription: SubscriptionObject;
  choice: PlanChoice;
  warningDescription?: string | undefined;
  /**
   * Its mere presence matters: it selects the restore texts, allows the restore and marks the
   * outcome as restored.
   */
  restoreSubscription?: RestoreHandle | undefined;
  onOutcome: (outcome: ChangePlanOutcome) => void;
  onClose: () => void;
}

/** Asks for the PIN, then restores and changes the subscription. */
export function ChangePaidPlanUpdateStep({
  userSubscription,
  subscription,
  choice,
  warningDescription,
  restoreSubscription,
  onOutcome,
  onClose,
}: Props) {
  const {productId, product, currentProduct, upgradeOption, vouchers} = choice;
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const dateFormat = useDateFormat();
  const {formatDate} = useDateFormatter();

  const update = async (): Promise<ChangePlanOutcome> => {
    const {params} = upgradeOption;
    // Set by onUpdated as soon as the plan has changed, so that a later failure, such as in
    // preparing the bill, is still reported with isChanged true beside the error.
    let isChanged = false;
    try {
      const result = await updateUserSubscription({
        subscription,
        userSubscription,
        selectedProductId: productId,
        immediateUpgradeParams: params,
        vouchers,
        onUpdated: () => (isChanged = true),
      });
      // Made before the bill, which carries this summary with it.
      const summary = getUpgradeSummary(userSubscription, result, formatDate, t);
      const isPaidByHand =
        mw.payment.paymentMethod?.id === PaymentMethodId.Adyen &&
        upgradeOption.type === UpgradeType.ImmediatePriceIncreased;
      // A bill is prepared only for an immediate change to a higher price paid through Adyen. Its
      // price is the prorated amount, not the full price of the new plan.
      const bill =
        isPaidByHand && params
          ? await getPayForBillingParams({
              userSubscriptionId: userSubscription.id,
              price: params.proration.prorationAmount,
              currency: params.offer.currency,
              subscriptionUpgradeResult: summary,
              restoreSubscription: restoreSubscription !== undefined,
            }).catch((error: unknown) => {
              // A card has been charged by now; only a bill is still to be paid.
              if (result.paymentMethodType === PaymentMethodType.Card) return undefined;
              // For other payment methods a missing bill is a real failure, so the error goes on
              // to the outer catch, where isChanged keeps the fact that the plan has changed.
              throw error;
            })
          : undefined;
      return {isChanged, summary, bill, voucherError: result.voucherError};
    } catch (error) {
      Log.error(TAG, 'upgrade: error', describeVoucherError(error));
      // If the request may have got through although it failed, the change is reported as in
      // progress instead of as an error, which could tempt the user to repeat it. Once isChanged
      // is true the outcome of the change is known and this no longer applies.
      if (!isChanged && isOutcomeUnknown(error)) {
        // True for each type of change other than an immediate one to a higher price.
        const isUnpaid = upgradeOption.type !== UpgradeType.ImmediatePriceIncreased;
        return {isChanged: true, inProgress: true, isUnpaid};
      }
      return {isChanged, error: toChangePlanFailure(error)};
    }
  };

  const [upgrade, isUpgrading] = useSingleFlight(async () => {
    // The restore must come before the update. A subscription that is not revoked skips this block
    // and goes straight to the update.
    if (restoreSubscription && userSubscription.revoked) {
      const restored = await safeAwait(unrevokeSubscription(userSubscription, TAG));
      restoreSubscription.onRestoreResult({restored});
      // Stops here, so the plan of a subscription that is still cancelled is never changed.
      if (!restored) return onOutcome({error: ChangePlanErrorType.UnrevokeFailed});
      // Choosing the plan one already has means a restore alone: with product A held and A chosen,
      // the outcome is just isRestored and no update is sent.
      if (userSubscription.productId === productId) {
        Log.debug(TAG, 'upgrade: product has not changed, proceeding without the need for an update');
        return onOutcome({isRestored: true});
      }
    }
    // update catches its own failures and returns them as an outcome, so isRestored is reported
    // beside an error too.
    return onOutcome({...(await safeAwait(update())), isRestored: restoreSubscription !== undefined});
  });
  // Takes the place of the PIN popup while the work runs, so the PIN cannot be confirmed a second
  // time.
  if (isUpgrading) return <FullscreenActivityIndicator visible />;

  // Missing products become empty names, which lets the restore text below fall back from the new
  // plan's name to the current one.
  const names = {
    subscriptionName: subscription.name,
    currentPlanName: currentProduct?.name ?? '',
    newPlanName: product?.name ?? '',
  };
  const description = restoreSubscription
    ? t('subscription.restore.pinPopupMessageWithoutChangePlan', {
        name: subscription.name,
        current: names.newPlanName || names.currentPlanName,
      })
    : getUpdateDescription({...names, upgradeOption, restore: userSubscription.revoked, dateFormat, t});
  // The words of a restore name no amount, and nothing is charged that was not shown.
  const charge =
    restoreSubscription &&
    upgradeOption.type === UpgradeType.ImmediatePriceIncreased &&
    getChargeNote(upgradeOption.params, t);
  // The charge and the warning share one field, one per line. Missing parts are filtered out
  // first, so a warning alone has no leading line break, and with neither the result is '', which
  // the popup does not show.
  return (
    <SubscriptionPinPopup
      visible
      title={t(restoreSubscription ? 'subscription.restore.enterPin' : 'subscription.changePlan.enterPin')}
      description={description}
      warningDescription={[charge, warningDescription].filter(Boolean).join('\n')}
      onSuccess={upgrade}
      onClose={onClose}
    />
  );
}
