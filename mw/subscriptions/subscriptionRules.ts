/*
 * Decides what a customer may do with a user subscription, given the payment method in use now.
 * The rules keep no state and change nothing; they compare the subscription's order, status and
 * payment info with that method. A missing method is allowed as input and mostly leads to a
 * refusal.
 */
import {DateUtils} from '@/foundation/core/dates';
import {PaymentStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {isPaidLater, PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {
  abilitiesOf,
  isExternalStorePaymentMethod,
  PaymentMethodId,
  type PaymentMethod,
} from '@/mw/payment/PaymentMethod';

type CurrentPaymentMethod = PaymentMethod | undefined;

/** A bank slip takes this long to be paid. */
export const minDaysToSafeChangeToBoleto = 3;

const manualPaymentTypes = new Set([PaymentMethodType.BoletoBancario, PaymentMethodType.Maestro]);
const manualPaymentStatuses = new Set([
  UserSubscriptionStatus.Active,
  UserSubscriptionStatus.GracePeriod,
  UserSubscriptionStatus.Suspended,
]);
/**
 * A failed payment is still owed, so it counts as unpaid just like a pending one.
 */
const pendingStatuses = new Set([PaymentStatus.Pending, PaymentStatus.Error]);

export const isChangePlanSupported = (
  userSubscription: UserSubscriptionObject,
  current: CurrentPaymentMethod,
): boolean => {
  if (!current) return false;
  const {id} = current;
  // With customer payment methods, a free subscription can change under any such method, a paid
  // one only under the method that paid its order. The remaining methods need a free subscription
  // in either case.
  if (current.customerPaymentMethodsSupported) {
    return userSubscription.isFree() || userSubscription.order.paymentMethodId === id;
  }
  return (isExternalStorePaymentMethod(id) || id === PaymentMethodId.SpinPro) && userSubscription.isFree();
};

export const isVoucherDuringPlanChangeAllowed = (
  userSubscription: UserSubscriptionObject,
  current: CurrentPaymentMethod,
): boolean => {
  const {system, prorates} = abilitiesOf(current?.id);
  // `??` lets an explicit `false` stand: with `prorates` false even a free subscription is
  // refused, and `isFree` decides only when the value is missing.
  return !!system && (prorates ?? userSubscription.isFree());
};

export const isUserSubscriptionManageAllowed = (
  userSubscription: UserSubscriptionObject,
  current: CurrentPaymentMethod,
): boolean => {
  if (!current) return false;
  // Comes before the check for external ones, so a cancelled external subscription can still be
  // managed.
  if (userSubscription.isFree() || userSubscription.isCancelled()) return true;
  const {paymentMethodId} = userSubscription.order;
  if (userSubscription.isExternal() || paymentMethodId === PaymentMethodId.SpinPro) return false;
  return paymentMethodId === current.id;
};

export const isMakePaymentAllowed = (
  {order, paymentInfo, status}: UserSubscriptionObject,
  current: CurrentPaymentMethod,
): boolean =>
  order.paymentMethodId === current?.id &&
  paymentInfo?.paymentSystem === PaymentSystem.Adyen &&
  manualPaymentTypes.has(paymentInfo.customerPaymentMethodType) &&
  manualPaymentStatuses.has(status);

export const isRefundable = (userSubscription: UserSubscriptionObject): boolean =>
  !isPaidLater(userSubscription.paymentInfo?.customerPaymentMethodType) && !userSubscription.isFree();

/**
 * An end 2.5 days ahead is risky, one exactly 3 days ahead is not. An end in the past gives a
 * negative number and is risky too.
 */
export const isChangeToBoletoRisky = ({endTime}: UserSubscriptionObject, now = Date.now()): boolean =>
  (new Date(endTime).getTime() - now) / DateUtils.msInDay < minDaysToSafeChangeToBoleto;

/**
 * Compares times because two `Date` objects are never equal by `===`. A bound missing on both
 * sides counts as equal.
 */
const isSamePeriod = (a: SubscriptionPayment, b: SubscriptionPayment) =>
  a.periodStart?.getTime() === b.periodStart?.getTime() && a.periodEnd?.getTime() === b.periodEnd?.getTime();

/** The first unpaid payment whose period no other payment has paid. */
export const getPendingPayment = (
  payments: readonly SubscriptionPayment[],
): SubscriptionPayment | undefined => {
  // With a failed and a successful payment for March and a pending one for April, the failed one
  // is skipped and April's is returned.
  const successful = payments.filter(({status}) => status === PaymentStatus.Success);
  return payments.find(
    payment => pendingStatuses.has(payment.status) && !successful.some(paid => isSamePeriod(paid, payment)),
  );
};
