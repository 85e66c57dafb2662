import type {StripeError} from '@/mw/model/commerce/StripeError';

export interface StripeWithoutUiHandle {
  confirmCardPayment: (payment: {clientSecret: string; paymentMethodId: string}) => Promise<void>;
  retrieveLastPaymentError: (clientSecret: string) => Promise<StripeError | undefined>;
}
