import {Log} from '@/foundation/core/log';
import {isTitle} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import {hasPaymentKits} from '@/platform/payments/kits';
import {isPaymentMethodSupportedByCheckout} from './forms/CheckoutPaymentForm';
import type {PaymentFlowProps} from './PaymentFlowProps';

const TAG = 'PaymentFlow';

type PurchaseFlow = 'card' | 'billing' | 'message';

/** How this device sells the media; nothing when it does not. */
export function choosePurchaseFlow({
  products,
  media,
}: Pick<PaymentFlowProps, 'products' | 'media'>): PurchaseFlow | undefined {
  const methodId = mw.payment.paymentMethod?.id;
  const offers = products.flatMap(product => product.offers);
  if (!methodId || !offers.some(offer => offer.isPaymentMethodSupported(methodId))) {
    Log.error(TAG, 'Payment method is not available for that platform and selected title');
    return undefined;
  }
  const {purchaseFlowType} = mw.configuration;
  if (purchaseFlowType === PurchaseFlowType.Message) return 'message';
  if (purchaseFlowType !== PurchaseFlowType.Full) {
    Log.warn(TAG, `Unhandled purchase flow type: ${purchaseFlowType}`);
    return undefined;
  }
  if (methodId === PaymentMethodId.Billing) return 'billing';
  // The back office would refuse anything but a title only after the payment.
  return isPaymentMethodSupportedByCheckout(methodId) && hasPaymentKits && isTitle(media)
    ? 'card'
    : undefined;
}
