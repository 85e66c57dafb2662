/*
 * Runs a popup wizard that moves a subscription to another plan, with the current step and one
 * shared outcome held in state. Choosing a plan leads to an update step, then to paying a bill if
 * the update left one, and last to a result. A failed price request or an unsupported status goes
 * straight to the result. Retrying from there either reopens the bill or starts again from the
 * choice. The update and payment steps add to the outcome, and the result step reads it to pick
 * its texts and buttons.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {popupDefaultActions, popupNegativeActions} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {getMessageFlowPurchaseDescription} from '@/components/payments/shared/texts/getMessageFlowPurchaseDescription';
import {usePlansForSale} from '@/components/payments/subscription/hooks/usePlansForSale';
import {PayForBillingPopup} from '@/components/payments/subscription/methods/adyen/PayForBillingPopup';
import {
  getPopupWidth,
  visibleSubscriptionProducts,
} from '@/components/payments/subscription/plans/planListDimensions';
import {Log} from '@/foundation/core/log';
import {useAsyncRequest} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {describeVoucherError} from '@/mw/payment/describeError';
import {PurchaseFlowType} from '@/packages/brand/current';
import {defaultCloseResult, type WizardFlowProps} from '../manage/wizardTypes';
import {ChangeFreePlanUpdateStep} from './ChangeFreePlanUpdateStep';
import {ChangePaidPlanUpdateStep, type RestoreHandle} from './ChangePaidPlanUpdateStep';
import {ChangePlanResult, type ChangePlanOutcome} from './ChangePlanResult';
import {toChangePlanFailure} from './changePlanTexts';
import {ChangePlanErrorType, ChangePlanStep, isUpgradePossibleForStatus} from './changePlanTypes';
import {ChoosePlanStep} from './ChoosePlanStep';
import {usePlanChoice} from './usePlanChoice';

const TAG = 'ChangePlan';

interface Props extends Pick<
  WizardFlowProps,
  'visible' | 'userSubscription' | 'subscription' | 'purchaseFlowType' | 'closeWizard' | 'returnUrlParams'
> {
  pinPopupWarningDescription?: string | undefined;
  /** Given, a cancelled subscription is restored on the way. */
  restoreSubscription?: RestoreHandle | undefined;
}

