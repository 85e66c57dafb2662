/*
 * Resumes a card payment that needs the holder's confirmation, with a full-screen indicator shown
 * throughout. The confirmation starts once the purchase hook has loaded, and its result or error
 * goes to the host's callbacks.
 */
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {Log} from '@/foundation/core/log';
import {useDisposableCallback} from '@/foundation/hooks';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import {unknownToError} from '@/mw/payment/unknownToError';
import {hasPaymentKits} from '@/platform/payments/kits';
import {useStartOnce} from '../../../shared/hooks/useStartOnce';
import {useSubscriptionPurchase} from '../../hooks/useSubscriptionPurchase';
import type {StartCallbacks} from '../../hooks/useSubscriptionStart';

/** Lets the card holder confirm a payment that his bank holds back. */
export function ConfirmResumedSubscriptionPayment({
  paymentInfo,
  ...callbacks
}: StartCallbacks & {paymentInfo: SubscriptionPaymentInfo}) {
  const {userSubscriptionId, customerPaymentMethodId, customerPaymentMethodType} = paymentInfo;
  const onSuccess = useDisposableCallback(callbacks.onSuccess);
  // Anything can be thrown, so the value is turned into an error before the host sees it.
  // Initialization failures of the hook come through here too.
  const onError = useDisposableCallback((error: unknown) => callbacks.onError(unknownToError(error)));
  const {loading, confirmResumedPayment, render} = useSubscriptionPurchase({onInitializationError: onError});

  const confirm = async () => {
    Log.debug('ConfirmResumedSubscriptionPayment', 'Confirming resumed payment:', userSubscriptionId);
    // Since confirm is async, this throw becomes a rejection and ends in onError like a failed
    // confirmation.
    if (customerPaymentMethodType !== PaymentMethodType.Card)
      throw new globalThis.Error(`${customerPaymentMethodType} is not supported`);
    return {
      subscriptionStatus: await confirmResumedPayment(paymentInfo),
      userSubscriptionId,
      customerPaymentMethodType,
    };
  };
  // The key names the payment: subscription 12 with method 34 gives '12,34'. The start waits for
  // loading to end, except without payment kits, where it goes ahead at once so that the indicator
  // does not wait for them.
  useStartOnce(
    [userSubscriptionId, customerPaymentMethodId].join(),
    () => confirm().then(onSuccess, onError),
    !loading || !hasPaymentKits,
  );

  // What the hook renders has to stay mounted while the confirmation runs.
  return (
    <>
      {render()}
      <FullscreenActivityIndicator visible />
    </>
  );
}
