import {SubscriptionStatus} from '@/foundation/domain';
import {isPaidLater, type PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BankSlipInfo, OxxoPaymentInfo} from '@/mw/model/commerce/paymentSlips';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

export enum PurchaseStatus {
  Success = 'Success',
  InProgress = 'InProgress',
  Error = 'Error',
}

/** What every way of buying a plan ends with. */
export interface SubscriptionPurchaseResult {
  subscriptionStatus: SubscriptionStatus;
  /** In a popup of the component that reports it. */
  errorWasShown?: boolean | undefined;
  /** A gift or a free plan, say: nothing that its buyer has entered can be the fault. */
  withoutPaymentDetails?: boolean | undefined;
  /** Why a gift has started no plan. */
  voucherError?: unknown;
  userSubscriptionId?: string | undefined;
  customerPaymentMethodType?: PaymentMethodType | undefined;
  bankSlipInfo?: BankSlipInfo | undefined;
  oxxoPaymentInfo?: OxxoPaymentInfo | undefined;
}

export interface SubscriptionPurchaseSummary {
  paymentMethodType: PaymentMethodType;
  userSubscription: UserSubscriptionObject;
  bankSlipInfo?: BankSlipInfo | undefined;
  oxxoPaymentInfo?: OxxoPaymentInfo | undefined;
}

export function mapSubscriptionStatusToPurchaseStatus(
  status: SubscriptionStatus,
  customerPaymentMethodType?: PaymentMethodType,
): PurchaseStatus {
  switch (status) {
    case SubscriptionStatus.Started:
      return PurchaseStatus.Success;
    case SubscriptionStatus.CreationInProgress:
      return PurchaseStatus.InProgress;
    case SubscriptionStatus.CreationIncomplete:
      return isPaidLater(customerPaymentMethodType) ? PurchaseStatus.InProgress : PurchaseStatus.Error;
    default:
      return PurchaseStatus.Error;
  }
}
