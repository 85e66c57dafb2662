import {SubscriptionPaymentStatus, SubscriptionStatus} from '@/foundation/domain';
import {isPaidLater, PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BankSlipInfo, OxxoPaymentInfo} from '@/mw/model/commerce/paymentSlips';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import type {SubscriptionStartResult} from '@/mw/subscriptions/Subscriptions';
import {mapPaymentMethodIdToPaymentMethodType} from '../../shared/texts/paymentMethods';
import {PurchaseStatus, mapSubscriptionStatusToPurchaseStatus} from '../result/purchaseResult';

export interface OxxoReceipt extends OxxoPaymentInfo {
  email: string;
}

export interface SubscriptionPurchaseInfo {
  paymentMethodType?: PaymentMethodType | undefined;
  userSubscription: UserSubscriptionObject;
  /** These two only while they are still to be paid. */
  bankSlip?: BankSlipInfo | undefined;
  oxxoReceipt?: OxxoReceipt | undefined;
}

/** A subscription was ordered, but its payment is missing or has failed for good. */
export class RegistrationIncompleteError extends Error {}

export async function getCurrentMainUserSubscription(): Promise<UserSubscriptionObject | undefined> {
  const all = await mw.subscriptions.getMainUserSubscriptions();
  return (
    all.find(each => each.isActive()) ??
    all.find(each => each.isPaused()) ??
    all.find(each => each.isSuspended())
  );
}

/** It only completes a sentence. */
const readEmail = async () => (await mw.customer.getAccount().catch(() => undefined))?.email ?? '';

/** Nothing for a start whose answer was lost, which names no subscription. */
export async function getStartSubscriptionPurchaseInfo(
  result: SubscriptionStartResult,
): Promise<SubscriptionPurchaseInfo | undefined> {
  const {userSubscriptionId, customerPaymentMethodType: paymentMethodType, oxxoPaymentInfo} = result;
  if (!userSubscriptionId) return undefined;
  const userSubscription = await mw.subscriptions.getUserSubscriptionsWithPaymentInfoById(userSubscriptionId);
  const info = {paymentMethodType, userSubscription};
  if (paymentMethodType === PaymentMethodType.Oxxo && oxxoPaymentInfo)
    return {...info, oxxoReceipt: {...oxxoPaymentInfo, email: await readEmail()}};
  return paymentMethodType === PaymentMethodType.BoletoBancario
    ? {...info, bankSlip: result.bankSlipInfo}
    : info;
}

async function readOpenPayment({
  status,
  customerPaymentMethodType: type,
  userSubscriptionId,
}: SubscriptionPaymentInfo) {
  if (status !== SubscriptionStatus.CreationIncomplete || !isPaidLater(type)) return {};
  const last = (await mw.subscriptions.getPayments({userSubscriptionId})).at(-1);
  if (type === PaymentMethodType.BoletoBancario) return {bankSlip: last?.bankSlipInfo};
  return {oxxoReceipt: last?.oxxo && {email: await readEmail(), ...last.oxxo}};
}

/** How far the purchase of a subscription that exists already has come. */
export async function getSubscriptionPurchaseStatus(
  userSubscription: UserSubscriptionObject,
): Promise<{status: PurchaseStatus; info: SubscriptionPurchaseInfo; paymentRequiresUserAction: boolean}> {
  const {id, paymentInfo, order} = userSubscription;
  const paymentMethodType =
    paymentInfo?.customerPaymentMethodType ?? mapPaymentMethodIdToPaymentMethodType(order.paymentMethodId);
  if (userSubscription.isActive() || userSubscription.isPaused())
    return {
      status: PurchaseStatus.Success,
      info: {paymentMethodType, userSubscription},
      paymentRequiresUserAction: false,
    };
  if (!userSubscription.isSuspended())
    throw new Error(
      `Cannot resume purchase for user subscription ${id} with status ${userSubscription.status}`,
    );

  const stripeStatus =
    paymentInfo?.paymentSystem === PaymentSystem.Stripe
      ? paymentInfo.extraParameters.paymentStatus
      : undefined;
  const isIncomplete = paymentInfo?.status === SubscriptionStatus.CreationIncomplete;
  if (!paymentInfo || (isIncomplete && stripeStatus === SubscriptionPaymentStatus.RequiresPaymentMethod))
    throw new RegistrationIncompleteError(`Payment for user subscription ${id} not found or failed`);
  return {
    status: mapSubscriptionStatusToPurchaseStatus(paymentInfo.status, paymentMethodType),
    info: {
      paymentMethodType: paymentInfo.customerPaymentMethodType,
      userSubscription,
      ...(await readOpenPayment(paymentInfo)),
    },
    paymentRequiresUserAction:
      stripeStatus === SubscriptionPaymentStatus.RequiresAction &&
      (isIncomplete || paymentInfo.status === SubscriptionStatus.Unpaid),
  };
}
