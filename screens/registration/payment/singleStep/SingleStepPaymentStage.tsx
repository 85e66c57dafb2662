import {useState} from 'react';
import {View} from 'react-native';
import {defaultStyles} from '@/components/kit/styling';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {usePlansForSale} from '@/components/payments/subscription/hooks/usePlansForSale';
import type {SubscriptionPlanParams} from '@/components/payments/subscription/hooks/useSubscriptionPurchaseDetails';
import {ConfirmResumedSubscriptionPayment} from '@/components/payments/subscription/methods/cards/ConfirmResumedSubscriptionPayment';
import type {PlanToPay} from '@/components/payments/subscription/methods/usePaymentMethodSelector';
import {SubscriptionSummary} from '@/components/payments/subscription/summary/SubscriptionSummary';
import {Log} from '@/foundation/core/log';
import {useLazyEffect} from '@/foundation/hooks';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import {ResumedPurchaseType} from '@/mw/payment/return/resumeTypes';
import {isSoldOtherwise} from '@/mw/payment/soldOtherwise';
import {FormSelectPackageStep} from '../FormSelectPackageStep';
import {PaymentStageActivityIndicator} from '../PaymentStageActivityIndicator';
import type {PaymentStageProps} from '../PaymentStageProps';
import {sendPaymentStepEvent, usePaymentStage} from '../usePaymentStage';
import {useSeenAgain} from '../useSeenAgain';
import {SubscriptionPurchaseError} from './SubscriptionPurchaseError';
import {SubscriptionPurchasePopup} from './SubscriptionPurchasePopup';

const TAG = 'SingleStepPaymentStage';
const resultStep = 1;

/** The plans with the payment in a popup over them, then the result. */
export function SingleStepPaymentStage(props: PaymentStageProps) {
  const {resumedPurchase, stepIndex} = props;
  const {subscription, round, readAnew} = usePlansForSale(props.subscription, false);
  const stage = usePaymentStage(TAG, props, resultStep);
  const [isInitializing, setInitializing] = useState(true);
  const [planParams, setPlanParams] = useState<SubscriptionPlanParams>();
  const [plan, setPlan] = useState<PlanToPay>();
  const [resumedPayment, setResumedPayment] = useState<SubscriptionPaymentInfo>();
  const [failedPrice, setFailedPrice] = useState<number>();

  const closePurchase = () => {
    setPlan(undefined);
    setResumedPayment(undefined);
  };

  useStartOnce(TAG, async () => {
    if (resumedPurchase?.type === ResumedPurchaseType.UserSubscription) {
      const {userSubscription} = resumedPurchase;
      setPlanParams({
        productId: userSubscription.productId ?? userSubscription.order.productId,
        currency: userSubscription.order.currency,
      });
      const state = await stage.resume(userSubscription);
      if (state !== 'failed') sendPaymentStepEvent();
      if (state === 'action') {
        setResumedPayment(userSubscription.paymentInfo);
        stage.startOver();
      }
    } else if (resumedPurchase?.type === ResumedPurchaseType.Error)
      stage.fail('initialize: error resuming purchase:', resumedPurchase.error);
    else {
      Log.debug(TAG, 'initialize: no purchase to resume');
      stage.startOver();
    }
    setInitializing(false);
  });

  useLazyEffect(() => {
    if (stepIndex !== resultStep) return;
    stage.reportResult(
      plan?.product,
      stage.summaryProps.purchaseInfo?.userSubscription.order.price ?? failedPrice,
    );
    // However the result is left, nothing starts again unasked.
    closePurchase();
  }, [stepIndex]);

  useSeenAgain(() => {
    if (stepIndex !== resultStep && !isInitializing && !plan && !resumedPayment)
      void stage.findOtherPurchase();
  });

  const confirmPlan = (chosen: PlanToPay) => {
    setPlan(chosen);
    setFailedPrice(undefined);
    setPlanParams({productId: chosen.product.id, currency: chosen.currency});
    sendPaymentStepEvent();
  };
  const onError = (error: Error) => {
    const isOfPlan = error instanceof SubscriptionPurchaseError;
    const reason = isOfPlan ? error.cause : error;
    setFailedPrice(isOfPlan ? error.offer.price : undefined);
    if (isSoldOtherwise(reason)) void readAnew();
    stage.fail('onSubscriptionPurchaseError: error purchasing subscription:', reason);
  };
  const cancelPurchase = () => {
    Log.debug(TAG, 'onCancelSubscriptionPurchase: going back to product selection');
    closePurchase();
  };
  const callbacks = {onSuccess: stage.onPurchased, onError};

  if (isInitializing) return <PaymentStageActivityIndicator />;
  const isEnded = stepIndex === resultStep;
  return (
    <>
      {/* Hidden, not gone: the way back needs the code that was applied there. */}
      <View style={isEnded && defaultStyles.hidden}>
        <FormSelectPackageStep
          key={round}
          products={subscription.products}
          selectedSubscriptionPlanParams={planParams}
          isBusy={stage.isChoosing}
          onSubscriptionPlanSelect={chosen => void stage.choosePlan(() => confirmPlan(chosen))}
          onCancel={props.onCancel}
        />
      </View>
      {isEnded && (
        <SubscriptionSummary {...stage.summaryProps} onSubscriptionCancelled={stage.summaryProps.onBack} />
      )}
      {!isEnded && resumedPayment && (
        <ConfirmResumedSubscriptionPayment paymentInfo={resumedPayment} {...callbacks} />
      )}
      {!isEnded && !resumedPayment && plan && (
        <SubscriptionPurchasePopup {...plan} {...callbacks} onCancel={cancelPurchase} />
      )}
    </>
  );
}
