/*
 * Loads the Stripe kit for a key and reports a failure both to the log and to the caller. An empty
 * key disables the request, and a changed key starts a new one.
 */
import type {Stripe as StripeKit} from '@stripe/stripe-js';
import {Log} from '@/foundation/core/log';
import {useAsyncRequest, useLazyEffect} from '@/foundation/hooks';
import {describeError} from '@/mw/payment/describeError';
import {unknownToError} from '@/mw/payment/unknownToError';
import {loadStripeKit} from '@/platform/payments/kits';

/** Nothing until the key is known and the provider's script has come. */
export function useStripeKit(
  publishableKey: string,
  onError?: (error: globalThis.Error) => void,
): StripeKit | undefined {
  const {data, error} = useAsyncRequest(() => loadStripeKit(publishableKey), [publishableKey], {
    enabled: Boolean(publishableKey),
  });
  // Reporting in an effect that depends on the error avoids repeating it on every render.
  useLazyEffect(() => {
    if (!error) return;
    Log.error('Stripe', 'Cannot load the Stripe SDK:', describeError(error));
    onError?.(unknownToError(error));
  }, [error]);
  return data ?? undefined;
}
