/*
 * Shows how a purchase has ended, either as an Oxxo receipt or as plain result texts. The purchase
 * wizard and the resumed and redirected purchases describe their ending as a PurchaseEnd and hand
 * it over here. The summary in it decides which of the two appears.
 */
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {useAccountEmail} from '@/components/payments/shared/hooks/useAccountEmail';
import {OxxoReceiptPopup} from '@/components/payments/shared/oxxo/OxxoReceiptPopup';
import type {ResultTexts} from '@/components/payments/subscription/result/purchaseOutcome';
import type {SubscriptionPurchaseSummary} from '@/components/payments/subscription/result/purchaseResult';
import {SubscriptionResult} from '@/components/payments/subscription/result/SubscriptionResult';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {OxxoPaymentInfo} from '@/mw/model/commerce/paymentSlips';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

/**
 * Without a summary the ending is shown as texts only. The isNotice flag marks the customer
 * service message, where no purchase took place.
 */
export interface PurchaseEnd extends ResultTexts {
  summary?: SubscriptionPurchaseSummary | undefined;
  isNotice?: boolean;
}

interface ReceiptProps {
  userSubscription: UserSubscriptionObject;
  oxxoPaymentInfo: OxxoPaymentInfo;
  onClose: () => void;
}

function PurchaseSubscriptionOxxoReceiptPopup({
  userSubscription,
  oxxoPaymentInfo: {reference, expirationDate},
  onClose,
}: ReceiptProps) {
  const userEmail = useAccountEmail('OxxoSubscriptionResult');
  // The receipt takes the email as a prop, so the spinner stays for as long as the hook returns
  // undefined.
  if (userEmail === undefined) return <FullscreenActivityIndicator visible />;
  return (
    <OxxoReceiptPopup
      {...{userEmail, expirationDate, onClose}}
      code={reference}
      price={userSubscription.getPrice()}
      currency={userSubscription.order.currency}
    />
  );
}

/** How a purchase has ended; for Oxxo that is the receipt. */
export function PurchaseSubscriptionResult({
  buttonLabel,
  onClose,
  ...end
}: PurchaseEnd & {buttonLabel?: string; onClose: () => void}) {
  const {summary} = end;
  // Both conditions are needed: without the payment info there is no reference or expiration date
  // to print, and such an Oxxo purchase falls through to the texts.
  if (summary?.paymentMethodType === PaymentMethodType.Oxxo && summary.oxxoPaymentInfo) {
    return (
      <PurchaseSubscriptionOxxoReceiptPopup
        userSubscription={summary.userSubscription}
        oxxoPaymentInfo={summary.oxxoPaymentInfo}
        onClose={onClose}
      />
    );
  }
  // The resumed and redirected purchases give no buttonLabel, so positiveLabel is undefined for
  // them.
  return <SubscriptionResult {...end} onClose={onClose} popupProps={{positiveLabel: buttonLabel, onClose}} />;
}
