/*
 * Shows a fullscreen indicator while a subscription starts that needs no form: with a voucher
 * code, for free, or through OXXO. The free and OXXO overlays build a start function and a key and
 * hand both to SubscriptionStartOverlay, while the voucher one has its own hook. Outcomes go to
 * the parent through the StartCallbacks.
 */
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {Log} from '@/foundation/core/log';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {SubscriptionStartResult} from '@/mw/subscriptions/Subscriptions';
import {useSubscriptionPurchase} from '../hooks/useSubscriptionPurchase';
import {
  startFreeSubscription,
  useStartSubscriptionUsingVoucher,
  useSubscriptionStart,
  type StartCallbacks,
} from '../hooks/useSubscriptionStart';
import {createOxxoCustomerPaymentMethod} from './createOxxoCustomerPaymentMethod';

/** Waits for a subscription that starts without a form. */
export function SubscriptionStartOverlay({
  startKey,
  ...props
}: StartCallbacks & {startKey: string; start: () => Promise<SubscriptionStartResult>}) {
  // The prop is called startKey because React keeps a prop named key for itself and does not pass
  // it to the component.
  useSubscriptionStart({...props, key: startKey});
  return <FullscreenActivityIndicator visible />;
}

export function VoucherSubscriptionStartOverlay(props: StartCallbacks & {voucherCode: string}) {
  useStartSubscriptionUsingVoucher(props);
  return <FullscreenActivityIndicator visible />;
}

export function FreeSubscriptionStartOverlay({
  productId,
  offer,
  ...callbacks
}: StartCallbacks & {productId: string; offer: OfferObject}) {
  const start = async () => {
    // Thrown inside the async function, so a priced offer becomes a rejected start and not a crash
    // while rendering. No request is made for it.
    if (!offer.isFree()) throw new globalThis.Error(`Subscription plan ${productId} is not free`);
    return startFreeSubscription(productId, offer.currency);
  };
  return (
    <SubscriptionStartOverlay
      {...callbacks}
      startKey={[productId, offer.price, offer.currency].join()}
      start={start}
    />
  );
}

interface OxxoProps extends StartCallbacks {
  product: ProductObject;
  offer: OfferObject;
  voucher?: ProductVoucherInfo | undefined;
}

/**
 * Starts a plan paid in cash. The same SpinPro id goes to the purchase hook and to the purchase
 * itself, so that both work with one payment system. The key covers product, price, currency and
 * voucher code; a missing voucher leaves its last part empty, as in 'family,10,MXN,'.
 */
export function OxxoSubscriptionStartOverlay({
  product,
  offer: {price, currency},
  voucher,
  ...callbacks
}: OxxoProps) {
  const paymentMethodId = PaymentMethodId.SpinPro;
  const {purchaseSubscription} = useSubscriptionPurchase({paymentMethodId});
  const start = async () => {
    Log.debug('SpinProPurchaseSubscription', 'Starting a user subscription for product', product.id);
    // Made up on the spot, since there is no stored method to choose from.
    const customerPaymentMethod = createOxxoCustomerPaymentMethod();
    const result = await purchaseSubscription({
      productId: product.id,
      paymentMethodId,
      price,
      currency,
      customerPaymentMethod,
      voucher,
    });
    // Checked before the result is returned, so an answer for another kind of method rejects the
    // start and is not reported as a success.
    if (result.customerPaymentMethodType !== PaymentMethodType.Oxxo)
      throw new globalThis.Error('Invalid customer payment method type');
    return result;
  };
  return (
    <SubscriptionStartOverlay
      {...callbacks}
      startKey={[product.id, price, currency, voucher?.code].join()}
      start={start}
    />
  );
}
