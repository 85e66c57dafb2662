import type {Money} from '@/mw/bo-proxy/bo/BOAdapter';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';

export interface PaymentFormHandle {
  /** Pays with what has been entered. */
  confirmPayment: () => void;
}

export interface NewOrder {
  productId: string;
  /** Only with a product that gives one asset. */
  mediaId: string | undefined;
  amount: Money;
}

/** What is known of a payment even when its answer was lost. */
export type PaymentReference = Pick<PaymentObject, 'orderId' | 'paymentMethodId'>;

export interface CheckoutCallbacks {
  onReady: (handle: PaymentFormHandle) => void;
  onValidationStateChanged: (valid: boolean) => void;
  /** Awaited before the provider goes on, which may be on another page. */
  onPaymentStarted: (payment: PaymentReference) => Promise<void>;
  onPaymentSuccess: (payment: PaymentReference) => void;
  /** `TransactionNotFinalized` when nobody can tell whether the money was taken. */
  onPaymentError: (error: unknown) => void;
}

export interface CheckoutFormProps extends CheckoutCallbacks {
  /** One that exists is paid again. */
  order: NewOrder | OrderObject;
  returnUrl: string;
  onSelectPaymentMethod?: ((type: PaymentMethodType | undefined) => void) | undefined;
}
