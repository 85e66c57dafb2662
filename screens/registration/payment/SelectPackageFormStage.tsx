import {useState} from 'react';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {clearedReturnParams} from '@/components/payments/subscription/resume/useResumeRedirectedAction';
import {getCurrentMainUserSubscription} from '@/components/payments/subscription/summary/purchaseInfo';
import {delay} from '@/foundation/core/async';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {useNavigation, useRouteParams, useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {readPurchaseReturn, type RouteParams} from '@/mw/payment/return/readReturn';
import {ResumedPurchaseType, type ResumedPurchase} from '@/mw/payment/return/resumeTypes';
import {isMultiStepPayment} from './getSelectPackageSteps';
import {MultiStepPaymentStage} from './multiStep/MultiStepPaymentStage';
import {PaymentStageActivityIndicator} from './PaymentStageActivityIndicator';
import type {PaymentStageProps} from './PaymentStageProps';
import {PurchaseNotAllowedResultStep} from './PurchaseNotAllowedResultStep';
import {SingleStepPaymentStage} from './singleStep/SingleStepPaymentStage';

const TAG = 'SelectPackageFormStage';
/** Milliseconds for which he waits to hear how he can pay: then he is told that it fails, and may leave. */
const patience = 60_000;

type Loaded = Pick<PaymentStageProps, 'subscription' | 'resumedPurchase'>;

async function findPurchaseToResume(params: RouteParams): Promise<ResumedPurchase | undefined> {
  if (isMultiStepPayment() && params['orderId'] && params['redirectResult'])
    return readPurchaseReturn(params);
  try {
    const userSubscription = await getCurrentMainUserSubscription();
    return userSubscription && {type: ResumedPurchaseType.UserSubscription, userSubscription};
  } catch (error) {
    if (isPassingError(error)) throw error;
    return {type: ResumedPurchaseType.Error, error};
  }
}

type Props = Omit<PaymentStageProps, keyof Loaded>;

/** The stage in which a new customer chooses a plan and pays for it, or goes on with a purchase begun earlier. */
export function SelectPackageFormStage(props: Props) {
  const {readOrLeave} = props;
  const safeAwait = useSafeAwait();
  const navigation = useNavigation();
  const params = useRouteParams();
  const [loaded, setLoaded] = useState<Loaded | 'notPossible'>();

  const initialize = async () => {
    Log.debug(TAG, 'initialize: loading main subscription products');
    await safeAwait(Promise.race([mw.payment.whenMethodsKnown(), delay(patience)]));
    const subscription = await safeAwait(
      readOrLeave('Error loading plans:', () => mw.subscriptions.getMainSubscription()),
    );
    if (subscription.products.length === 0 || !mw.payment.paymentMethod) {
      Log.error(TAG, 'initialize: subscription does not contain any product supported by this device');
      setLoaded('notPossible');
      return;
    }
    const resumedPurchase = await safeAwait(
      readOrLeave('Error looking for a purchase:', () => findPurchaseToResume(params)),
    );
    navigation?.setParams(clearedReturnParams);
    if (resumedPurchase) Log.debug(TAG, 'initialize: resuming purchase, type:', resumedPurchase.type);
    else Log.debug(TAG, 'initialize: no purchase to resume');
    setLoaded({subscription, resumedPurchase});
  };
  useStartOnce(TAG, () => initialize().catch(props.onUnexpectedError));

  if (!loaded) return <PaymentStageActivityIndicator />;
  if (loaded === 'notPossible') return <PurchaseNotAllowedResultStep onClose={props.onCancel} />;
  const Stage = isMultiStepPayment() ? MultiStepPaymentStage : SingleStepPaymentStage;
  return <Stage {...props} {...loaded} />;
}