/** Moves a subscription to another of its plans. */
export function ChangePlan(props: Props) {
  const {visible, userSubscription, purchaseFlowType, restoreSubscription, closeWizard} = props;
  const {t} = useTranslation();
  const [step, setStep] = useState(ChangePlanStep.ChoosePlan);
  const [outcome, setOutcome] = useState<ChangePlanOutcome>({});
  // True for the two steps in which a change is being carried out; usePlansForSale is told so
  // along with the function that loads the plans.
  const isConfirmed = step === ChangePlanStep.Update || step === ChangePlanStep.PayForBilling;
  // From here on the component works with the subscription this hook returns. The one in props
  // serves as its starting value and gives the id for loading.
  const {subscription, readAnew} = usePlansForSale(props.subscription, isConfirmed, () =>
    mw.subscriptions.getSubscriptionWithAllProducts(props.subscription.id, userSubscription.id),
  );
  const isMessageFlow = purchaseFlowType === PurchaseFlowType.Message;
  const {data: operatorMessage} = useAsyncRequest(() => getMessageFlowPurchaseDescription(), [], {
    enabled: isMessageFlow,
  });

  const showResult = (reached: ChangePlanOutcome) => {
    setOutcome(reached);
    setStep(ChangePlanStep.Result);
  };
  // Without a price the wizard can't go on, so the error ends the choice. That outcome has neither
  // a bill nor isChanged, so outside a restore the result offers to start anew.
  const choice = usePlanChoice(subscription, userSubscription, error => {
    Log.error(TAG, 'Error getting the price of the change', describeVoucherError(error));
    showResult({error: toChangePlanFailure(error)});
  });
  // Shared by both update steps. The outcome is stored before the step changes because the payment
  // step is drawn only if it finds a bill there.
  const goOn = (reached: ChangePlanOutcome) => {
    setOutcome(reached);
    setStep(reached.bill ? ChangePlanStep.PayForBilling : ChangePlanStep.Result);
  };
  // Going back to the choice clears everything an earlier attempt left, so an old error or bill
  // can't turn up in the next result.
  const reset = () => {
    void readAnew();
    choice.reset();
    setOutcome({});
    setStep(ChangePlanStep.ChoosePlan);
  };
  // This must stay below the hooks: React needs the same hooks to run on each render, also when
  // there are no plans to show.
  if (subscription.products.length === 0) return null;

  if (step === ChangePlanStep.Update) {
    // A free plan is replaced by buying another, a paid one is updated. Both report through goOn,
    // and leaving either leads back to the choice.
    return userSubscription.isFree() ? (
      <ChangeFreePlanUpdateStep
        subscriptionId={subscription.id}
        choice={choice}
        returnUrlParams={props.returnUrlParams}
        onOutcome={goOn}
        onCancel={reset}
      />
    ) : (
      <ChangePaidPlanUpdateStep
        {...{userSubscription, subscription, choice, restoreSubscription}}
        warningDescription={props.pinPopupWarningDescription}
        onOutcome={goOn}
        onClose={reset}
      />
    );
  }

  const {bill, summary, error, isChanged} = outcome;
  if (step === ChangePlanStep.PayForBilling && bill) {
    return (
      <PayForBillingPopup
        {...bill}
        onSuccess={({bankSlipInfo, inProgress}) =>
          showResult({...outcome, inProgress, summary: summary && {...summary, bankSlipInfo}})
        }
        onError={failure => showResult({...outcome, error: toChangePlanFailure(failure)})}
        onClose={() => closeWizard({...defaultCloseResult, shouldFetchPayments: true})}
      />
    );
  }

  if (step === ChangePlanStep.Result) {
    // The plan is already upgraded when a bill exists, so a retry repeats only the payment. The
    // old error is dropped first, or a payment that then succeeds would still show as failed.
    const payAgain = bill && (() => goOn({...outcome, error: undefined}));
    // Without a bill, a changed plan gives no retry, as the list of plans is out of date. If
    // nothing was changed, the retry starts over.
    const tryAgain = payAgain ?? (isChanged ? undefined : reset);
    return (
      <ChangePlanResult
        {...{visible, outcome, userSubscription, isMessageFlow, closeWizard}}
        operatorMessage={isMessageFlow ? operatorMessage : undefined}
        upgradeType={choice.upgradeOption.type}
        isRestore={restoreSubscription !== undefined}
        onTryAgain={error !== undefined && !restoreSubscription ? tryAgain : undefined}
      />
    );
  }

  // The message flow ends here with an empty outcome and changes nothing. The status is checked
  // only for a new plan, so restoring the same plan passes. While the choice is pending, the press
  // does nothing.
  const next = () => {
    if (isMessageFlow) showResult({});
    else if (choice.isNew && !isUpgradePossibleForStatus(userSubscription.status))
      showResult({error: ChangePlanErrorType.UnsupportedStatus});
    else if (!choice.isPending) setStep(ChangePlanStep.Update);
  };
  const close = () => closeWizard();
  // A revoked subscription can go on with its present plan when a restore is given, since the
  // restore alone is then the purpose.
  const canGoOn = choice.isNew || (restoreSubscription !== undefined && userSubscription.revoked);
  return (
    <>
      <SubscriptionPopup
        visible={visible}
        scrollable={isBigScreen}
        width={getPopupWidth(subscription.products.length, visibleSubscriptionProducts)}
        actions={canGoOn ? popupDefaultActions : popupNegativeActions}
        menuButtonDisabled={[false, choice.isPending]}
        positiveLabel={t('common.next')}
        negativeLabel={t('common.close')}
        onPositive={next}
        onNegative={close}
        onModalClose={close}
      >
        <ChoosePlanStep {...{userSubscription, purchaseFlowType, choice}} />
      </SubscriptionPopup>
      <FullscreenActivityIndicator visible={visible && choice.isAskingForPrice} />
    </>
  );
}
