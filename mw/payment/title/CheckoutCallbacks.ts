import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';

export interface PaymentFormHandle {
  /** Pays with what has been entered. */
  confirmPayment: () => void;
}

/** What is known of a payment even when its answer was lost. */
export interface PaymentReference extends Pick<PaymentObject, 'orderId' | 'paymentMethodId'> {
  /** As soon as the back office has answered. */
  id?: string | undefined;
}

export interface CheckoutCallbacks {
  onReady: (handle: PaymentFormHandle) => void;
  onValidationStateChanged: (valid: boolean) => void;
  /** Awaited before money can move, and before the provider goes on, which may be on another page. */
  onPaymentStarted: (payment: PaymentReference) => Promise<void>;
  onPaymentSuccess: (payment: PaymentReference) => void;
  /** `TransactionNotFinalized` when nobody can tell whether the money was taken. */
  onPaymentError: (error: unknown) => void;
}
