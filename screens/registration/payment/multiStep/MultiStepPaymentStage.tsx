import {useState} from 'react';
import {View} from 'react-native';
import {defaultStyles} from '@/components/kit/styling';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {usePlansForSale} from '@/components/payments/subscription/hooks/usePlansForSale';
import {useSubscriptionPurchase} from '@/components/payments/subscription/hooks/useSubscriptionPurchase';
import {useSubscriptionPurchaseDetails} from '@/components/payments/subscription/hooks/useSubscriptionPurchaseDetails';
import type {PlanToPay} from '@/components/payments/subscription/methods/usePaymentMethodSelector';
import {SubscriptionSummary} from '@/components/payments/subscription/summary/SubscriptionSummary';
import {Log} from '@/foundation/core/log';
import {useLazyEffect, useSafeAwait} from '@/foundation/hooks';
import {getUserSubscriptionOffer} from '@/mw/commerce/subscriptionPlans';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {isSoldOtherwise} from '@/mw/payment/soldOtherwise';
import {finishRedirectedPurchase} from '@/mw/payment/return/finishRedirectedPurchase';
import {ResumedPurchaseType, type RedirectedPurchaseParams} from '@/mw/payment/return/resumeTypes';
import {FormSelectPackageStep} from '../FormSelectPackageStep';
import {PaymentStageActivityIndicator} from '../PaymentStageActivityIndicator';
import type {PaymentStageProps} from '../PaymentStageProps';
import {sendPaymentStepEvent, usePaymentStage} from '../usePaymentStage';
import {useSeenAgain} from '../useSeenAgain';
import {SubscriptionPaymentStep} from './SubscriptionPaymentStep';

const TAG = 'MultiStepPaymentStage';
const steps = {selectProduct: 0, payment: 1, result: 2};

/** Plan, Adyen's form and result, each as a step of the registration. */
export function MultiStepPaymentStage(props: PaymentStageProps) {
  const {resumedPurchase, stepIndex, changeStep} = props;
  const safeAwait = useSafeAwait();
  const stage = usePaymentStage(TAG, props, steps.result);
  const [hasEnded, setEnded] = useState(false);
  const isConfirmed = stage.isChoosing || (stepIndex === steps.payment && !hasEnded);
  const {subscription, round, readAnew} = usePlansForSale(props.subscription, isConfirmed);
  const {products} = subscription;
  const {startSubscription} = useSubscriptionPurchase({paymentMethodId: PaymentMethodId.Adyen});
  const [isInitializing, setInitializing] = useState(true);
  const [vouchers, setVouchers] = useState<PlanToPay['vouchers']>();
  const {subscriptionPlanParams, setSubscriptionPlanParams, purchaseDetails} = useSubscriptionPurchaseDetails(
    {products, vouchers},
  );
  const onError = (error: unknown) => {
    if (isSoldOtherwise(error)) void readAnew();
    stage.fail('onSubscriptionPurchaseError:', error);
  };

  const completeRedirected = async (params: RedirectedPurchaseParams) => {
    Log.debug(TAG, 'initialize: resuming purchase after redirection');
    // Only for the selection and the reports: the payment must not fail by this read.
    const order = await safeAwait(mw.catalog.getOrderById(params.orderId).catch(() => undefined));
    if (order) setSubscriptionPlanParams({productId: order.productId, currency: order.currency});
    await stage.onPurchased(await safeAwait(finishRedirectedPurchase(params, startSubscription)));
  };

  useStartOnce(TAG, async () => {
    if (!resumedPurchase) {
      Log.debug(TAG, 'initialize: no purchase to resume');
      stage.startOver();
    } else if (resumedPurchase.type === ResumedPurchaseType.Error)
      stage.fail('initialize: error resuming purchase:', resumedPurchase.error);
    else if (resumedPurchase.type === ResumedPurchaseType.Redirected)
      await completeRedirected(resumedPurchase.params).catch(onError);
    else {
      const {userSubscription} = resumedPurchase;
      setSubscriptionPlanParams({
        productId: userSubscription.productId ?? userSubscription.order.productId,
        currency: userSubscription.order.currency,
      });
      if ((await stage.resume(userSubscription)) === 'action') changeStep(steps.payment);
    }
    setInitializing(false);
  });

  const backToPlans = () => {
    Log.debug(TAG, 'onBackFromPaymentStep');
    changeStep(steps.selectProduct);
  };
  // Back on a result leads to the payment step. What is paid there next, the customer chooses and confirms anew.
  const canPay = purchaseDetails && !hasEnded;

  useLazyEffect(() => {
    if (stepIndex === steps.payment) (canPay ? sendPaymentStepEvent : backToPlans)();
    if (stepIndex !== steps.result) return;
    setEnded(true);
    stage.reportResult(purchaseDetails?.product, purchaseDetails?.offer.price);
  }, [stepIndex]);

  useSeenAgain(() => {
    if (stepIndex === steps.selectProduct && !isInitializing) void stage.findOtherPurchase();
  });

  const choosePlan = (plan: PlanToPay) => {
    const productId = plan.product.id;
    Log.debug(TAG, 'onSubscriptionPlanSelect: selected product with id:', productId);
    const offer = getUserSubscriptionOffer(plan.product, plan.currency);
    if (!offer) {
      Log.error(TAG, 'onSubscriptionPlanSelect: no offer for product with id', productId);
      return;
    }
    setSubscriptionPlanParams({productId, currency: offer.currency});
    setVouchers(plan.vouchers);
    setEnded(false);
    changeStep(steps.payment);
  };

  if (isInitializing) return <PaymentStageActivityIndicator />;
  return (
    <>
      {/* Hidden, not gone: the way back needs the code that was applied there. */}
      <View style={stepIndex !== steps.selectProduct && defaultStyles.hidden}>
        <FormSelectPackageStep
          key={round}
          products={products}
          selectedSubscriptionPlanParams={subscriptionPlanParams}
          isBusy={stage.isChoosing}
          onSubscriptionPlanSelect={plan => void stage.choosePlan(() => choosePlan(plan))}
          onCancel={props.onCancel}
        />
      </View>
      {stepIndex === steps.payment && canPay && (
        <SubscriptionPaymentStep
          {...purchaseDetails}
          onSuccess={stage.onPurchased}
          onError={onError}
          onBack={backToPlans}
        />
      )}
      {stepIndex === steps.result && (
        <SubscriptionSummary {...stage.summaryProps} onSubscriptionCancelled={stage.startOver} />
      )}
    </>
  );
}
