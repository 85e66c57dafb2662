/*
 * Picks the way a plan gets paid for and hands the work to it. A gift voucher code among the
 * vouchers wins over everything else and starts the subscription by itself. Otherwise the viewer
 * either chooses a payment method first or pays with the one set in mw, and both ways lead to
 * PurchaseSubscriptionDelegate.
 */
import {useState} from 'react';
import type {PurchaseHostProps} from '@/components/payments/subscription/methods/purchaseProps';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import type {PlanToPay} from '@/components/payments/subscription/methods/usePaymentMethodSelector';
import {findProductVoucherInfo, getGiftVoucherCode} from '@/mw/commerce/vouchers';
import {mw} from '@/mw/mw';
import {PaymentMethodSelectionPopup} from './PaymentMethodSelectionPopup';
import {PurchaseSubscriptionDelegate, type PaymentMethodSelection} from './PurchaseSubscriptionDelegate';
import {VoucherPurchaseSubscription} from './startPurchases';

type Props = PlanToPay & PurchaseHostProps;

function SinglePaymentMethodPurchaseSubscription({product, currency, vouchers, ...host}: Props) {
  const paymentMethodId = mw.payment.paymentMethod?.id;
  // The first offer that supports the currency is taken, so the order of the offers decides when
  // several do.
  const offer = product.offers.find(each => each.isCurrencySupported(currency));
  if (!paymentMethodId || !offer)
    return <SubscriptionPurchaseNotAllowedPopup visible onClose={host.onCancel} />;
  const voucher = findProductVoucherInfo(vouchers, product.id, currency, paymentMethodId);
  return <PurchaseSubscriptionDelegate {...host} {...{paymentMethodId, product, offer, voucher}} />;
}

function MultiPaymentMethodPurchaseSubscription({product, currency, vouchers, ...host}: Props) {
  // Undefined until a method is picked. The selection brings its own product, offer and voucher,
  // so only the host props are passed on beside it.
  const [selection, setSelection] = useState<PaymentMethodSelection>();
  return selection ? (
    <PurchaseSubscriptionDelegate {...host} {...selection} />
  ) : (
    <PaymentMethodSelectionPopup
      {...{product, currency, vouchers}}
      onSelected={setSelection}
      onCancel={host.onCancel}
    />
  );
}

/** Pays for a chosen plan in whichever way applies, and reports how it went. */
export function PlanPurchaseSubscription(props: Props) {
  const giftCode = getGiftVoucherCode(props.vouchers);
  // Only onPurchase is handed on, so a failed code comes back as a result and not as a cancel.
  if (giftCode) return <VoucherPurchaseSubscription voucherCode={giftCode} onPurchase={props.onPurchase} />;
  return mw.subscriptions.isSecondaryPaymentMethodSupported(props.product, props.currency) ? (
    <MultiPaymentMethodPurchaseSubscription {...props} />
  ) : (
    <SinglePaymentMethodPurchaseSubscription {...props} />
  );
}
