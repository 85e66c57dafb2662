/*
 * Derives the status that a tile shows when the state of a payment says more than the
 * subscription's own. The function returns undefined when the own status should stand, so callers
 * must handle both. The title table covers the two sets of statuses together, and the actions use
 * the same result to tell a payment to finish from one to wait for.
 */
import {
  OrderStatus,
  SubscriptionPaymentStatus,
  SubscriptionStatus,
  UserSubscriptionStatus,
} from '@/foundation/domain';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {PendingPayments} from '../hooks/usePendingPayments';

/** States of a payment that are shown in place of the subscription's own. */
export enum UserSubscriptionInternalStatus {
  RequiresAction = 'RequiresAction',
  RequiresPaymentMethod = 'RequiresPaymentMethod',
  Pending = 'Pending',
}

export type ShownSubscriptionStatus = UserSubscriptionStatus | UserSubscriptionInternalStatus;

const {Pending, RequiresAction, RequiresPaymentMethod} = UserSubscriptionInternalStatus;

/**
 * The Record type makes the compiler demand a title for each status of both enums.
 */
export const labelTitles: Record<ShownSubscriptionStatus, string> = {
  [UserSubscriptionStatus.Active]: 'subscription.active',
  [UserSubscriptionStatus.Cancelled]: 'subscription.cancelled',
  [UserSubscriptionStatus.Delayed]: 'subscription.delayed',
  [UserSubscriptionStatus.GracePeriod]: 'subscription.gracePeriod',
  [UserSubscriptionStatus.Suspended]: 'subscription.suspended',
  [UserSubscriptionStatus.ActivationSoon]: 'subscription.activationSoon',
  [UserSubscriptionStatus.Paused]: 'subscription.paused',
  [RequiresAction]: 'subscription.incomplete',
  [RequiresPaymentMethod]: 'subscription.incomplete',
  [Pending]: 'subscription.pending',
};

/**
 * Consulted only for a suspended subscription whose creation is incomplete, which is why even
 * Succeeded maps to Pending: the subscription has yet to catch up. A payment status that is absent
 * here gives undefined.
 */
const byPaymentStatus: Partial<Record<SubscriptionPaymentStatus, UserSubscriptionInternalStatus>> = {
  [SubscriptionPaymentStatus.RequiresAction]: RequiresAction,
  [SubscriptionPaymentStatus.RequiresPaymentMethod]: RequiresPaymentMethod,
  [SubscriptionPaymentStatus.Processing]: Pending,
  [SubscriptionPaymentStatus.Succeeded]: Pending,
  [SubscriptionPaymentStatus.Canceled]: Pending,
};

export function getUserSubscriptionInternalStatus(
  {status, order, paymentInfo}: UserSubscriptionObject,
  pendingPayments?: PendingPayments,
): UserSubscriptionInternalStatus | undefined {
  const type = paymentInfo?.customerPaymentMethodType;
  const isBankSlip =
    paymentInfo?.paymentSystem === PaymentSystem.Adyen && type === PaymentMethodType.BoletoBancario;
  // Checked before the Suspended test below, so it also covers other inactive states such as
  // GracePeriod. It needs the pending payments; without that argument the rule is skipped.
  if (status !== UserSubscriptionStatus.Active && isBankSlip && pendingPayments?.pendingAuthorizationPayment)
    return Pending;
  // From here on only a suspended subscription can get a payment state.
  if (status !== UserSubscriptionStatus.Suspended) return undefined;
  if (!paymentInfo)
    return order.paymentMethodId === PaymentMethodId.Adyen && order.orderStatus === OrderStatus.Unpaid
      ? RequiresAction
      : undefined;
  if (paymentInfo.status !== SubscriptionStatus.CreationIncomplete) return undefined;
  // These are paid outside the app, so there is nothing to finish here and the payment status is
  // not consulted.
  if (isBankSlip || type === PaymentMethodType.Oxxo) return Pending;
  const {paymentStatus} = paymentInfo.extraParameters;
  return paymentStatus && byPaymentStatus[paymentStatus];
}

/**
 * Delayed, Paused, Cancelled and ActivationSoon are not live, so changing the payment method is
 * not offered for them.
 */
export const isLiveStatus = (status: UserSubscriptionStatus): boolean =>
  status === UserSubscriptionStatus.Active ||
  status === UserSubscriptionStatus.GracePeriod ||
  status === UserSubscriptionStatus.Suspended;
