import type {SubscriptionPurchaseDetails} from '@/components/payments/subscription/hooks/useSubscriptionPurchaseDetails';
import type {StartCallbacks} from '@/components/payments/subscription/hooks/useSubscriptionStart';
import {
  FreeSubscriptionStartOverlay,
  VoucherSubscriptionStartOverlay,
} from '@/components/payments/subscription/methods/startOverlays';
import {isGiftVoucherDetails} from '@/mw/commerce/Voucher';
import {RegistrationAdyenPaymentStep} from './RegistrationAdyenPaymentStep';

const needsPaymentForm = ({offer, voucher}: SubscriptionPurchaseDetails): boolean =>
  !offer.isFree() && !(voucher && isGiftVoucherDetails(voucher.details));

export function SubscriptionPaymentStep(
  props: SubscriptionPurchaseDetails & StartCallbacks & {onBack: () => void},
) {
  const {product, offer, voucher, onSuccess, onError} = props;
  if (needsPaymentForm(props)) return <RegistrationAdyenPaymentStep {...props} />;
  if (voucher && isGiftVoucherDetails(voucher.details))
    return <VoucherSubscriptionStartOverlay voucherCode={voucher.code} {...{onSuccess, onError}} />;
  return <FreeSubscriptionStartOverlay productId={product.id} {...{offer, onSuccess, onError}} />;
}
