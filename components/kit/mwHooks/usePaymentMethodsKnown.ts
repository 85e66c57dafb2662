import {useEffect} from 'react';
import {useForceUpdate} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

/** For who shows what can be bought, and how: draws it anew as soon as the payment methods are known. Whether they are. */
export function usePaymentMethodsKnown(): boolean {
  const {forceUpdate} = useForceUpdate();
  const {payment} = mw;
  const isKnown = payment.methodsKnown;
  useEffect(() => {
    if (isKnown) return undefined;
    let isShown = true;
    void payment.whenMethodsKnown().then(() => isShown && forceUpdate());
    return () => {
      isShown = false;
    };
  }, [payment, isKnown, forceUpdate]);
  return isKnown;
}
