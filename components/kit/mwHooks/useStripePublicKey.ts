import {useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useDisposable, useEffectOnce} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {acrossDeadSpot} from '@/mw/payment/acrossDeadSpot';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';

/** Empty until it is known, and where payments go another way. */
export function useStripePublicKey(onError?: (error: unknown) => void): string {
  const [key, setKey] = useState('');
  // Who hears of a failure takes it for one of the payment.
  const getKey = useDisposable(() => acrossDeadSpot(() => mw.payment.getStripePublicKey()));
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
