import type {SubscriptionPaymentStatus, SubscriptionStatus} from '@/foundation/domain';
import type {PaymentMethodType} from './PaymentMethodType';
import type {OxxoPaymentInfo} from './paymentSlips';
import type {PaymentSystem} from './PaymentSystem';

/** How a user subscription is paid. */
export interface SubscriptionPaymentInfo {
  paymentSystem: PaymentSystem;
  customerPaymentMethodId: number | undefined;
  customerPaymentMethodType: PaymentMethodType;
  userSubscriptionId: string;
  status: SubscriptionStatus;
  extraParameters: {
    /** Stripe only. */
    clientSecret?: string | undefined;
    paymentStatus?: SubscriptionPaymentStatus | undefined;
  };
  /** Set while an Oxxo subscription waits for its payment. */
  oxxoPaymentInfo?: OxxoPaymentInfo | undefined;
}
