import {useState} from 'react';
import {delay} from '@/foundation/core/async';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {useDisposable, useEffectOnce} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';

/** So many milliseconds a phone is often without a network. */
const deadSpot = 2000;

/** Empty until it is known, and where payments go another way. */
export function useStripePublicKey(onError?: (error: unknown) => void): string {
  const [key, setKey] = useState('');
  const readKey = () => mw.payment.getStripePublicKey();
  // Who hears of a failure takes it for one of the payment.
  const getKey = useDisposable(() =>
    readKey().catch(async (error: unknown) => {
      if (!isPassingError(error)) throw error;
      await delay(deadSpot);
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
