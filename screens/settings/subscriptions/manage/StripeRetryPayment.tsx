/*
 * Retries a held payment with the Stripe card already on file, without asking for card data.
 * `StripeWithoutUi` is mounted first and reports when it is ready; only then does `useStartOnce`
 * run `payWithStoredCard` through the ref. The end of that payment and an error from
 * `StripeWithoutUi` both arrive in `finish`, which chooses the text of the notice and tells the
 * host. Until then the notice shows a waiting message.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import {WaitingMessage} from '@/components/payments/shared/WaitingMessage';
import {StripeWithoutUi} from '@/components/payments/subscription/methods/stripe/StripeWithoutUi';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useDisposableCallback} from '@/foundation/hooks';
import {getCustomerPaymentMethodExternalId, isStripeCard} from '@/mw/commerce/paymentMethods';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';
import {confirmHeldPayment} from '@/mw/payment/subscription/confirmHeldPayment';
import {isPaidMeanwhile} from '@/mw/payment/subscription/isPaidMeanwhile';
import type {StripeWithoutUiHandle} from '@/mw/payment/subscription/StripeWithoutUiHandle';
import {unknownToError} from '@/mw/payment/unknownToError';
import {hasPaymentKits} from '@/platform/payments/kits';
import type {WizardFlowProps} from './wizardTypes';

/**
 * Reads the card first, because the confirmation needs its external id beside its own one. A
 * missing `cardId` becomes 0 and is looked up like any other.
 */
async function payWithStoredCard(stripe: StripeWithoutUiHandle, userSubscriptionId: string, cardId = 0) {
  const card = await mw.payment.getCustomerPaymentMethodById(cardId);
  // A stored method of another kind stops here, before the confirmation is begun.
  if (!isStripeCard(card))
    throw new Error(ErrorType.NotSupported, `Customer payment method ${cardId} is not a Stripe card`);
  const externalId = getCustomerPaymentMethodExternalId(card) ?? '';
  return confirmHeldPayment(stripe, userSubscriptionId, {id: cardId, externalId});
}

/** Lets the card holder confirm a payment that his bank has held back. */
export function StripeRetryPayment({
  visible,
  stripeApiKey,
  userSubscription: {id, paymentInfo},
  backToUserSubscriptionTile: leave,
  onRetryPaymentResult,
}: WizardFlowProps) {
  const {t} = useTranslation();
  // Read at the moment the payment starts; while it is null nothing is sent.
  const stripe = useRef<StripeWithoutUiHandle>(null);
  const [isReady, setReady] = useState(false);
  // Undefined while the payment runs. Once it is set, title, button label and body of the notice
  // change together.
  const [outcomeKey, setOutcomeKey] = useState<string>();

  // Called without an argument it reports success. No error gives
  // `payments.method.authorizationProcedureFinished`, an error for which `isBeingPaid` holds gives
  // `payments.paymentIsBeingProcessed`, and another one gives `payments.method.unexpectedError`.
  const finish = useDisposableCallback((error?: unknown) => {
    const hasFailed = error !== undefined;
    if (hasFailed) Log.error('StripeRetryPayment', 'Error retrying payment', describeError(error));
    const failureKey = isBeingPaid(error) ? 'paymentIsBeingProcessed' : 'method.unexpectedError';
    setOutcomeKey(`payments.${hasFailed ? failureKey : 'method.authorizationProcedureFinished'}`);
    // A payment that is still being processed reaches the host as an error too; only the text on
    // screen is milder.
    if (hasFailed) onRetryPaymentResult?.(unknownToError(error));
    else onRetryPaymentResult?.();
  });
  // Waits for both Stripe and `paymentInfo`. A rejected attempt is not yet a failure:
  // `isPaidMeanwhile` is asked, and when it answers true, `finish` gets undefined and reports
  // success. Both handlers belong to one `then`, so an exception thrown by the first is not
  // reported a second time by the other.
  useStartOnce(
    id,
    () =>
      stripe.current &&
      payWithStoredCard(stripe.current, id, paymentInfo?.customerPaymentMethodId).then(
        () => finish(),
        async (error: unknown) => finish((await isPaidMeanwhile(id)) ? undefined : error),
      ),
    isReady && paymentInfo !== undefined,
  );

  // Stands after the hooks, since React needs them called in the same order on each render.
  // Without the kits `StripeWithoutUi` is not mounted, so `isReady` stays false and no payment
  // starts.
  if (!hasPaymentKits) return <SubscriptionPurchaseNotAllowedPopup visible={visible} onClose={leave} />;
  return (
    <>
      <StripeWithoutUi
        ref={stripe}
        publishableKey={stripeApiKey}
        onReady={() => setReady(true)}
        onError={finish}
      />
      <NoticePopup
        visible={visible}
        title={outcomeKey && t(outcomeKey)}
        positiveLabel={t(outcomeKey ? 'common.ok' : 'common.cancel')}
        onClose={leave}
      >
        {!outcomeKey && <WaitingMessage text={t('subscription.retryPayment.processingPayment')} />}
      </NoticePopup>
    </>
  );
}
