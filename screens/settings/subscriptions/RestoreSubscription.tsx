/*
 * Leads the user through restoring a cancelled subscription. The plans are loaded first, then one
 * of two paths is taken: the ChangePlan wizard, where the configuration and the subscription allow
 * it, or a plain PIN popup that restores directly. A failed load and the result of the direct path
 * both end in the same notice, and onClose tells the caller whether to expect changes.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {TextType} from '@/components/kit/text';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import {useChangeToBoletoWarning} from '@/components/payments/subscription/hooks/useChangeToBoletoWarning';
import {getCurrentProduct} from '@/components/payments/subscription/tiles/currentProduct';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useAsyncRequest} from '@/foundation/hooks';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import type {PurchaseFlowType} from '@/packages/brand/current';
import {ChangePlan} from './changePlan/ChangePlan';
import {getRestoreTexts} from './changePlan/changePlanTexts';
import {unrevokeSubscription} from './changePlan/unrevokeSubscription';
import {SubscriptionPinPopup} from './SubscriptionPinPopup';

const TAG = 'RestoreSubscription';

interface Props {
  userSubscription: UserSubscriptionObject;
  purchaseFlowType: PurchaseFlowType;
  /** With true when the subscriptions may have changed. */
  onClose: (restored?: boolean) => void;
}

/**
 * Never rejects: a missing subscription id, an empty product list and a failed request are all
 * logged and become undefined, which the component treats as a failure to restore.
 */
async function loadPlans(userSubscription: UserSubscriptionObject): Promise<SubscriptionObject | undefined> {
  const {id, subscription} = userSubscription;
  try {
    // Thrown inside the try on purpose, so that this case takes the same logging path as a failed
    // request.
    if (!subscription.id) throw new Error(ErrorType.UnknownError, 'No subscription id');
    const loaded = await mw.subscriptions.getSubscriptionWithAllProducts(subscription.id, id);
    if (loaded.products.length === 0)
      throw new Error(ErrorType.UnknownError, 'No subscription related products');
    return loaded;
  } catch (error) {
    Log.error(TAG, `Error loading the plans of user subscription ${id}`, describeError(error));
    return undefined;
  }
}

/** Withdraws the cancellation of a subscription, where configured together with a change of plan. */
export function RestoreSubscription({userSubscription, purchaseFlowType, onClose}: Props) {
  const {t} = useTranslation();
  // The plans are loaded again only when the id changes, not when the parent passes a new object
  // for the same subscription.
  const {data: subscription, isLoading} = useAsyncRequest(
    () => loadPlans(userSubscription),
    [userSubscription.id],
  );
  const warning = useChangeToBoletoWarning({
    userSubscription,
    paymentMethodType: userSubscription.paymentInfo?.customerPaymentMethodType,
  });
  // Undefined means that no direct restore has finished yet; true and false are its results, and
  // either one brings up the notice.
  const [restored, setRestored] = useState<boolean>();
  // A ref, because the wizard's result is read only when the wizard closes and setting it must not
  // render the wizard anew.
  const restoredByWizard = useRef(false);
  const [restore, isRestoring] = useSingleFlight(async () =>
    setRestored(await unrevokeSubscription(userSubscription, TAG)),
  );

  if (isLoading || isRestoring) return <FullscreenActivityIndicator visible />;
  // A failed load leaves restored undefined, so the texts are asked for with (false, true), just
  // as after a failed restore; a success gives (true, false). Closing the notice reports true in
  // each case.
  if (!subscription || restored !== undefined) {
    const {title, message} = getRestoreTexts(restored === true, !restored, t);
    return (
      <NoticePopup
        title={title}
        titleType={TextType.Title1}
        message={message}
        messageType={TextType.Subhead}
        onClose={() => onClose(true)}
      />
    );
  }
  // Both conditions are needed: the feature must be switched on and this very subscription must
  // support a change of plan.
  if (
    mw.configuration.isManagePlansAfterUnrevokeEnabled &&
    mw.subscriptions.isChangePlanSupported(userSubscription)
  ) {
    return (
      <ChangePlan
        visible
        {...{userSubscription, subscription, purchaseFlowType}}
        pinPopupWarningDescription={warning}
        restoreSubscription={{onRestoreResult: result => (restoredByWizard.current = result.restored)}}
        closeWizard={() => onClose(restoredByWizard.current)}
      />
    );
  }
  // Cancelling the PIN popup calls onClose without an argument, as nothing has been sent yet. A
  // correct PIN starts restore, and the indicator above then replaces the popup.
  return (
    <SubscriptionPinPopup
      visible
      title={t('subscription.restore.enterPin')}
      description={t('subscription.restore.pinPopupMessageWithoutChangePlan', {
        name: subscription.name,
        current: getCurrentProduct(userSubscription, subscription)?.name,
      })}
      warningDescription={warning}
      onSuccess={restore}
      onClose={() => onClose()}
    />
  );
}
