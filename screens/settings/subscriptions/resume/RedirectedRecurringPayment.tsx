/*
 * Takes a resumed recurring payment from loading to a result. A payment that came back as an error
 * or a confirmation goes straight to the result; any other one first shows a summary of the
 * subscription, then the popup in which the bill is paid. `step` picks what is rendered, and
 * `outcome` holds how the payment ended, from which the texts, the summary tile and the value
 * reported through `onResult` are derived.
 */
import type {TFunction} from 'i18next';
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {popupReversedActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {subscriptionPopupWidth} from '@/components/payments/shared/commonPopup';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {getErrorCodeMessage} from '@/components/payments/shared/texts/paymentErrors';
import {getPaymentTypeDescription} from '@/components/payments/shared/texts/subscriptionTexts';
import {WaitingMessage} from '@/components/payments/shared/WaitingMessage';
import type {PaidBill} from '@/components/payments/subscription/methods/adyen/PayForBillingForm';
import {
  getBillToPay,
  PayForBillingPopup,
} from '@/components/payments/subscription/methods/adyen/PayForBillingPopup';
import {
  getFailureTexts,
  getInProgressTexts,
  type ResultTexts,
} from '@/components/payments/subscription/result/purchaseOutcome';
import {SubscriptionResult} from '@/components/payments/subscription/result/SubscriptionResult';
import {SubscriptionSummaryTile} from '@/components/payments/subscription/result/SubscriptionSummaryTile';
import {Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {UserSubscriptionPaymentDetails} from '@/mw/model/commerce/SubscriptionPayment';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';
import {
  ResumedRedirectedRecurringPaymentType,
  ResumeType,
  type ResumedRecurringPayment,
} from '@/mw/payment/return/resumeTypes';

const TAG = 'RedirectedRecurringPayment';

const styles = createStyles({summary: {marginVertical: dimensions.margins.large}});

export enum RedirectedRecurringPaymentResult {
  Success = 'success',
  Error = 'error',
}

/**
 * Loading leads to SubscriptionSummary or directly to Result. Payment is entered from the
 * summary's positive button, or again from the result through its back action.
 */
enum Step {
  Loading,
  SubscriptionSummary,
  Payment,
  Result,
}

/**
 * Every part is optional, and an empty outcome reads as success: only `errorText` makes it a
 * failure.
 */
interface Outcome extends Partial<PaidBill> {
  errorText?: string;
}

interface Props {
  resumedRecurringPayment: ResumedRecurringPayment;
  /** Once, when there is a result. */
  onResult?:
    ((result: RedirectedRecurringPaymentResult, resumed: ResumedRecurringPayment) => void) | undefined;
  onClose: () => void;
}

/**
 * The two reads depend on each other: the user subscription supplies the subscription id that the
 * plan lookup needs. A failure of either is logged and answered with undefined, so callers check
 * for a missing plan instead of catching.
 */
async function loadPlan({id, productId}: UserSubscriptionPaymentDetails): Promise<ProductObject | undefined> {
  try {
    const {subscription} = await mw.subscriptions.getUserSubscriptionById(id);
    // The `await` matters: a promise returned without it would reject outside this `try`, and the
    // catch below would not run.
    return await mw.subscriptions.getSubscriptionPlanById(subscription.id, productId);
  } catch (error) {
    Log.error(TAG, `Error loading plan ${productId}`, describeError(error));
    return undefined;
  }
}

/**
 * The order of the checks sets the priority: an error text wins over `inProgress`, and
 * `inProgress` over the bank slip. An outcome of {inProgress: true, bankSlipInfo} therefore gets
 * the in-progress texts, not the congratulations.
 */
function getTexts({errorText, inProgress, bankSlipInfo}: Outcome, t: TFunction): ResultTexts {
  if (errorText) return getFailureTexts(errorText, t);
  if (inProgress) return getInProgressTexts(t);
  return {
    title: t('common.congratulations'),
    message: t(
      bankSlipInfo
        ? 'registration.subscriptionSummary.bankSlipAccessInfo'
        : 'subscription.payForBilling.success',
    ),
  };
}

/** Pays a bill of a subscription, or shows how its payment at the bank has ended. */
export function RedirectedRecurringPayment({resumedRecurringPayment: resumed, onResult, onClose}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [step, setStep] = useState(Step.Loading);
  const [product, setProduct] = useState<ProductObject>();
  const [outcome, setOutcome] = useState<Outcome>({});
  // The error variant is handled without params, so they are looked up with a check instead of
  // being taken for granted.
  const params = 'params' in resumed ? resumed.params : undefined;

  // The one way into Step.Result. The outcome is replaced as a whole, so when a second attempt
  // succeeds, the `errorText` of the first does not linger.
  const finish = (reached: Outcome) => {
    setOutcome(reached);
    setStep(Step.Result);
  };
  useStartOnce(resumed, async () => {
    // A failed payment needs no plan, so it ends before anything is loaded.
    if (resumed.type === ResumedRedirectedRecurringPaymentType.Error) {
      Log.error(TAG, 'The payment has failed', describeError(resumed.error));
      return finish({errorText: getErrorCodeMessage(resumed.error, t)});
    }
    const plan = await safeAwait(loadPlan(resumed.params.userSubscription));
    setProduct(plan);
    // A confirmed payment ends here even when the plan could not be loaded; the result then merely
    // lacks its summary tile. An absent `inProgress` counts as false.
    if (resumed.type === ResumedRedirectedRecurringPaymentType.Confirmation)
      return finish({inProgress: resumed.inProgress ?? false});
    // Here the bill has still to be paid, and the summary needs the plan, so a missing plan ends
    // in an error.
    return plan ? setStep(Step.SubscriptionSummary) : finish({errorText: t('common.error')});
  });
  // A payment still in progress has no `errorText` and is thus reported as Success.
  const result = outcome.errorText
    ? RedirectedRecurringPaymentResult.Error
    : RedirectedRecurringPaymentResult.Success;
  // Stands before the early returns below, because hooks must run in the same order on every
  // render. The last argument holds the report back until the result step, when `outcome` has been
  // filled in.
  useStartOnce(undefined, () => onResult?.(result, resumed), step === Step.Result);

  if (step === Step.Result) {
    // The tile is for a completed payment with a known plan. With {inProgress: true} the result
    // shows its texts alone.
    const isSummarized = params && product && !outcome.errorText && !outcome.inProgress;
    return (
      <SubscriptionResult
        {...getTexts(outcome, t)}
        summary={
          isSummarized
            ? {userSubscription: params.userSubscription, product, bankSlipInfo: outcome.bankSlipInfo}
            : undefined
        }
        onBack={() => setStep(Step.Payment)}
        onClose={onClose}
        popupProps={{positiveLabel: t('common.close'), onClose}}
      />
    );
  }
  // The check of `params` also narrows their type for the steps below.
  if (step === Step.Loading || !params) {
    return (
      <SubscriptionPopup actions={[]}>
        <WaitingMessage text={t('payments.method.loadingPaymentMethods')} />
      </SubscriptionPopup>
    );
  }

  const {paymentId, userSubscription} = params;
  const title = t('subscription.payForBilling.title', {
    paymentMethodTypeDescription: getPaymentTypeDescription({
      paymentMethodType: userSubscription.customerPaymentMethod.type,
      t,
    }),
  });
  if (step === Step.Payment) {
    // An error that means the bill is already being paid is no failure, and ends as in progress.
    const onError = (error: globalThis.Error) => {
      if (isBeingPaid(error)) return finish({inProgress: true});
      // `Error` is the imported class, which has a `code`; it shadows the platform's, hence
      // `globalThis.Error` in the parameter type.
      const isPaid = error instanceof Error && error.code === 'PaymentAlreadyFinished';
      return finish({
        errorText: t(
          isPaid
            ? 'subscription.payForBilling.error.PaymentAlreadyFinished'
            : 'subscription.error.unexpected',
        ),
      });
    };
    // `finish` can serve as `onSuccess` directly because Outcome extends the partial PaidBill.
    return (
      <PayForBillingPopup
        {...getBillToPay(paymentId, userSubscription)}
        {...{title, onError, onClose}}
        price={userSubscription.amount}
        currency={userSubscription.currency}
        subscriptionId={userSubscription.id}
        resumeType={ResumeType.RecurringPayment}
        onSuccess={finish}
      />
    );
  }
  // What remains is the summary step. Closing it calls `onClose` without any `onResult`, since no
  // result has been reached.
  return (
    <SubscriptionPopup
      scrollable
      width={subscriptionPopupWidth}
      title={title}
      subtitle={t('subscription.result.summaryTitle')}
      subtitleType={TextType.SubscriptionPopupSubtitle}
      actions={popupReversedActions}
      positiveLabel={t('common.next')}
      negativeLabel={t('common.close')}
      onPositive={() => setStep(Step.Payment)}
      onNegative={onClose}
      onModalClose={onClose}
    >
      <View style={styles.summary}>
        <SubscriptionSummaryTile userSubscription={userSubscription} product={product} showStatus={false} />
      </View>
    </SubscriptionPopup>
  );
}
