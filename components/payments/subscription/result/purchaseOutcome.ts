/*
 * Turns the end of a purchase into what the result popup shows. getPurchaseTexts picks title,
 * message and flags from the purchase status, and loadPurchaseSummary fetches the subscription for
 * the summary. The two are independent, so the texts can be shown even if the summary fails to
 * load.
 */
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

/**
 * Neither flag set means success.
 */
export interface ResultTexts {
  title: string;
  message: string;
  error?: boolean;
  pending?: boolean;
}

/** Of what nobody has confirmed yet, or what is still to be paid. `isUnpaid`: it costs nothing. */
export const getInProgressTexts = (t: TFunction, isUnpaid = false): ResultTexts => ({
  title: t(isUnpaid ? 'payments.inProgress' : 'payments.paymentIsBeingProcessed'),
  message: t(isUnpaid ? 'payments.dialog.inProgress' : 'subscription.purchase.subscriptionNotActive'),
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
  isUnpaid?: boolean,
): ResultTexts {
  // The status alone does not tell the cause, so the message names the code for an unknown error.
  if (status === PurchaseStatus.Error)
    return getFailureTexts(t('common.errorCode', {errorCode: ErrorType.UnknownError}), t);
  if (status === PurchaseStatus.InProgress) return getInProgressTexts(t, isUnpaid);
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
  // The method matters here: an incomplete creation counts as in progress if it is paid later, and
  // its summary is loaded; with another method it is an error, and no request is made.
  const status = mapSubscriptionStatusToPurchaseStatus(result.subscriptionStatus, paymentMethodType);
  if (status === PurchaseStatus.Error || !userSubscriptionId || !paymentMethodType) return undefined;
  try {
    const userSubscription =
      await mw.subscriptions.getUserSubscriptionsWithPaymentInfoById(userSubscriptionId);
    return {paymentMethodType, userSubscription, bankSlipInfo, oxxoPaymentInfo};
  } catch (error) {
    // Logged and not thrown on, so a caller gets undefined both for a failed request and for a
    // summary that was not asked for.
    Log.error(
      'PurchaseSubscription',
      `Error loading the summary of user subscription ${userSubscriptionId}`,
      describeError(error),
    );
    return undefined;
  }
}
