import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionPaymentDetails} from '@/mw/model/commerce/SubscriptionPayment';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

/** The flow that was left for a payment page. */
export enum ResumeType {
  Purchasing = 'purchasing',
  ChangePaymentMethod = 'changePaymentMethod',
  RecurringPayment = 'recurringPayment',
  Upgrade = 'upgrade',
}

export enum ResumeRedirectParam {
  productId = 'productId',
  amount = 'amount',
  currency = 'currency',
  redirectResult = 'redirectResult',
  resumeType = 'resumeType',
  subscriptionId = 'subscriptionId',
  orderId = 'orderId',
  userSubscriptionId = 'userSubscriptionId',
  storedPaymentMethodId = 'storedPaymentMethodId',
  paymentId = 'paymentId',
}

export enum SubscriptionUpgradeResultRedirectParam {
  RedirectResult = 'redirectResult',
  UserSubscriptionId = 'userSubscriptionId',
  OrderId = 'orderId',
  UpgradeResult = 'upgradeResult',
}

export enum ResumedPurchaseType {
  UserSubscription = 'userSubscription',
  Redirected = 'redirected',
  Error = 'error',
}

export enum ResumedChangePaymentMethodType {
  Redirected = 'redirected',
  Error = 'error',
}

export enum ResumedRedirectedRecurringPaymentType {
  Redirected = 'redirected',
  Error = 'error',
  Confirmation = 'confirmation',
  PayForBillingButton = 'payForBillingButton',
}

export enum ResumedUpgradeType {
  Redirected = 'redirected',
  Error = 'error',
}

export type ReturnUrlParams = Readonly<Record<string, string | number | undefined>>;

export interface RedirectedPurchaseParams {
  redirectResult: string;
  orderId: string;
  storedPaymentMethodId?: string | undefined;
  paymentMethodType?: string | undefined;
}

export type ResumedRedirectedPurchase =
  | {type: ResumedPurchaseType.Redirected; params: RedirectedPurchaseParams}
  | {type: ResumedPurchaseType.Error; error: unknown};

export type ResumedPurchase =
  | ResumedRedirectedPurchase
  | {type: ResumedPurchaseType.UserSubscription; userSubscription: UserSubscriptionObject};

export type ResumedChangePaymentMethod =
  | {
      type: ResumedChangePaymentMethodType.Redirected;
      params: {userSubscriptionId: string} & (
        {orderId: string; redirectResult: string} | {customerPaymentMethod: CustomerPaymentMethod}
      );
    }
  | {type: ResumedChangePaymentMethodType.Error; error: unknown};

export type ResumedRecurringPayment =
  | {
      type: Exclude<ResumedRedirectedRecurringPaymentType, ResumedRedirectedRecurringPaymentType.Error>;
      params: {paymentId: string; userSubscription: UserSubscriptionPaymentDetails};
      /** The bank has neither said yes nor no. */
      inProgress?: boolean;
    }
  | {type: ResumedRedirectedRecurringPaymentType.Error; error: unknown};

/** The summary of an upgrade, as it travels in the return address. */
interface RedirectedUpgradeResult {
  paymentMethodType: PaymentMethodType;
  billingPeriod: string;
  planPrice: string;
  footnote: string;
}

export interface RedirectedUpgradeParams {
  redirectResult: string;
  userSubscriptionId: string;
  orderId: string;
  restoreSubscription: boolean;
  subscriptionUpgradeResult: RedirectedUpgradeResult;
}

export type ResumedUpgrade =
  | {type: ResumedUpgradeType.Redirected; params: RedirectedUpgradeParams}
  | {type: ResumedUpgradeType.Error; error: unknown};
