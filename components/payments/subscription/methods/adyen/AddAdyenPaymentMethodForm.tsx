/*
 * Puts Adyen's form under an indicator that covers it until it is ready, and connects it to the
 * host. The callbacks that pay come from createAddAndPay, which gets a getter for the props rather
 * than the props themselves. The handle the form delivers is wrapped before it goes up, so a
 * submit by the host passes through here first.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import type {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {createAddAndPay, type AddAndPayHost} from '@/mw/payment/adyen/addAndPay';
import {isSubmitActionSupported} from '@/mw/payment/adyen/adyenUtils';
import {FormState} from '@/mw/payment/FormState';
import {Adyen} from '../../../shared/adyen/Adyen';
import {CoveringIndicator} from '../../../shared/CoveringIndicator';
import type {SubmitHandle} from '../../../shared/PaymentFormProps';

export interface AddAdyenPaymentMethodFormProps<Response> extends AddAndPayHost<Response> {
  returnUrl: string;
  onReady: (handle: SubmitHandle) => void;
  onValidationStateChanged: (valid: boolean) => void;
  /** Some methods are not paid by a button of ours. */
  onSubmitEnabledStateChanged: (enabled: boolean) => void;
  onSelectPaymentMethod?: ((type: PaymentMethodType | undefined) => void) | undefined;
}

/** Takes a new payment method through Adyen. */
export function AddAdyenPaymentMethodForm<Response>(props: AddAdyenPaymentMethodFormProps<Response>) {
  const {amount, returnUrl, onFormStateChanged, onValidationStateChanged} = props;
  const getHost = useFunction(() => props);
  const attempts = useLazyValue(() => createAddAndPay(getHost));
  const [isReady, setReady] = useState(false);

  // Uncovers the form before handing out the handle, so the host cannot submit a form that is
  // still covered.
  const onReady = (form: SubmitHandle) => {
    setReady(true);
    props.onReady({
      submit: () => {
        // Loading is reported before the form starts, so the host can lock its buttons while the
        // submit is under way.
        onFormStateChanged(FormState.Loading);
        form.submit();
      },
    });
  };
  const onSelectPaymentMethod = (type: PaymentMethodType | undefined) => {
    // The host hears first whether its own button can pay with this type, then, if it asked for
    // it, the type itself.
    props.onSubmitEnabledStateChanged(isSubmitActionSupported(type));
    props.onSelectPaymentMethod?.(type);
  };
  return (
    <View>
      <Adyen
        {...attempts}
        {...{amount, returnUrl, onReady, onValidationStateChanged, onSelectPaymentMethod}}
      />
      <CoveringIndicator visible={!isReady} />
    </View>
  );
}
