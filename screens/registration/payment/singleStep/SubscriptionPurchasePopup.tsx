import type {StartCallbacks} from '@/components/payments/subscription/hooks/useSubscriptionStart';
import {
  FreeSubscriptionStartOverlay,
  VoucherSubscriptionStartOverlay,
} from '@/components/payments/subscription/methods/startOverlays';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import type {PlanToPay} from '@/components/payments/subscription/methods/usePaymentMethodSelector';
import {getUserSubscriptionOffer} from '@/mw/commerce/subscriptionPlans';
import {findProductVoucherInfo, getGiftVoucherCode} from '@/mw/commerce/vouchers';
import {mw} from '@/mw/mw';
import {MultiplePaymentMethodsPurchasePopup} from './MultiplePaymentMethodsPurchasePopup';
import {PaymentMethodPurchasePopup} from './PaymentMethodPurchasePopup';
import {SubscriptionPurchaseError} from './SubscriptionPurchaseError';

/** Picks the way in which a confirmed plan is bought. */
export function SubscriptionPurchasePopup(props: PlanToPay & StartCallbacks & {onCancel: () => void}) {
  const {product, currency, vouchers, onSuccess, onError, onCancel} = props;
  const giftCode = getGiftVoucherCode(vouchers);
  if (giftCode) return <VoucherSubscriptionStartOverlay voucherCode={giftCode} {...{onSuccess, onError}} />;

  const method = mw.payment.paymentMethod;
  const offer = getUserSubscriptionOffer(product, currency);
  if (!method || !offer) return <SubscriptionPurchaseNotAllowedPopup visible onClose={onCancel} />;
  if (offer.isFree())
    return (
      <FreeSubscriptionStartOverlay
        productId={product.id}
        {...{offer, onSuccess}}
        onError={error =>
          onError(
            new SubscriptionPurchaseError('Error starting free subscription plan', product.id, offer, error),
          )
        }
      />
    );
  if (mw.subscriptions.isSecondaryPaymentMethodSupported(product, currency))
    return <MultiplePaymentMethodsPurchasePopup {...props} />;
  return (
    <PaymentMethodPurchasePopup
      {...{product, offer, onSuccess, onError, onCancel}}
      paymentMethodId={method.id}
      voucher={findProductVoucherInfo(vouchers, product.id, offer.currency)}
    />
  );
}
