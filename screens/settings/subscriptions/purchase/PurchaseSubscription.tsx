/*
 * Leads from loading the plans of a subscription through choosing and paying to the result, as a
 * state machine kept in step. The loaded plans pass through useAppliedVoucher, which yields the
 * products to show, and useSubscriptionPurchaseDetails turns the selected plan into the
 * purchaseDetails that the payment step needs. PlanPurchaseSubscription then answers through
 * callbacks that lead to a result, back to the plans or out of the wizard. The wizard is keyed by
 * the subscription id, so another id starts with fresh state.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {ArrowButtonTheme} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {getErrorCodeMessage} from '@/components/payments/shared/texts/paymentErrors';
import {getVoucherApplicationErrorMessage} from '@/components/payments/shared/texts/voucherTexts';
import {getPaymentActions} from '@/components/payments/subscription/addMethod/sortAddPaymentMethodPopupActions';
import {useSubscriptionPurchaseDetails} from '@/components/payments/subscription/hooks/useSubscriptionPurchaseDetails';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import {
  getPopupWidth,
  visibleSubscriptionProducts,
} from '@/components/payments/subscription/plans/planListDimensions';
import {SelectSubscriptionPlan} from '@/components/payments/subscription/plans/SelectSubscriptionPlan';
import {
  getFailureTexts,
  getPurchaseTexts,
  loadPurchaseSummary,
} from '@/components/payments/subscription/result/purchaseOutcome';
import {
  mapSubscriptionStatusToPurchaseStatus,
  type SubscriptionPurchaseResult,
} from '@/components/payments/subscription/result/purchaseResult';
import {useAppliedVoucher} from '@/components/payments/subscription/vouchers/useAppliedVoucher';
import {VoucherInput} from '@/components/payments/subscription/vouchers/VoucherInput';
import {Error, ErrorType, MWOrderError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {ReturnUrlParams} from '@/mw/payment/return/resumeTypes';
import {PurchaseFlowType} from '@/packages/brand/current';
import {PlanPurchaseSubscription} from '../paymentMethod/PlanPurchaseSubscription';
import {PurchaseSubscriptionResult, type PurchaseEnd} from './PurchaseSubscriptionResult';

const TAG = 'PurchaseSubscription';
/**
 * One shared array keeps the identity of allPlans stable while nothing is loaded. A literal inside
 * the component would be a new array at each render and look like a change to hooks that compare
 * it.
 */
const noPlans: ProductObject[] = [];

const styles = createStyles({
  voucherButton: isPhone ? {} : {width: dimensions.subscription.voucherInitialButtonWidth},
});

/**
 * Loading covers the first load, a reload and the wait after a payment. Result also needs end and
 * Purchase also needs purchaseDetails; without them the wizard renders the plan selection instead.
 */
export enum PurchaseSubscriptionStep {
  Loading = 'loading',
  SelectSubscription = 'selectSubscription',
  Purchase = 'purchase',
  Result = 'result',
  PurchaseNotAllowed = 'purchaseNotAllowed',
}

const Step = PurchaseSubscriptionStep;

interface Props {
  subscriptionId: string;
  /** The result shows what was bought. */
  displaySummary?: boolean | undefined;
  returnUrlParams?: ReturnUrlParams | undefined;
  /**
   * Called for failed results too, and before the wizard closes or shows anything.
   */
  onPurchased?: ((result: SubscriptionPurchaseResult) => void) | undefined;
  onClose: () => void;
}

