/*
 * Starts subscriptions by rendering an overlay for a free plan, a voucher code or SpinPro, and
 * translates its callbacks into a single onPurchase result. Failures are logged here and passed on
 * with errorWasShown false, which leaves it to the host to show them. The free and SpinPro starts
 * share the callbacks of reportTo; the voucher start has its own, because its error also travels
 * to the host.
 */
import type {SubscriptionPurchaseDetails} from '@/components/payments/subscription/hooks/useSubscriptionPurchaseDetails';
import type {StartCallbacks} from '@/components/payments/subscription/hooks/useSubscriptionStart';
import type {PurchaseHostProps} from '@/components/payments/subscription/methods/purchaseProps';
import {
  FreeSubscriptionStartOverlay,
  OxxoSubscriptionStartOverlay,
  VoucherSubscriptionStartOverlay,
} from '@/components/payments/subscription/methods/startOverlays';
import {Log} from '@/foundation/core/log';
import {SubscriptionStatus} from '@/foundation/domain';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import {describeError, describeVoucherError} from '@/mw/payment/describeError';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';

type Reporting = Pick<PurchaseHostProps, 'onPurchase'>;

/** These show no failure themselves. */
const reportTo = (onPurchase: Reporting['onPurchase'], tag: string, failure: string): StartCallbacks => ({
  // The flag comes after the spread, so it overrides whatever the result itself carried.
  onSuccess: result => onPurchase({...result, withoutPaymentDetails: true}),
  onError: error => {
    Log.error(tag, `onError: error starting ${failure}`, describeError(error));
    // An error does not have to mean failure: when isBeingPaid accepts it, the host gets
    // CreationInProgress instead. Error is the status in this callback and hides the global class
    // of that name.
    const {CreationInProgress, Error} = SubscriptionStatus;
    onPurchase({
      subscriptionStatus: isBeingPaid(error) ? CreationInProgress : Error,
      errorWasShown: false,
      withoutPaymentDetails: true,
    });
  },
});

export const FreePurchaseSubscription = ({
  onPurchase,
  ...plan
}: Reporting & {productId: string; offer: OfferObject}) => (
  <FreeSubscriptionStartOverlay
    {...plan}
    {...reportTo(onPurchase, 'FreePurchaseSubscription', 'free subscription plan')}
  />
);

/** A code that could not be sent starts nothing, also while something else pays for the plan. */
export const VoucherPurchaseSubscription = ({onPurchase, voucherCode}: Reporting & {voucherCode: string}) => (
  <VoucherSubscriptionStartOverlay
    voucherCode={voucherCode}
    onSuccess={result => onPurchase({...result, withoutPaymentDetails: true})}
    onError={voucherError => {
      // The voucherError goes along with the status so that the host can word the failure from it,
      // as PurchaseSubscription does.
      const message = 'onError: error starting subscription plan using voucher';
      Log.error('VoucherPurchaseSubscription', message, describeVoucherError(voucherError));
      onPurchase({
        subscriptionStatus: SubscriptionStatus.Error,
        errorWasShown: false,
        withoutPaymentDetails: true,
        voucherError,
      });
    }}
  />
);

/**
 * The onSuccess after the spread replaces the one from reportTo, so a successful result is passed
 * on without the withoutPaymentDetails flag. Only the error half of reportTo is used here.
 */
export const SpinProPurchaseSubscription = ({
  onPurchase,
  ...plan
}: Reporting & SubscriptionPurchaseDetails) => (
  <OxxoSubscriptionStartOverlay
    {...plan}
    {...reportTo(onPurchase, 'SpinProPurchaseSubscription', 'user subscription')}
    // It is still to be paid.
    onSuccess={onPurchase}
  />
);
