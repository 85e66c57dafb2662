import {Error, ErrorType} from '@/foundation/core/errors';
import {getPlatformFeatures} from '@/mw/configuration/environment';
import {BasePaymentModule} from './BasePaymentModule';
import {createPaymentMethod, isPaymentMethodId, type PaymentMethod} from './PaymentMethod';
import type {PaymentModule} from './PaymentModule';

const notSupported = async (): Promise<never> => {
  throw new Error(ErrorType.NotSupported, 'Not supported');
};
const none = async (): Promise<[]> => [];

/** Before login: names the brand's payment methods, but takes no money. */
export class UnauthenticatedPaymentModule extends BasePaymentModule implements PaymentModule {
  readonly paymentsEnabled = false;
  readonly paymentMethodsManagementSupported = false;
  readonly vouchersSupported = false;

  async getSupportedPaymentMethods(): Promise<PaymentMethod[]> {
    return (getPlatformFeatures().PaymentMethods ?? []).filter(isPaymentMethodId).map(createPaymentMethod);
  }

  isOrderRepaymentAllowed(): boolean {
    return false;
  }

  getCustomerPaymentMethods = none;
  getCustomerCreditCards = none;
  getRemovableCards = none;

  createOrder = notSupported;
  startPayment = notSupported;
  startRepayment = notSupported;
  getCustomerPaymentMethodById = notSupported;
  deleteCustomerPaymentMethods = notSupported;
  getAddCustomerPaymentMethodUrl = notSupported;
  addAdyenCustomerPaymentMethod = notSupported;
  addStripeCard = notSupported;
  getAdyenConfiguration = notSupported;
  confirmAdyenPayment = notSupported;
  getStripeClientSecret = notSupported;
  getStripePublicKey = notSupported;
  getVoucher = notSupported;
  getVoucherDetails = notSupported;
}