function Wizard({subscriptionId, displaySummary, returnUrlParams, onPurchased, onClose}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [step, setStep] = useState(Step.Loading);
  const [subscription, setSubscription] = useState<SubscriptionObject>();
  const [end, setEnd] = useState<PurchaseEnd>();
  const allPlans = subscription?.products ?? noPlans;
  // These hooks also run before anything is loaded, on the empty list, because hooks must be
  // called at every render.
  const {products, vouchersInfo, setAppliedVoucher} = useAppliedVoucher(allPlans);
  const {subscriptionPlanParams, setSubscriptionPlanParams, purchaseDetails} = useSubscriptionPurchaseDetails(
    {products, vouchers: vouchersInfo},
  );

  // Both are set together, since the Result step renders its texts only when end is there.
  const finish = (shown: PurchaseEnd) => {
    setEnd(shown);
    setStep(Step.Result);
  };
  const fail = (error: unknown) =>
    finish(getFailureTexts(getErrorCodeMessage(error, t, 'common.unexpectedError'), t));
  const backToPlans = () => setStep(Step.SelectSubscription);

  // Runs at the start and again after a refused order. A failed request is caught here and becomes
  // a result, which is why onErrorPopupClose can call this without awaiting it.
  const loadPlans = async () => {
    setStep(Step.Loading);
    // What a code takes off is worked out from the prices.
    setAppliedVoucher(undefined);
    try {
      const loaded = await safeAwait(mw.subscriptions.getSubscriptionById(subscriptionId));
      setSubscription(loaded);
      // A subscription without products is no error, but there is nothing to choose, so it goes to
      // the not-allowed popup instead of an empty list.
      return setStep(loaded.products.length > 0 ? Step.SelectSubscription : Step.PurchaseNotAllowed);
    } catch (error) {
      Log.error(TAG, `Error loading subscription with id ${subscriptionId}`, error);
      return fail(error);
    }
  };
  // In the message flow no plans are requested at all: the wizard goes directly to the result with
  // a notice to call customer service.
  useStartOnce(subscriptionId, () =>
    mw.configuration.purchaseFlowType === PurchaseFlowType.Message
      ? finish({title: t('subscription.purchase.callCustomerService'), message: '', isNotice: true})
      : loadPlans(),
  );

  const confirmPlan = () => {
    // With a plan selected but no purchaseDetails for it, confirming does nothing and the plans
    // stay on screen.
    if (subscriptionPlanParams) return purchaseDetails && setStep(Step.Purchase);
    Log.error(TAG, 'onProductSelected: no selected product');
    // This Error is the imported class that takes an ErrorType, not the global one.
    return fail(new Error(ErrorType.UnknownError));
  };

  // The order of the checks matters. An error that was already shown closes the wizard without a
  // second message, and a voucher error gets its own text. The remaining results, failed ones
  // included, are worded from their mapped status.
  const onPurchase = async (result: SubscriptionPurchaseResult) => {
    onPurchased?.(result);
    if (result.errorWasShown) return onClose();
    if (result.voucherError !== undefined)
      return finish(getFailureTexts(getVoucherApplicationErrorMessage(result.voucherError, t), t));
    // Takes the payment component off the screen and shows the spinner while the summary is being
    // loaded.
    setStep(Step.Loading);
    const status = mapSubscriptionStatusToPurchaseStatus(
      result.subscriptionStatus,
      result.customerPaymentMethodType,
    );
    // Without displaySummary nothing is fetched, and the name in the texts comes from the
    // subscription loaded at the start.
    const summary = displaySummary ? await safeAwait(loadPurchaseSummary(result)) : undefined;
    return finish({
      ...getPurchaseTexts(
        status,
        (summary?.userSubscription.subscription ?? subscription)?.name,
        t,
        result.withoutPaymentDetails,
      ),
      summary,
    });
  };

  if (step === Step.Loading) return <FullscreenActivityIndicator visible />;
  if (step === Step.PurchaseNotAllowed)
    return <SubscriptionPurchaseNotAllowedPopup visible onClose={onClose} />;
  if (step === Step.Result && end) {
    return (
      <PurchaseSubscriptionResult
        {...end}
        buttonLabel={t(`subscription.result.${end.error ? 'backToPayment' : 'startBrowsing'}`)}
        onClose={onClose}
      />
    );
  }
  // Cancelling closes the wizard when Adyen is the configured method. Otherwise it only changes
  // the step, so the selected plan and the voucher are still there when the plans reappear.
  // Closing an error popup reloads the plans for an MWOrderError and leaves the step alone for
  // other errors.
  if (step === Step.Purchase && purchaseDetails) {
    return (
      <PlanPurchaseSubscription
        {...{subscriptionId, returnUrlParams, onPurchase}}
        product={purchaseDetails.product}
        currency={purchaseDetails.offer.currency}
        vouchers={vouchersInfo}
        onCancel={mw.payment.paymentMethod?.id === PaymentMethodId.Adyen ? onClose : backToPlans}
        // They may be sold otherwise by now.
        onErrorPopupClose={error => error instanceof MWOrderError && void loadPlans()}
      />
    );
  }
  // The list shows the products as useAppliedVoucher returns them, while VoucherInput gets the
  // plans as loaded. A second code is therefore not judged against the outcome of the first.
  return (
    <SubscriptionPopup
      {...getPaymentActions()}
      scrollable={isBigScreen}
      width={getPopupWidth(products.length, visibleSubscriptionProducts)}
      positiveLabel={t('common.confirm')}
      onPositive={confirmPlan}
      onNegative={onClose}
      onModalClose={onClose}
    >
      <SelectSubscriptionPlan
        products={products}
        vouchersInfo={vouchersInfo}
        selectedSubscriptionPlanParams={subscriptionPlanParams}
        onSubscriptionPlanSelect={setSubscriptionPlanParams}
        productsListArrowButtonTheme={ArrowButtonTheme.Secondary}
        productsListEmbeddedInPopup
      />
      {mw.subscriptions.voucherSubscriptionsEnabled() && (
        <VoucherInput
          products={allPlans}
          initialButtonStyle={styles.voucherButton}
          onVoucherChange={setAppliedVoucher}
        />
      )}
    </SubscriptionPopup>
  );
}

/** From the plans of a subscription to one that is bought. */
export const PurchaseSubscription = (props: Props) => <Wizard key={props.subscriptionId} {...props} />;
