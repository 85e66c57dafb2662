import {memo, type ComponentType} from 'react';
import {ActivityIndicator} from 'react-native';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {CheckoutFormProps} from './CheckoutFormProps';

const spinner = <ActivityIndicator />;

const forms: Partial<Record<PaymentMethodId, ComponentType<CheckoutFormProps>>> = {
  [PaymentMethodId.Stripe]: loadOnDemand(
    async () => (await import('./stripe/StripePaymentForm')).StripePaymentForm,
    spinner,
  ),
  [PaymentMethodId.Adyen]: loadOnDemand(
    async () => (await import('./adyen/AdyenPaymentForm')).AdyenPaymentForm,
    spinner,
  ),
};

export const isPaymentMethodSupportedByCheckout = (id: PaymentMethodId | undefined): boolean =>
  id !== undefined && id in forms;

export const CheckoutPaymentForm = memo(function CheckoutPaymentForm({
  paymentMethodId,
  ...props
}: CheckoutFormProps & {paymentMethodId: PaymentMethodId}) {
  const Form = forms[paymentMethodId];
  return Form ? <Form {...props} /> : null;
});
