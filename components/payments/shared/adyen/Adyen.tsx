/*
 * Loads the kit and the payment configuration for an amount, mounts the Drop-in into a plain DOM
 * node and hands the parent a handle to submit it. Results come back through the callbacks in the
 * props, which the mounted form asks for through a getter. Where there are no payment kits it
 * draws nothing, loads nothing and never calls onReady.
 */
import {useRef} from 'react';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {useFunction, useLazyEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Money} from '@/mw/bo-proxy/bo/BOAdapter';
import {mw} from '@/mw/mw';
import type {AdyenCallbacks} from '@/mw/payment/adyen/AdyenCallbacks';
import type {AdyenPaymentMethodFilter} from '@/mw/payment/adyenTypes';
import {unknownToError} from '@/mw/payment/unknownToError';
import {hasPaymentKits, loadAdyenKit} from '@/platform/payments/kits';
import {KitArea} from '../KitArea';
import type {SubmitHandle} from '../PaymentFormProps';
import {mountAdyenDropin} from './mountAdyenDropin';

const styles = createStyles({
  form: {
    width: '100%',
    maxWidth: dimensions.payments.subscription.paymentForm.maxWidth,
    minHeight: 120,
    alignSelf: 'center',
  },
});

interface Props extends AdyenCallbacks {
  amount: Money;
  /** Where a payment that leaves the page comes back. */
  returnUrl: string;
  paymentMethodFilter?: AdyenPaymentMethodFilter | undefined;
  storeCardDetailsEnabled?: boolean | undefined;
  onReady: (handle: SubmitHandle) => void;
}

/** Adyen's own payment form. */
export function Adyen(props: Props) {
  const {amount, returnUrl, paymentMethodFilter, storeCardDetailsEnabled = false} = props;
  const container = useRef<HTMLDivElement>(null);
  // The form outlives many renders, so it gets a getter to call at each report and not a fixed set
  // of callbacks.
  const getCallbacks = useFunction(() => props);

  // What the shopper has typed is lost with the form: only another amount draws it anew.
  useLazyEffect(() => {
    // Belongs to one run of the effect. Opening takes several awaits, and the amount may change or
    // the component go away during each of them.
    let isCurrent = true;
    let unmount = doNothing;
    const open = async () => {
      const [kit, configuration] = await Promise.all([
        loadAdyenKit(),
        mw.payment.getAdyenConfiguration({amount, paymentMethodFilter}),
      ]);
      // A run that was overtaken while loading stops here before it touches the container, which
      // by then may belong to the next run. A missing kit or node also ends it without any
      // callback.
      if (!isCurrent || !kit || !container.current) return;
      const locale = mw.configuration.uiLanguage;
      const dropin = await mountAdyenDropin({
        kit,
        container: container.current,
        configuration,
        locale,
        returnUrl,
        storeCardDetailsEnabled,
        getCallbacks,
      });
      unmount = dropin.unmount;
      // If the cleanup ran while the Drop-in was mounting, it could only call doNothing, so the
      // late form has to be removed here. Otherwise it would stay beside its successor.
      if (isCurrent) getCallbacks().onReady({submit: dropin.submit});
      else unmount();
    };
    if (hasPaymentKits)
      open().catch((error: unknown) => isCurrent && getCallbacks().onFailure(unknownToError(error)));
    // Drops later errors of this run, and removes the form if it is already mounted.
    return () => {
      isCurrent = false;
      unmount();
    };
  }, [amount.amount, amount.currency]);

  return (
    hasPaymentKits && (
      <View style={styles.form}>
        <KitArea containerRef={container} />
      </View>
    )
  );
}
