/*
 * Gives a parent Stripe calls for stored cards through a ref, without drawing anything. The kit is
 * loaded for the publishable key; until then the ref holds null, and afterwards a handle bound to
 * that kit. onReady tells the parent when the handle can be used.
 */
import {useImperativeHandle, type Ref} from 'react';
import {useLazyEffect} from '@/foundation/hooks';
import type {StripeWithoutUiHandle} from '@/mw/payment/subscription/StripeWithoutUiHandle';
import {confirmCardPayment, retrieveLastPaymentError} from '../../../shared/stripe/stripeCalls';
import {useStripeKit} from '../../../shared/stripe/useStripeKit';

interface Props {
  /** Empty until it is ready. */
  ref?: Ref<StripeWithoutUiHandle | null> | undefined;
  publishableKey: string;
  onReady?: (() => void) | undefined;
  /** The provider's script could not be loaded. */
  onError?: ((error: globalThis.Error) => void) | undefined;
}

/** Confirms payments with cards that are stored already. */
export function StripeWithoutUi({ref, publishableKey, onReady, onError}: Props) {
  const kit = useStripeKit(publishableKey, onError);
  useImperativeHandle<StripeWithoutUiHandle | null, StripeWithoutUiHandle | null>(
    ref,
    () =>
      kit
        ? {
            // The parent supplies the client secret and the payment method id, and the kit is
            // filled in here, so callers never handle it.
            confirmCardPayment: ({clientSecret, paymentMethodId}) =>
              confirmCardPayment(kit, clientSecret, paymentMethodId),
            retrieveLastPaymentError: clientSecret => retrieveLastPaymentError(kit, clientSecret),
          }
        : null,
    [kit],
  );
  // Runs again if the kit changes, so onReady may be called more than once.
  useLazyEffect(() => {
    if (kit) onReady?.();
  }, [kit]);
  return null;
}
