import {Log} from '@/foundation/core/log';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {AdyenPaymentMethodType} from '@/mw/payment/adyenTypes';
import {createAdyenOrderPayment} from '@/mw/payment/title/createAdyenOrderPayment';
import {Adyen} from '../../../shared/adyen/Adyen';
import type {SubmitHandle} from '../../../shared/PaymentFormProps';
import type {CheckoutFormProps} from '../CheckoutFormProps';

const TAG = 'AdyenPaymentForm';

/** A bank slip is paid days later, and the order of a title waits no longer than a card. */
const paidAtOnce = {paymentMethodTypes: [AdyenPaymentMethodType.Card, AdyenPaymentMethodType.PayPal]};

export function AdyenPaymentForm(props: CheckoutFormProps) {
  const {order, returnUrl, onValidationStateChanged, onSelectPaymentMethod} = props;
  const getProps = useFunction(() => props);
  const payment = useLazyValue(() => createAdyenOrderPayment(getProps));

  const onReady = (form: SubmitHandle) => {
    Log.debug(TAG, 'Adyen form is ready');
    props.onReady({
      confirmPayment() {
        Log.debug(TAG, 'confirmPayment: submitting payment data');
        form.submit();
      },
    });
  };

  return (
    <Adyen
      {...payment}
      {...{returnUrl, onReady, onValidationStateChanged, onSelectPaymentMethod}}
      amount={'id' in order ? {amount: order.price, currency: order.currency} : order.amount}
      paymentMethodFilter={paidAtOnce}
      storeCardDetailsEnabled
    />
  );
}
