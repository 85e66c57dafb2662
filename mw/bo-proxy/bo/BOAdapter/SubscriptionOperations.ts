import type {
  SubscriptionPaymentStatus,
  TransactionReferenceType,
  VoucherDiscountType,
} from '@/foundation/domain';
import type {
  BillingPayment,
  Proration,
  StartedSubscription,
  UnsubscribePreview,
} from '@/mw/model/commerce/subscriptionAnswers';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {
  UserSubscriptionObject,
  UserSubscriptionVoucher,
} from '@/mw/model/commerce/UserSubscriptionObject';
import type {PaymentMethodId, PurchaseMethod} from '@/mw/payment/PaymentMethod';
import type {Voucher} from '@/mw/commerce/Voucher';
import type {Money} from './common';
import type {ExtraPaymentParameters} from './PaymentOperations';

export interface SubscriptionStart extends Money {
  referenceType: TransactionReferenceType;
  /** The order's id. */
  referenceId: string;
  productId: string;
  paymentMethodId: PaymentMethodId;
  customerPaymentMethodId?: number | undefined;
  userSubscriptionId?: string | undefined;
  extraParameters?: ExtraPaymentParameters | undefined;
  /** Of a voucher. */
  code?: string | undefined;
}

export interface SubscriptionUpdate {
  productId: string;
  userSubscriptionId: string;
  offeredPrice: number;
  currency: string;
  immediateUpgrade: boolean;
  /** For an immediate change. */
  prorationPreviewToken?: string | undefined;
}

export interface ProrationQuery extends Money {
  productId: string;
  userSubscriptionId: string;
  /** Of a voucher. */
  code?: string | undefined;
}

export interface BillingPaymentRequest {
  paymentId: string;
  externalData?: Record<string, unknown> | undefined;
}

/** What a voucher makes of one price. */
export interface VoucherDetails {
  discountType: VoucherDiscountType;
  /** The price after the discount. */
  amount: number;
  /** Zero or negative: the part of the discount that exceeds the price. */
  lostAmount: number;
  discountValue: number;
  recurring: boolean;
  discountedBillings?: number | undefined;
  freeTrialDays: number;
  /** Vouchers over an amount only. */
  currency?: string | undefined;
}

export interface VoucherQuery extends Money {
  code: string;
  paymentMethodId: PaymentMethodId;
  referenceId: string;
  referenceType: string;
}

export interface SubscriptionOperations {
  getSubscriptions(): Promise<SubscriptionObject[]>;
  getSubscriptionById(id: string): Promise<SubscriptionObject>;
  getMainSubscription(): Promise<SubscriptionObject>;

  getUserSubscriptions(): Promise<UserSubscriptionObject[]>;
  getUserSubscriptionsWithPaymentInfo(): Promise<UserSubscriptionObject[]>;
  /** Those that are not cancelled and belong to the main subscription. */
  getCurrentMainUserSubscriptions(): Promise<UserSubscriptionObject[]>;
  getUserSubscriptionsBySubscriptionId(
    subscriptionId: string,
    options?: {allProducts?: boolean},
  ): Promise<UserSubscriptionObject[]>;
  getUserSubscriptionPaymentStatus(userSubscriptionId: string): Promise<SubscriptionPaymentStatus>;

  startSubscription(request: SubscriptionStart): Promise<StartedSubscription>;
  updateSubscription(update: SubscriptionUpdate): Promise<unknown>;
  getProration(query: ProrationQuery): Promise<Proration>;
  /** Resolves to the status of the change. */
  updateSubscriptionPaymentMethod(
    userSubscriptionId: string,
    customerPaymentMethodId: number,
  ): Promise<string>;

  /** Cancels at the end of the period; resolves to the refreshed subscription. */
  revokeSubscription(subscription: UserSubscriptionObject): Promise<UserSubscriptionObject>;
  unrevokeSubscription(subscription: UserSubscriptionObject): Promise<unknown>;
  getUnsubscribePreview(userSubscriptionId: string): Promise<UnsubscribePreview>;
  /** Cancels today, with the refund of the preview. */
  unsubscribeSubscription(unsubscribePreviewToken: string): Promise<unknown>;
  /** Ends a product subscription bought by billing. */
  unsubscribe(method: PurchaseMethod, parameters: {productId?: string}): Promise<unknown>;

  payForSubscriptionBilling(request: BillingPaymentRequest): Promise<BillingPayment>;
  /** Oldest first. */
  getSubscriptionPayments(query: {userSubscriptionId?: string}): Promise<SubscriptionPayment[]>;
  getSubscriptionsPaymentInfo(): Promise<SubscriptionPaymentInfo[]>;

  redeemUserSubscriptionVoucher(request: {
    userSubscriptionId: string;
    voucherCode: string;
  }): Promise<UserSubscriptionVoucher>;
  getVoucher(code: string): Promise<Voucher>;
  getVoucherDetails(query: VoucherQuery): Promise<VoucherDetails>;
}
