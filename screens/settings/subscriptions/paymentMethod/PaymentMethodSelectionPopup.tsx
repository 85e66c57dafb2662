/*
 * Lets the viewer choose how to pay for a plan, and pays nothing itself.
 * `usePaymentMethodSelector` holds the choice and supplies the methods, the offer and the voucher;
 * a pick in the list goes back to it through `setPaymentMethodId`. The positive button hands the
 * choice to `onSelected`, with the product, offer and voucher that go with it.
 */
import {useTranslation} from 'react-i18next';
import {getPaymentActions} from '@/components/payments/subscription/addMethod/sortAddPaymentMethodPopupActions';
import {PaymentMethodSelector} from '@/components/payments/subscription/methods/PaymentMethodSelector';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import {
  usePaymentMethodSelector,
  type PlanToPay,
} from '@/components/payments/subscription/methods/usePaymentMethodSelector';
import {SubscriptionPaymentPopup} from '@/components/payments/subscription/plans/SubscriptionPaymentPopup';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {PaymentMethodSelection} from './PurchaseSubscriptionDelegate';

interface Props extends PlanToPay {
  onSelected: (selection: PaymentMethodSelection) => void;
  onCancel: () => void;
}

/**
 * All props but the two callbacks make up the plan and go to the hook as one object.
 */
export function PaymentMethodSelectionPopup({onSelected, onCancel, ...plan}: Props) {
  const {product} = plan;
  // The positive button is labelled `purchase` for `SpinPro` and `next` for other methods.
  const {t} = useTranslation();
  const {availablePaymentMethods, paymentMethodId, setPaymentMethodId, offer, voucher} =
    usePaymentMethodSelector(plan);
  // Without a method or an offer there is nothing to select, and closing this popup cancels. Past
  // this line both are known to be set, which `onSelected` relies on.
  if (!paymentMethodId || !offer) return <SubscriptionPurchaseNotAllowedPopup visible onClose={onCancel} />;
  return (
    <SubscriptionPaymentPopup
      {...{product, offer, voucher, onCancel}}
      {...getPaymentActions()}
      positiveLabel={t(
        `subscription.purchase.popup.${paymentMethodId === PaymentMethodId.SpinPro ? 'purchase' : 'next'}`,
      )}
      negativeLabel={t('subscription.purchase.popup.cancel')}
      onPositive={() => onSelected({paymentMethodId, product, offer, voucher})}
    >
      <PaymentMethodSelector
        paymentMethods={availablePaymentMethods}
        selectedPaymentMethodId={paymentMethodId}
        onSelect={setPaymentMethodId}
      />
    </SubscriptionPaymentPopup>
  );
}
