/*
 * Moves a customer from a free plan to a chosen one by way of an ordinary purchase. The step goes
 * through three stages: a refusal popup if the choice is incomplete, then the PIN, then the
 * purchase itself. The purchase result is translated into a ChangePlanOutcome for the parent, or
 * into a cancellation.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import {loadPurchaseSummary} from '@/components/payments/subscription/result/purchaseOutcome';
import {
  mapSubscriptionStatusToPurchaseStatus,
  PurchaseStatus,
  type SubscriptionPurchaseResult,
} from '@/components/payments/subscription/result/purchaseResult';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import type {ReturnUrlParams} from '@/mw/payment/return/resumeTypes';
import {PlanPurchaseSubscription} from '../paymentMethod/PlanPurchaseSubscription';
import {SubscriptionPinPopup} from '../SubscriptionPinPopup';
import type {ChangePlanOutcome} from './ChangePlanResult';
import type {PlanChoice} from './usePlanChoice';

interface Props {
  subscriptionId: string;
  choice: PlanChoice;
  /**
   * Passed through untouched to the purchase component.
   */
  returnUrlParams?: ReturnUrlParams | undefined;
  onOutcome: (outcome: ChangePlanOutcome) => void;
  onCancel: () => void;
}

/** From a free plan the new one is simply bought. */
export function ChangeFreePlanUpdateStep({
  subscriptionId,
  choice: {product, offer, vouchers},
  returnUrlParams,
  onOutcome,
  onCancel,
}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  // Kept in this component's state, so the PIN has to be entered again whenever the step is
  // mounted anew.
  const [isAuthorized, setAuthorized] = useState(false);
  // Both are needed further on, the product for the PIN text and the purchase, the offer for its
  // currency. This return also narrows their types, and it must stay below the hooks so that they
  // run on each render.
  if (!product || !offer) return <SubscriptionPurchaseNotAllowedPopup visible onClose={onCancel} />;
  if (!isAuthorized) {
    return (
      <SubscriptionPinPopup
        visible
        title={t('subscription.changePlan.enterPin')}
        description={t('subscription.changePlan.immediateUpgrade', {newPlanName: product.name})}
        onSuccess={() => setAuthorized(true)}
        onClose={onCancel}
      />
    );
  }

  const onPurchase = async (result: SubscriptionPurchaseResult) => {
    // The payment method type is passed along with the status, since the mapping takes both into
    // account.
    const status = mapSubscriptionStatusToPurchaseStatus(
      result.subscriptionStatus,
      result.customerPaymentMethodType,
    );
    // An empty outcome stands for plain success: no error and nothing in progress.
    if (status === PurchaseStatus.Success) return onOutcome({});
    // A pending purchase is reported with its summary, which has to be loaded first, so the parent
    // hears of it only after that request.
    if (status === PurchaseStatus.InProgress)
      return onOutcome({inProgress: true, purchase: await safeAwait(loadPurchaseSummary(result))});
    Log.error('ChangeFreePlanUpdateStep', 'onPurchase: error while starting a subscription');
    // If the user has already seen the error, the step just cancels; reporting an outcome as well
    // would announce the same failure twice.
    return result.errorWasShown ? onCancel() : onOutcome({error: ErrorType.UnknownError});
  };
  return (
    <PlanPurchaseSubscription
      {...{subscriptionId, product, vouchers, returnUrlParams, onPurchase, onCancel}}
      currency={offer.currency}
      onErrorPopupClose={onCancel}
    />
  );
}
