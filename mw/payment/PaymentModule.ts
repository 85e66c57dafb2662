import type {
  AdyenPaymentConfirmation,
  ExtraPaymentParameters,
  Money,
  PaymentMethodsDeletionResult,
  PaymentRequest,
  VoucherDetails,
  VoucherQuery,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import type {CrossLoginDataProvider} from '@/mw/backOffice/CrossLoginDataProvider';
import type {Voucher} from '@/mw/commerce/Voucher';
import type {Configuration} from '@/mw/configuration/Configuration';
import type {AdyenPaymentModule} from './adyen/DisabledAdyenModule';
import type {
  AdyenConfiguration,
  AdyenPaymentMethodFilter,
  AdyenPaymentMethodType,
  AdyenResponse,
} from './adyenTypes';
import type {PaymentMethod, PaymentMethodId} from './PaymentMethod';

export interface OrderParameters {
  productId: string;
  currency: string;
  offeredPrice: number;
  /** Absent: the current one. */
  paymentMethodId?: PaymentMethodId;
  /** The single title that is bought. */
  assetUid?: string;
  [member: string]: unknown;
}

/** What the Adyen component collected, as it came. */
export interface AdyenPaymentData {
  paymentMethod?: {type: AdyenPaymentMethodType; [member: string]: unknown};
  createPlaceholder?: boolean;
  [member: string]: unknown;
}

/**
 * With what the signed-in user can pay, and what that permits. Read it as `mw.payment` at each use: a login
 * replaces it. An operation that is not on offer rejects with `NotSupported`.
 */
export interface PaymentModule extends CrossLoginDataProvider {
  readonly adyen: AdyenPaymentModule;
  /** The current one: the first of `paymentMethods`. */
  readonly paymentMethod: PaymentMethod | undefined;
  readonly paymentMethods: PaymentMethod[];
  /** Until then `paymentMethods` is empty, which is not "none": nothing may be concluded from it. */
  readonly methodsKnown: boolean;
  /** For who can do nothing without them: asks at once unless they are known, and rejects where that fails. */
  loadMethods(): Promise<void>;
  /** Resolves as soon as they are, however long that takes, and asks nobody: any number of views may wait. */
  whenMethodsKnown(): Promise<void>;
  readonly paymentsEnabled: boolean;
  readonly paymentMethodsManagementSupported: boolean;
  readonly vouchersSupported: boolean;

  /** Ends with the first answer, also a failure. May run again, to switch to another payment method. */
  initialize(configuration: Configuration, preferredId?: PaymentMethodId): Promise<void>;
  getPaymentMethods(preferredId?: PaymentMethodId): Promise<PaymentMethod[]>;
  getSupportedPaymentMethods(): Promise<PaymentMethod[]>;
  getSupportedPrimaryPaymentMethods(): Promise<PaymentMethod[]>;
  isPaymentMethodSupported(id: PaymentMethodId): boolean;

  createOrder(parameters: OrderParameters): Promise<OrderObject>;
  startPayment(request: PaymentRequest): Promise<PaymentObject>;
  startRepayment(request: {
    order: OrderObject;
    extraParameters: ExtraPaymentParameters;
  }): Promise<PaymentObject>;
  isOrderRepaymentAllowed(order: OrderObject): boolean;

  getCustomerPaymentMethods(): Promise<CustomerPaymentMethod[]>;
  getCustomerCreditCards(): Promise<CustomerPaymentMethod[]>;
  getCustomerPaymentMethodById(id: number): Promise<CustomerPaymentMethod>;
  getRemovableCards(): Promise<CustomerPaymentMethod[]>;
  /** Resolves to nothing when all were deleted. */
  deleteCustomerPaymentMethods(ids: number[]): Promise<PaymentMethodsDeletionResult | undefined>;
  getAddCustomerPaymentMethodUrl(returnUrlPrefix: string): Promise<string>;
  addAdyenCustomerPaymentMethod(data: AdyenPaymentData): Promise<CustomerPaymentMethod>;
  addStripeCard(externalId: string): Promise<CustomerPaymentMethod>;

  getAdyenConfiguration(request: {
    amount: Money;
    paymentMethodFilter?: AdyenPaymentMethodFilter | undefined;
  }): Promise<AdyenConfiguration>;
  confirmAdyenPayment(confirmation: AdyenPaymentConfirmation): Promise<AdyenResponse>;
  getStripeClientSecret(userSubscriptionId: string): Promise<string>;
  getStripePublicKey(): Promise<string>;

  getVoucher(code: string): Promise<Voucher>;
  getVoucherDetails(query: VoucherQuery): Promise<VoucherDetails>;
}
