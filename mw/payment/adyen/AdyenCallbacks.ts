import type {AdyenPaymentConfirmation} from '@/mw/bo-proxy/bo/BOAdapter';
import type {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {AdyenPaymentResultCode, AdyenResponse} from '../adyenTypes';
import type {AdyenPaymentData} from '../PaymentModule';

export type AdyenDetails = Omit<AdyenPaymentConfirmation, 'orderId'>;

/** What Adyen's form asks of whoever shows it. */
export interface AdyenCallbacks {
  makePayment: (data: AdyenPaymentData) => Promise<AdyenResponse>;
  /** With what an action, such as 3-D Secure, has collected. */
  makePaymentDetails: (details: AdyenDetails) => Promise<AdyenResponse>;
  /** `Pending` and `Received` are no yes yet: see `isAdyenResultInProgress`. */
  onSuccess: (resultCode: AdyenPaymentResultCode) => void;
  /** `OperationCanceled` when the shopper has given up. */
  onFailure: (error: globalThis.Error) => void;
  onValidationStateChanged: (valid: boolean) => void;
  onSelectPaymentMethod?: ((type: PaymentMethodType | undefined) => void) | undefined;
}
