import {useImperativeHandle, type Ref} from 'react';
import {useLazyEffect} from '@/foundation/hooks';
import type {StripeError} from '@/mw/model/commerce/StripeError';
import {confirmCardPayment, retrieveLastPaymentError} from './stripeCalls';
import {useStripeKit} from './useStripeKit';

export interface StripeWithoutUiHandle {
  confirmCardPayment: (payment: {clientSecret: string; paymentMethodId: string}) => Promise<void>;
  retrieveLastPaymentError: (clientSecret: string) => Promise<StripeError | undefined>;
}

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
            confirmCardPayment: ({clientSecret, paymentMethodId}) =>
              confirmCardPayment(kit, clientSecret, paymentMethodId),
            retrieveLastPaymentError: clientSecret => retrieveLastPaymentError(kit, clientSecret),
          }
        : null,
    [kit],
  );
  useLazyEffect(() => {
    if (kit) onReady?.();
  }, [kit]);
  return null;
}
