/*
 * Shows a popup in which the customer picks an Adyen payment method and confirms it, or a refusal
 * if Adyen cannot be used here. The form reports its handle, validity and progress to
 * usePaymentForm, and the buttons follow from that state. Confirming does not submit by itself: it
 * gives the handle to the host, which decides when to submit. The outcome comes back through
 * onSuccess or onError.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {TextType} from '@/components/kit/text';
import {Error, ErrorType} from '@/foundation/core/errors';
import {useDisposableCallback} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {isFormWaitingForUserAction} from '@/mw/payment/FormState';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {ResumeType, ReturnUrlParams} from '@/mw/payment/return/resumeTypes';
import {hasPaymentKits} from '@/platform/payments/kits';
import {subscriptionPopupWidth} from '../../../shared/commonPopup';
import type {SubmitHandle} from '../../../shared/PaymentFormProps';
import {SubscriptionPopup} from '../../../shared/SubscriptionPopup';
import {PaymentMethodAddingNotAllowedPopup} from '../../addMethod/PaymentMethodAddingNotAllowedPopup';
import {getPaymentActions} from '../../addMethod/sortAddPaymentMethodPopupActions';
import {usePaymentForm} from '../../addMethod/usePaymentForm';
import {buildReturnUrl} from '../../resume/buildReturnUrl';
import {AddAdyenPaymentMethodForm, type AddAdyenPaymentMethodFormProps} from './AddAdyenPaymentMethodForm';
import {AdyenFormFrame} from './AdyenFormFrame';

/**
 * The part of the form's props that the host must supply; the popup fills in the rest, such as the
 * amount, the return URL and the state callbacks.
 */
type FormProps<Response> = Pick<
  AddAdyenPaymentMethodFormProps<Response>,
  | 'getOrder'
  | 'makePayment'
  | 'confirmAdyenPayment'
  | 'pendingPayment'
  | 'onSelectPaymentMethod'
  | 'onSuccess'
  | 'onError'
>;

interface Props<Response> extends FormProps<Response> {
  /**
   * Goes both into the amount to charge and into the return URL, so it must be the final price,
   * after any voucher.
   */
  price: number;
  currency: string;
  additionalText?: string | undefined;
  subscriptionId: string;
  resumeType: ResumeType;
  returnUrlParams?: ReturnUrlParams | undefined;
  /** The host submits the form, at once or after a question. */
  onChoosePaymentMethod: (form: SubmitHandle) => void;
  onCancel: () => void;
}

export function ChoosePaymentMethodPopup<Response>(props: Props<Response>) {
  // What is left in hostProps goes straight to the form, so a prop meant for the popup alone has
  // to be named in this list.
  const {
    price,
    currency,
    additionalText,
    subscriptionId,
    resumeType,
    returnUrlParams,
    onChoosePaymentMethod,
    onCancel,
    ...hostProps
  } = props;
  const {t} = useTranslation();
  const {handle, formState, isIdle, canSubmit, formProps} = usePaymentForm();
  // Starts as true, so the button depends on canSubmit alone until the form reports a selected
  // method. A method that is paid by its own button turns this to false.
  const [submitEnabled, setSubmitEnabled] = useState(true);
  const onSuccess = useDisposableCallback(props.onSuccess);
  const onError = useDisposableCallback(props.onError);
  // Stands after the hooks because React needs the same hooks in the same order on each render,
  // whichever popup is returned.
  if (!hasPaymentKits || mw.payment.paymentMethod?.id !== PaymentMethodId.Adyen) {
    return <PaymentMethodAddingNotAllowedPopup visible onClose={onCancel} />;
  }

  // Without a handle there is nothing to submit, so the host gets an error instead of a press that
  // has no effect.
  const confirm = () =>
    handle
      ? onChoosePaymentMethod(handle)
      : onError(new Error(ErrorType.UnknownError, 'Choose payment method form is not ready'));
  // Closing is blocked while the form is not idle, both on the negative button and on the modal
  // itself, so a running payment is not abandoned by accident. In the form's props later spreads
  // win: the wrapped onSuccess and onError replace those in hostProps. Likewise returnUrlParams
  // comes last in the return URL and overrides the values before it. The indicator covers the
  // screen whenever the form is not waiting for the customer.
  return (
    <>
      <SubscriptionPopup
        {...getPaymentActions({positiveDisabled: !canSubmit || !submitEnabled, negativeDisabled: !isIdle})}
        scrollable
        width={subscriptionPopupWidth}
        title={t('subscription.purchase.adyen.choosePaymentMethod')}
        subtitle={t('subscription.purchase.adyen.phoneNumberRequired')}
        subtitleType={TextType.SubscriptionPopupSubtitle}
        positiveLabel={t('common.confirm')}
        onPositive={confirm}
        onNegative={onCancel}
        onModalClose={isIdle ? onCancel : undefined}
      >
        <AdyenFormFrame additionalText={additionalText}>
          <AddAdyenPaymentMethodForm
            {...hostProps}
            {...formProps}
            {...{onSuccess, onError}}
            amount={{amount: price, currency}}
            returnUrl={buildReturnUrl({
              subscriptionId,
              resumeType,
              amount: price,
              currency,
              ...returnUrlParams,
            })}
            onSubmitEnabledStateChanged={setSubmitEnabled}
          />
        </AdyenFormFrame>
      </SubscriptionPopup>
      <FullscreenActivityIndicator visible={!isFormWaitingForUserAction(formState)} />
    </>
  );
}
