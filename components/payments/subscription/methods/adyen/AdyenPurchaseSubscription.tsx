/*
 * Runs a plan purchase through Adyen as a switch between two screens: the popup with the payment
 * form, and an error result that offers another try. The hook supplies the order and the payment
 * calls, and its order outlives a failed attempt because this component stays mounted while the
 * error is shown. Success and a payment still under way both end in onPurchase; other failures end
 * in the error state.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {PopupAction, popupNegativeActions} from '@/components/kit/popups';
import {Log} from '@/foundation/core/log';
import {SubscriptionStatus} from '@/foundation/domain';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';
import {ResumeType} from '@/mw/payment/return/resumeTypes';
import type {SubscriptionStartResult} from '@/mw/subscriptions/Subscriptions';
import {formatCurrency} from '../../../shared/texts/formatCurrency';
import {getAdyenFormErrorMessage} from '../../../shared/texts/paymentErrors';
import {SubscriptionResult} from '../../result/SubscriptionResult';
import {closeErrorPopup, type PaidPurchaseProps} from '../purchaseProps';
import {ChoosePaymentMethodPopup} from './ChoosePaymentMethodPopup';
import {useAdyenSubscriptionPayment} from './useAdyenSubscriptionPayment';

const TAG = 'AdyenPurchaseSubscription';

/** Buys a plan through Adyen, or pays the order of one. */
export function AdyenPurchaseSubscription(props: PaidPurchaseProps & {order?: OrderObject | undefined}) {
  const {subscriptionId, currency, order, returnUrlParams, onPurchase, onCancel, onErrorPopupClose} = props;
  const {t} = useTranslation();
  // This price already takes the voucher into account: with a plan at 30 and a voucher amount of
  // 20, the popup shows and charges 20.
  const {price, formProps, getCreatedOrder, forgetOrder} = useAdyenSubscriptionPayment(props);
  const [error, setError] = useState<globalThis.Error>();

  if (error) {
    const close = () => {
      // Clearing the error brings the payment form back on the next render, unless the host closes
      // the purchase first.
      setError(undefined);
      // The last callback cancels only if no order was created here. After a failed payment of a
      // created order it does nothing, so the customer returns to the form and pays that same
      // order. An order given by props does not count as created, so there it cancels.
      closeErrorPopup(error, onErrorPopupClose, () => getCreatedOrder() ?? onCancel());
    };
    return (
      <SubscriptionResult
        error
        title={t('subscription.result.negativeTitle')}
        message={getAdyenFormErrorMessage(error, t)}
        popupProps={{
          actions: popupNegativeActions,
          negativeLabel: t('common.tryAgain'),
          highlightedAction: PopupAction.NEGATIVE,
          onClose: close,
        }}
      />
    );
  }

  const onSuccess = ({
    subscriptionStatus,
    userSubscriptionId,
    customerPaymentMethodType,
    bankSlipInfo,
  }: SubscriptionStartResult) => {
    Log.debug(
      TAG,
      'onPaymentMethodChose: purchasing subscription using payment method of type:',
      customerPaymentMethodType,
    );
    // Forgotten before the host is told, so a further purchase from this component would create a
    // new order instead of paying the finished one.
    forgetOrder();
    // Bank slip details are passed on for Boleto alone; with other types the host gets undefined
    // even if the answer contains some.
    const isBankSlip = customerPaymentMethodType === PaymentMethodType.BoletoBancario;
    onPurchase({
      subscriptionStatus,
      userSubscriptionId,
      customerPaymentMethodType,
      bankSlipInfo: isBankSlip ? bankSlipInfo : undefined,
    });
  };
  // A failure that means the payment is still being processed is reported as a purchase with
  // CreationInProgress, not as an error, since offering another try could charge the customer
  // twice. The product name and price are shown only when an existing order was given.
  return (
    <ChoosePaymentMethodPopup
      {...formProps}
      {...{price, currency, subscriptionId, returnUrlParams, onSuccess, onCancel}}
      // Whoever comes back to an old order has not seen its price.
      additionalText={order && `${order.productName} · ${formatCurrency(price, currency)}`}
      resumeType={ResumeType.Purchasing}
      onChoosePaymentMethod={form => {
        // No question is asked here: confirming the popup submits the form at once.
        Log.debug(TAG, 'onChoosePaymentMethod');
        form.submit();
      }}
      onError={failure =>
        isBeingPaid(failure)
          ? onPurchase({subscriptionStatus: SubscriptionStatus.CreationInProgress})
          : setError(failure)
      }
    />
  );
}
