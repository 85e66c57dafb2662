/*
 * Joins the purchase operations with the component that Stripe needs on screen. The owner draws
 * `render()`, the component fills the `stripe` ref, and the operations reach it through
 * `getStripe`. Other payment methods draw nothing and are ready at once.
 */
import {useMemo, useRef, useState, type ComponentProps} from 'react';
import {useStripePublicKey} from '@/components/kit/mwHooks';
import {useFunction, useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {StripeWithoutUiHandle} from '@/mw/payment/subscription/StripeWithoutUiHandle';
import {createSubscriptionPurchase} from '@/mw/payment/subscription/subscriptionPurchase';
import {unknownToError} from '@/mw/payment/unknownToError';
import {StripeWithoutUi} from '../methods/stripe/StripeWithoutUi';

interface Options {
  /** Absent: the current one. */
  paymentMethodId?: PaymentMethodId | undefined;
  onInitializationError?: ((error: globalThis.Error) => void) | undefined;
}

/**
 * A component of its own, so that the hook for the key runs only when Stripe is drawn.
 */
function StripeWithKey({onError, ...props}: Omit<ComponentProps<typeof StripeWithoutUi>, 'publishableKey'>) {
  const publishableKey = useStripePublicKey(error => onError?.(unknownToError(error)));
  return <StripeWithoutUi {...props} publishableKey={publishableKey} onError={onError} />;
}

/** The way of every flow to buy and pay subscriptions. With Stripe the owner draws `render()` once. */
export function useSubscriptionPurchase({
  paymentMethodId = mw.payment.paymentMethod?.id,
  onInitializationError,
}: Options = {}) {
  const isStripe = paymentMethodId === PaymentMethodId.Stripe;
  const [isReady, setReady] = useState(false);
  const stripe = useRef<StripeWithoutUiHandle>(null);
  // The ref is still empty when the operations are created, so they get a function that reads it
  // at the time of use.
  const getStripe = useFunction(() => stripe.current);
  const safeAwait = useSafeAwait();
  const operations = useMemo(
    () => createSubscriptionPurchase({isStripe, getStripe, safeAwait}),
    [isStripe, getStripe, safeAwait],
  );
  // With Stripe `loading` ends only when the drawn component calls `onReady`; an owner that leaves
  // out `render()` would wait for ever.
  return {
    ...operations,
    loading: isStripe && !isReady,
    render: () =>
      isStripe ? (
        <StripeWithKey ref={stripe} onReady={() => setReady(true)} onError={onInitializationError} />
      ) : null,
  };
}
