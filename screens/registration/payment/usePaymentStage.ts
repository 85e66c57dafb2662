import {useState} from 'react';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {useIsPlanBeingPaid} from '@/components/payments/subscription/hooks/useOpenPurchases';
import {useSettledPurchase} from '@/components/payments/subscription/hooks/useSettledPurchase';
import {
  PurchaseStatus,
  mapSubscriptionStatusToPurchaseStatus,
} from '@/components/payments/subscription/result/purchaseResult';
import {
  getCurrentMainUserSubscription,
  getStartSubscriptionPurchaseInfo,
  getSubscriptionPurchaseStatus,
  type SubscriptionPurchaseInfo,
} from '@/components/payments/subscription/summary/purchaseInfo';
import {Error} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {SubscriptionStatus} from '@/foundation/domain';
import {useSafeAwait} from '@/foundation/hooks';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';
import {GTMEvent, sendGTMEvent} from '@/mw/reporting/tagManager';
import type {SubscriptionStartResult} from '@/mw/subscriptions/Subscriptions';
import {cleanupCustomerPaymentMethods, cleanupMainUserSubscriptions} from './cleanup';
import type {PaymentStageProps} from './PaymentStageProps';
import {usePaymentStageBackBlocking} from './usePaymentStageBackBlocking';

interface Outcome {
  purchaseStatus: PurchaseStatus;
  purchaseInfo?: SubscriptionPurchaseInfo | undefined;
  error?: unknown;
}

const noOutcome: Outcome = {purchaseStatus: PurchaseStatus.Error};

export const sendPaymentStepEvent = (): void =>
  sendGTMEvent(mw.configuration.gtmEventNamePrefix + GTMEvent.Payment);

/** What both payment stages do alike: the ways to their result, and what follows from it. */
export function usePaymentStage(tag: string, props: PaymentStageProps, resultStepIndex: number) {
  const {stepIndex, changeStep, setBackBlocked, account} = props;
  const safeAwait = useSafeAwait();
  const [outcome, setOutcome] = useState(noOutcome);
  const {purchaseStatus} = outcome;
  const isPlanBeingPaid = useIsPlanBeingPaid();

  const showResult = (shown: Outcome) => {
    setOutcome(shown);
    changeStep(resultStepIndex);
  };
  const startOver = () => {
    setOutcome(noOutcome);
    changeStep(0);
  };
  const fail = (message: string, error: unknown) => {
    Log.error(tag, message, describeError(error));
    showResult(isBeingPaid(error) ? {purchaseStatus: PurchaseStatus.InProgress} : {...noOutcome, error});
  };

  const onPurchased = async (result: SubscriptionStartResult) => {
    const {subscriptionStatus, customerPaymentMethodType} = result;
    Log.debug(tag, 'onSubscriptionPurchased: subscription start status:', subscriptionStatus);
    // The money is taken: a read that fails only leaves the summary out.
    const purchaseInfo = await safeAwait(
      getStartSubscriptionPurchaseInfo(result).catch((error: unknown) => {
        Log.error(
          tag,
          `Error loading user subscription ${result.userSubscriptionId} details`,
          describeError(error),
        );
        return undefined;
      }),
    );
    if (subscriptionStatus !== SubscriptionStatus.CreationInProgress)
      await safeAwait(cleanupCustomerPaymentMethods());
    showResult({
      purchaseInfo,
      purchaseStatus: mapSubscriptionStatusToPurchaseStatus(subscriptionStatus, customerPaymentMethodType),
    });
  };

  /** Shows the result, unless the payment waits for the customer. Rejects while nobody can say how far it has come. */
  const resume = async (
    userSubscription: UserSubscriptionObject,
  ): Promise<'action' | 'result' | 'failed'> => {
    Log.debug(
      tag,
      'resumePurchaseStatus: resuming purchase status for user subscription',
      userSubscription.id,
    );
    try {
      const {status, info, paymentRequiresUserAction} = await safeAwait(
        getSubscriptionPurchaseStatus(userSubscription),
      );
      if (paymentRequiresUserAction) {
        Log.debug(tag, 'resumePurchaseStatus: payment requires user action');
        return 'action';
      }
      Log.debug(tag, 'resumePurchaseStatus: purchase status:', status);
      showResult({purchaseStatus: status, purchaseInfo: info});
      return 'result';
    } catch (error) {
      // It has refused nothing: "Try again" would withdraw a slip that may be paid by now.
      if (error instanceof Error && isPassingError(error)) throw error;
      fail('resumePurchaseStatus: error resuming purchase status:', error);
      return 'failed';
    }
  };

  /** Whether a plan was bought meanwhile, on another device say; its result is then shown. */
  const findOtherPurchase = async (): Promise<boolean> => {
    const own = await safeAwait(getCurrentMainUserSubscription().catch(() => undefined));
    const isBought =
      own?.isActive() ||
      own?.isPaused() ||
      own?.paymentInfo?.status === SubscriptionStatus.CreationInProgress;
    if (own && isBought) await resume(own);
    return Boolean(isBought);
  };
  const [choosePlan, isChoosing] = useSingleFlight(async (sell: () => void) => {
    if (!(await findOtherPurchase())) sell();
  });
  usePaymentStageBackBlocking({stepIndex, resultStepIndex, purchaseStatus, isChoosing, setBackBlocked});

  const {bankSlip, oxxoReceipt} = outcome.purchaseInfo ?? {};
  const isProcessed = purchaseStatus === PurchaseStatus.InProgress && !bankSlip && !oxxoReceipt;
  useSettledPurchase(isProcessed, isPlanBeingPaid, async () => {
    const own = await safeAwait(getCurrentMainUserSubscription());
    if (!own) showResult(noOutcome);
    // Whoever still has something to do for his payment chooses how.
    else if ((await resume(own)) === 'action') startOver();
  });

  const [backFromResult] = useSingleFlight(async () => {
    Log.debug(tag, 'onBackFromResultStep');
    await safeAwait(cleanupMainUserSubscriptions());
    startOver();
  });

  const reportResult = (plan: ProductObject | undefined, orderValue: number | undefined) => {
    if (!plan?.billingPeriod || !account || orderValue === undefined) {
      Log.debug(tag, "It's impossible to send gtm event due to lack of data");
      return;
    }
    const isSuccess = purchaseStatus === PurchaseStatus.Success;
    if (isSuccess) sendGTMEvent(GTMEvent.PaymentSuccessful);
    sendGTMEvent(isSuccess ? GTMEvent.RegistrationComplete : GTMEvent.RegistrationFailed, {
      orderValue,
      subscriptionPeriod: plan.billingPeriod,
      userId: account.id,
    });
  };

  return {
    summaryProps: {
      ...outcome,
      hasFurtherStep: !props.isLastStage,
      onNext: props.onNextStage,
      onBack: backFromResult,
    },
    onPurchased,
    fail,
    /** At the start, where nothing is shown yet that would ask again by itself. */
    resume: (own: UserSubscriptionObject) =>
      safeAwait(props.readOrLeave('resumePurchaseStatus: error reading it:', () => resume(own))),
    findOtherPurchase,
    choosePlan,
    isChoosing,
    startOver,
    reportResult,
  };
}
