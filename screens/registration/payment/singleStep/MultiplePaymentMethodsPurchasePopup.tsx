import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {getPaymentActions} from '@/components/payments/subscription/addMethod/sortAddPaymentMethodPopupActions';
import type {StartCallbacks} from '@/components/payments/subscription/hooks/useSubscriptionStart';
import {PaymentMethodSelector} from '@/components/payments/subscription/methods/PaymentMethodSelector';
import {SubscriptionPurchaseNotAllowedPopup} from '@/components/payments/subscription/methods/SubscriptionPurchaseNotAllowedPopup';
import {
  usePaymentMethodSelector,
  type PlanToPay,
} from '@/components/payments/subscription/methods/usePaymentMethodSelector';
import {SubscriptionPaymentPopup} from '@/components/payments/subscription/plans/SubscriptionPaymentPopup';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {PaymentMethodPurchasePopup} from './PaymentMethodPurchasePopup';

export function MultiplePaymentMethodsPurchasePopup(
  props: PlanToPay & StartCallbacks & {onCancel: () => void},
) {
  const {product, onSuccess, onError, onCancel} = props;
  const {t} = useTranslation();
  const {availablePaymentMethods, paymentMethodId, setPaymentMethodId, offer, voucher} =
    usePaymentMethodSelector(props);
  const [isPaying, setPaying] = useState(false);

  if (!paymentMethodId || !offer) return <SubscriptionPurchaseNotAllowedPopup visible onClose={onCancel} />;
  const order = {product, offer, voucher, onCancel};
  if (isPaying) return <PaymentMethodPurchasePopup {...order} {...{paymentMethodId, onSuccess, onError}} />;
  return (
    <SubscriptionPaymentPopup
      {...order}
      {...getPaymentActions()}
      positiveLabel={t(
        `subscription.purchase.popup.${paymentMethodId === PaymentMethodId.SpinPro ? 'purchase' : 'next'}`,
      )}
      negativeLabel={t('subscription.purchase.popup.cancel')}
      onPositive={() => setPaying(true)}
    >
      <PaymentMethodSelector
        paymentMethods={availablePaymentMethods}
        selectedPaymentMethodId={paymentMethodId}
        onSelect={setPaymentMethodId}
      />
    </SubscriptionPaymentPopup>
  );
}
