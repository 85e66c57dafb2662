/*
 * The contracts between the host, the wizard and its flows. What the host passes in
 * `WizardHostProps` is part of `WizardFlowProps`, so the wizard can spread it into a flow
 * unchanged. A flow has two ways out, `closeWizard` for the whole wizard and
 * `backToUserSubscriptionTile` for itself alone.
 */
import type {ErrorType} from '@/foundation/core/errors';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import type {ReturnUrlParams} from '@/mw/payment/return/resumeTypes';
import type {PurchaseFlowType} from '@/packages/brand/current';
import type {ChangePaymentMethodStatus} from './ChangePaymentMethodStatus';

export enum WizardOption {
  ChangePlan,
  ChangePaymentMethod,
  CancelSubscription,
  RedeemCode,
  RetryPayment,
}

/**
 * Tells the host which of its data is out of date once the wizard has closed.
 */
export interface ManagementWizardCloseResult {
  shouldFetchSubscriptions: boolean;
  shouldFetchPayments: boolean;
  /** It has just been ended at once. */
  mainSubscriptionUnsubscribed: boolean;
}

/**
 * Reported when the wizard is closed without a result: the subscriptions are to be fetched again,
 * the payments are not.
 */
export const defaultCloseResult: ManagementWizardCloseResult = {
  shouldFetchSubscriptions: true,
  shouldFetchPayments: false,
  mainSubscriptionUnsubscribed: false,
};

/** What the host of the wizard hands through to its flows. */
export interface WizardHostProps {
  onChangePaymentMethodResult?:
    ((status: ChangePaymentMethodStatus, customerPaymentMethod?: CustomerPaymentMethod) => void) | undefined;
  /**
   * `StripeRetryPayment` calls it without an argument after success, and with an error otherwise,
   * even if the payment is still being processed.
   */
  onRetryPaymentResult?: ((error?: globalThis.Error) => void) | undefined;
  onCancelSubscriptionResult?: ((error?: ErrorType) => void) | undefined;
  returnUrlParams?: ReturnUrlParams | undefined;
  /** An unpaid bill of the subscription. */
  pendingPayment?: SubscriptionPayment | undefined;
}

export interface WizardFlowProps extends WizardHostProps {
  visible: boolean;
  userSubscription: UserSubscriptionObject;
  /** With all its plans. */
  subscription: SubscriptionObject;
  order: OrderObject;
  purchaseFlowType: PurchaseFlowType;
  /**
   * Already settled by the wizard from the host's wish or its own rule, so a flow need not work it
   * out again.
   */
  retryPaymentEnabled: boolean;
  /** Empty where payments go another way. */
  stripeApiKey: string;
  closeWizard: (result?: ManagementWizardCloseResult) => void;
  /**
   * Also makes the wizard read the subscription again, so a flow that has changed something need
   * not do so itself.
   */
  backToUserSubscriptionTile: () => void;
}
