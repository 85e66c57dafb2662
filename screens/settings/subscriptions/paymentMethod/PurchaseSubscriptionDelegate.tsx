/*
 * Turns a payment method and an offer into the component that carries out the purchase. Paid
 * offers go to the card, Adyen or SpinPro flow, and a method without a flow ends in the
 * not-allowed popup. The flows answer through the callbacks of the host props.
 */
import type {SubscriptionPurchaseDetails} from '@/components/payments/subscription/hooks/useSubscriptionPurchaseDetails';
import type {PurchaseHostProps} from '@/components/payments/subscription/methods/purchaseProps';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {AdyenPurchase, CardPurchase} from './paidPurchases';
import {FreePurchaseSubscription, SpinProPurchaseSubscription} from './startPurchases';

export interface PaymentMethodSelection extends SubscriptionPurchaseDetails {
  paymentMethodId: PaymentMethodId;
}

/** Pays an offer in the way of one payment method. */
export function PurchaseSubscriptionDelegate({
  paymentMethodId,
  product,
  offer,
  voucher,
  ...host
}: PaymentMethodSelection & PurchaseHostProps) {
  // Checked before the method, so a free offer starts even with a method that the switch below
  // does not know.
  if (offer.isFree())
    return <FreePurchaseSubscription productId={product.id} offer={offer} onPurchase={host.onPurchase} />;
  // The card and Adyen flows take the price and currency flattened out of the offer, while SpinPro
  // gets the offer whole.
  const paid = {...host, productId: product.id, price: offer.price, currency: offer.currency, voucher};
  switch (paymentMethodId) {
    case PaymentMethodId.Stripe:
    case PaymentMethodId.Hyp:
      return <CardPurchase {...paid} showRemoveCardAction={false} />;
    case PaymentMethodId.Adyen:
      return <AdyenPurchase {...paid} />;
    case PaymentMethodId.SpinPro:
      return <SpinProPurchaseSubscription {...{product, offer, voucher}} onPurchase={host.onPurchase} />;
    default:
      return <SubscriptionPurchaseNotAllowedPopup visible onClose={host.onCancel} />;
  }
}
