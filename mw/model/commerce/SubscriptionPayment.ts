import type {PaymentStatus} from '@/foundation/domain';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {PaymentMethodType} from './PaymentMethodType';
import type {BankSlipInfo, OxxoPaymentInfo} from './paymentSlips';

/** What it takes to pay so again. The type may be one that the application does not know. */
export interface PaidMethod {
  type: PaymentMethodType;
  externalId?: string | undefined;
}

/** What a subscription payment tells of the user subscription it pays for. */
export interface UserSubscriptionPaymentDetails {
  id: string;
  amount: number;
  currency: string;
  currentPeriodStart: string;
  currentPeriodEnd: string;
  customerPaymentMethod: PaidMethod;
  productId: string;
  referenceId: string;
  referenceType: string;
  status: string;
}

export interface SubscriptionPayment {
  id: string;
  paymentMethodId: PaymentMethodId;
  amount: number;
  currency: string;
  description?: string | undefined;
  referenceType: string;
  referenceId: string;
  accountId: string;
  creationDate: Date | undefined;
  status: PaymentStatus;
  message?: string | undefined;
  paymentType?: string | undefined;
  automatic?: boolean | undefined;
  attempts?: number | undefined;
  nextAttemptDate?: Date | undefined;
  periodStart: Date | undefined;
  periodEnd: Date | undefined;
  immediateUpgrade?: boolean | undefined;
  productId?: string | undefined;
  discountedAmount?: number | undefined;
  voucherRedeemId?: string | undefined;
  userSubscription: UserSubscriptionPaymentDetails;
  bankSlipInfo?: BankSlipInfo | undefined;
  oxxo?: OxxoPaymentInfo | undefined;
}
