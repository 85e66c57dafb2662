import type {SubscriptionStatus} from '@/foundation/domain';
import type {AdyenResponse} from '@/mw/payment/adyenTypes';
import type {PaymentObject} from './PaymentObject';
import type {BankSlipInfo, OxxoPaymentInfo} from './paymentSlips';
import type {PaymentSystem} from './PaymentSystem';

/** What the start of a subscription led to. */
export interface StartedSubscription {
  userSubscriptionId: string;
  subscriptionStatus: SubscriptionStatus;
  bankSlipInfo?: BankSlipInfo | undefined;
  oxxoPaymentInfo?: OxxoPaymentInfo | undefined;
}

export interface BillingPayment {
  adyenResponse?: AdyenResponse | undefined;
  payment: PaymentObject;
  bankSlipInfo?: BankSlipInfo | undefined;
}

/** The billing periods between which a change of plan is settled, as date texts. */
interface ProrationBillingPeriod {
  expiryDate: string;
  originalBillingPeriodStart: string;
  originalBillingPeriodEnd: string;
  targetBillingPeriodStart: string;
  targetBillingPeriodEnd: string;
}

/** What an immediate change of plan costs; the token goes back with the change. */
export interface Proration {
  prorationAmount: number;
  prorationPreviewToken?: string | undefined;
  prorationBillingPeriod?: ProrationBillingPeriod | undefined;
}

/** What an immediate cancellation refunds; the token goes back with the cancellation. */
export interface UnsubscribePreview {
  userSubscriptionId: string;
  productId: string;
  paymentSystem: PaymentSystem;
  lastPaymentId: string;
  billingPeriodStart: string;
  billingPeriodEnd: string;
  amountToRefund: number;
  currency: string;
  expiryDate: string;
  unsubscribePreviewToken: string;
}
