import {memo, type ComponentType} from 'react';
import {ActivityIndicator} from 'react-native';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {abilitiesOf, type CheckoutForm, type PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {CheckoutFormProps} from './CheckoutFormProps';

const spinner = <ActivityIndicator />;

const forms: Record<CheckoutForm, ComponentType<CheckoutFormProps>> = {
  Stripe: loadOnDemand(async () => (await import('./stripe/StripePaymentForm')).StripePaymentForm, spinner),
  Adyen: loadOnDemand(async () => (await import('./adyen/AdyenPaymentForm')).AdyenPaymentForm, spinner),
};

export const isPaymentMethodSupportedByCheckout = (id: PaymentMethodId | undefined): boolean =>
  abilitiesOf(id).form !== undefined;

export const CheckoutPaymentForm = memo(function CheckoutPaymentForm({
  paymentMethodId,
  ...props
}: CheckoutFormProps & {paymentMethodId: PaymentMethodId}) {
  const {form} = abilitiesOf(paymentMethodId);
  const Form = form && forms[form];
  return Form ? <Form {...props} /> : null;
});
