/*
 * Wraps the form for one bill in a popup with pay and close buttons. The popup itself moves the
 * shared form state: Loading when the customer pays, Success or Idle when the outcome arrives.
 * That state in turn decides which buttons work and whether the popup may be closed. The host is
 * told of the outcome after the state has changed.
 */
import {useTranslation} from 'react-i18next';
import {popupReversedActions} from '@/components/kit/popups';
import {Error, ErrorType} from '@/foundation/core/errors';
import {useDisposableCallback} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import type {UserSubscriptionPaymentDetails} from '@/mw/model/commerce/SubscriptionPayment';
import {FormState} from '@/mw/payment/FormState';
import type {ResumeType, ReturnUrlParams} from '@/mw/payment/return/resumeTypes';
import {hasPaymentKits} from '@/platform/payments/kits';
import {subscriptionPopupWidth} from '../../../shared/commonPopup';
import {SubscriptionPopup} from '../../../shared/SubscriptionPopup';
import {usePaymentForm} from '../../addMethod/usePaymentForm';
import {buildReturnUrl} from '../../resume/buildReturnUrl';
import {SubscriptionPurchaseNotAllowedPopup} from '../SubscriptionPurchaseNotAllowedPopup';
import {AdyenFormFrame} from './AdyenFormFrame';
import {PayForBillingForm, type BillToPay, type PaidBill} from './PayForBillingForm';

/**
 * Everything needed to pay a bill and to come back to it after a redirect; the popup adds texts
 * and callbacks to this.
 */
export interface PayForBillingParams extends BillToPay {
  price: number;
  currency: string;
  resumeType: ResumeType;
  returnUrlParams?: ReturnUrlParams | undefined;
}

/** How a bill is paid: with the method of its subscription. */
export const getBillToPay = (
  paymentId: string,
  {customerPaymentMethod}: UserSubscriptionPaymentDetails,
): BillToPay => ({
  paymentId,
  customerPaymentMethodExternalId: customerPaymentMethod.externalId,
  customerPaymentMethodType: customerPaymentMethod.type,
});

interface Props extends PayForBillingParams {
  subscriptionId?: string | undefined;
  title?: string | undefined;
  subtitle?: string | undefined;
  additionalText?: string | undefined;
  /**
   * Also called for a bill whose payment is still in progress, so look at inProgress before
   * treating it as settled.
   */
  onSuccess: (paid: PaidBill) => void;
  onError: (error: globalThis.Error) => void;
  onProcessing?: ((processing: boolean) => void) | undefined;
  onClose: () => void;
}

export function PayForBillingPopup(props: Props) {
  // The rest, bill, carries the payment id and the method, and also onSuccess, onError and
  // onProcessing. The form gets all of it, with the first two callbacks replaced by the wrapped
  // ones below.
  const {
    price,
    currency,
    resumeType,
    returnUrlParams,
    subscriptionId = '',
    title,
    subtitle,
    additionalText,
    onClose,
    ...bill
  } = props;
  const {t} = useTranslation();
  const {handle, isIdle, canSubmit, formProps} = usePaymentForm();
  // Taken out because this popup reports the state changes itself; the form gets only the
  // remaining callbacks.
  const {onFormStateChanged, ...stateProps} = formProps;
  // The state leaves Loading before the host is told, so the host's reaction does not meet a popup
  // that still counts as busy.
  const onSuccess = useDisposableCallback((paid: PaidBill) => {
    onFormStateChanged(FormState.Success);
    props.onSuccess(paid);
  });
  // Back to Idle, so the customer can close the popup or pay again if the host leaves it open.
  const onError = useDisposableCallback((error: globalThis.Error) => {
    onFormStateChanged(FormState.Idle);
    props.onError(error);
  });
  // Placed below the hooks, which must run in the same order whichever popup is rendered.
  if (!hasPaymentKits) return <SubscriptionPurchaseNotAllowedPopup visible onClose={onClose} />;

  const pay = () => {
    // A press before the form is ready ends in onError and does not start Loading, a state that
    // nothing would end.
    if (!handle) return onError(new Error(ErrorType.UnknownError, 'Pay for billing form is not ready'));
    // Set before submitting, so the buttons are already locked when the payment starts and a
    // second press cannot pay twice.
    onFormStateChanged(FormState.Loading);
    return handle.submit();
  };
  // The payment id in the URL tells which bill to resume after a redirect. The host's
  // returnUrlParams are spread last and win over the values set here.
  const returnUrl = buildReturnUrl({
    subRoute: AppRoutes.SettingsSubscriptions,
    subscriptionId,
    resumeType,
    paymentId: bill.paymentId,
    ...returnUrlParams,
  });
  // Paying needs canSubmit, closing needs isIdle; the two flags are listed in the order of the
  // reversed actions. While the form is busy the modal gets no close handler either.
  return (
    <SubscriptionPopup
      scrollable
      width={subscriptionPopupWidth}
      title={title ?? t('subscription.purchase.adyen.choosePaymentMethod')}
      subtitle={subtitle}
      actions={popupReversedActions}
      menuButtonDisabled={[!canSubmit, !isIdle]}
      positiveLabel={t('common.pay')}
      negativeLabel={t('common.close')}
      onPositive={pay}
      onNegative={onClose}
      onModalClose={isIdle ? onClose : undefined}
    >
      <AdyenFormFrame additionalText={additionalText}>
        <PayForBillingForm
          {...bill}
          {...stateProps}
          {...{returnUrl, onSuccess, onError}}
          amount={{amount: price, currency}}
        />
      </AdyenFormFrame>
    </SubscriptionPopup>
  );
}
