import {useState} from 'react';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {useDisposable, useEffectOnce} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

/** Empty until it is known, and where payments go another way. */
export function useStripePublicKey(onError?: (error: unknown) => void): string {
  const [key, setKey] = useState('');
  const readKey = () => mw.payment.getStripePublicKey();
  // Who hears of a failure takes it for one of the payment.
  const getKey = useDisposable(() =>
    readKey().catch((error: unknown) => {
      if (!isPassingError(error)) throw error;
      return readKey();
    }),
  );
  const load = async () => {
    try {
      setKey(await getKey());
    } catch (error) {
      Log.error('useStripePublicKey', 'Cannot get Stripe public key:', error);
      onError?.(error);
    }
  };
  useEffectOnce(() => {
    if (mw.payment.paymentMethod?.id === PaymentMethodId.Stripe) void load();
  });
  return key;
}
