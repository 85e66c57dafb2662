import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {FormState} from '@/mw/payment/FormState';

export interface SubmitHandle {
  submit: () => void;
}

/** What the forms have in common that add a payment method and then hand it to their host. */
export interface PaymentFormProps<Result> {
  makePayment: (customerPaymentMethod: CustomerPaymentMethod) => Promise<Result>;
  onFormStateChanged: (state: FormState) => void;
  onReady: (handle: SubmitHandle) => void;
  onValidationStateChanged: (valid: boolean) => void;
  onSuccess: (result: Result) => void;
  onError: (error: globalThis.Error) => void;
}
