import type {TFunction} from 'i18next';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {
  mapSubscriptionStatusToPurchaseStatus,
  PurchaseStatus,
  type SubscriptionPurchaseResult,
  type SubscriptionPurchaseSummary,
} from './purchaseResult';

export interface ResultTexts {
  title: string;
  message: string;
  error?: boolean;
  pending?: boolean;
}

/** Of a payment that nobody has confirmed yet, or that is still to be made. */
export const getInProgressTexts = (t: TFunction): ResultTexts => ({
  title: t('payments.paymentIsBeingProcessed'),
  message: t('subscription.purchase.subscriptionNotActive'),
  pending: true,
});

export const getFailureTexts = (message: string, t: TFunction): ResultTexts => ({
  title: t('subscription.result.negativeTitle'),
  message,
  error: true,
});

export function getPurchaseTexts(
  status: PurchaseStatus,
  subscriptionName: string | undefined,
  t: TFunction,
): ResultTexts {
  if (status === PurchaseStatus.Error)
    return getFailureTexts(t('common.errorCode', {errorCode: ErrorType.UnknownError}), t);
  if (status === PurchaseStatus.InProgress) return getInProgressTexts(t);
  return {
    title: t('subscription.result.positiveTitle'),
    message: t('subscription.result.positiveSubtitle', {subscriptionName}),
  };
}

/** Nothing when it cannot be read: the plan is paid all the same. */
export async function loadPurchaseSummary(
  result: SubscriptionPurchaseResult,
): Promise<SubscriptionPurchaseSummary | undefined> {
  const {
    userSubscriptionId,
    customerPaymentMethodType: paymentMethodType,
    bankSlipInfo,
    oxxoPaymentInfo,
  } = result;
  const status = mapSubscriptionStatusToPurchaseStatus(result.subscriptionStatus, paymentMethodType);
  if (status === PurchaseStatus.Error || !userSubscriptionId || !paymentMethodType) return undefined;
  try {
    const userSubscription =
      await mw.subscriptions.getUserSubscriptionsWithPaymentInfoById(userSubscriptionId);
    return {paymentMethodType, userSubscription, bankSlipInfo, oxxoPaymentInfo};
  } catch (error) {
    Log.error(
      'PurchaseSubscription',
      `Error loading the summary of user subscription ${userSubscriptionId}`,
      describeError(error),
    );
    return undefined;
  }
}
