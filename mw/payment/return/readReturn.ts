import {decode} from '@/foundation/core/encoding';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {toObject} from '@/foundation/utils/json';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {mw} from '@/mw/mw';
import {AdyenPaymentMethodType} from '../adyenTypes';
import {describeError} from '../describeError';
import {PaymentMethodId} from '../PaymentMethod';
import {isAdyenResultInProgress, pendingIfUnknown} from '../paymentOutcome';
import {unknownToError} from '../unknownToError';
import {
  ResumedChangePaymentMethodType,
  ResumedPurchaseType,
  ResumedRedirectedRecurringPaymentType,
  ResumedUpgradeType,
  type ResumedChangePaymentMethod,
  type ResumedRecurringPayment,
  type ResumedRedirectedPurchase,
  type ResumedUpgrade,
} from './resumeTypes';

const TAG = 'readReturn';

/** The parameters of a route; a link may have put anything into them. */
export type RouteParams = Readonly<Record<string, unknown>>;

const text = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';
const isAdyen = () => mw.payment.paymentMethod?.id === PaymentMethodId.Adyen;

export function readPurchaseReturn(params: RouteParams): ResumedRedirectedPurchase | undefined {
  const orderId = text(params['orderId']);
  const redirectResult = text(params['redirectResult']);
  if (!isAdyen() || !orderId || !redirectResult) return undefined;
  return {
    type: ResumedPurchaseType.Redirected,
    params: {
      redirectResult,
      orderId,
      storedPaymentMethodId: text(params['storedPaymentMethodId']) || undefined,
      paymentMethodType: text(params['paymentMethodType']) || undefined,
    },
  };
}

/** Stores the card whose holder has answered his bank on a page of its own. */
export const addRedirectedCard = (
  currency: string,
  redirectResult: string,
  storedPaymentMethodId: string | undefined,
): Promise<CustomerPaymentMethod> =>
  mw.payment.addAdyenCustomerPaymentMethod({
    currency,
    details: {redirectResult},
    paymentMethod: {type: AdyenPaymentMethodType.Card, ...(storedPaymentMethodId && {storedPaymentMethodId})},
  });

export async function resumeChangePaymentMethod(
  params: RouteParams,
): Promise<ResumedChangePaymentMethod | undefined> {
  const currency = text(params['currency']);
  const redirectResult = text(params['redirectResult']);
  const userSubscriptionId = text(params['subscriptionId']);
  const orderId = text(params['orderId']);
  if (!isAdyen() || !currency || !redirectResult || !userSubscriptionId) return undefined;
  const type = ResumedChangePaymentMethodType.Redirected;
  if (orderId) return {type, params: {userSubscriptionId, orderId, redirectResult}};
  try {
    const customerPaymentMethod = await addRedirectedCard(
      currency,
      redirectResult,
      text(params['storedPaymentMethodId']),
    );
    return {type, params: {userSubscriptionId, customerPaymentMethod}};
  } catch (error) {
    return {type: ResumedChangePaymentMethodType.Error, error};
  }
}

/** Whether the bill is still in progress; rejects when the bank has refused. */
export async function confirmRedirectedBill(
  orderId: string,
  redirectResult: string,
): Promise<{inProgress: boolean}> {
  const {resultCode} = await mw.payment
    .confirmAdyenPayment({orderId, details: {redirectResult}})
    .catch(pendingIfUnknown);
  return {inProgress: isAdyenResultInProgress(resultCode)};
}

export const hasBillToResume = (params: RouteParams): boolean =>
  Boolean(text(params['paymentId']) && text(params['subscriptionId']));

export async function resumeRecurringPayment(
  routeParams: RouteParams,
): Promise<ResumedRecurringPayment | undefined> {
  const paymentId = text(routeParams['paymentId']);
  const redirectResult = text(routeParams['redirectResult']);
  const payments = await mw.subscriptions
    .getPayments({userSubscriptionId: text(routeParams['subscriptionId'])})
    .catch((error: unknown) => {
      Log.error(TAG, 'resumeRecurringPayment: error getting payments', describeError(error));
      return [];
    });
  const userSubscription = payments.find(({id}) => id === paymentId)?.userSubscription;
  if (!userSubscription) return undefined;
  const params = {paymentId, userSubscription};
  if (!redirectResult) return {type: ResumedRedirectedRecurringPaymentType.Redirected, params};
  try {
    return {
      type: ResumedRedirectedRecurringPaymentType.Confirmation,
      params,
      ...(await confirmRedirectedBill(userSubscription.referenceId, redirectResult)),
    };
  } catch (failure) {
    const error = new Error(ErrorType.PaymentAdyenError, unknownToError(failure).message).setUnderlyingError(
      failure,
    );
    return {type: ResumedRedirectedRecurringPaymentType.Error, error};
  }
}

/** Only the link to the settings of a big screen decodes it. A damaged one costs the summary, not the payment. */
function readUpgradeResult(value: unknown) {
  try {
    return toObject(typeof value === 'string' ? JSON.parse(decode(value.replaceAll(' ', '+'))) : value);
  } catch {
    return {};
  }
}

export function readUpgradeReturn(params: RouteParams): ResumedUpgrade | undefined {
  const redirectResult = text(params['redirectResult']);
  const userSubscriptionId = text(params['userSubscriptionId']);
  const orderId = text(params['orderId']);
  if (!isAdyen() || !redirectResult || !userSubscriptionId || !orderId || !params['upgradeResult'])
    return undefined;
  const result = readUpgradeResult(params['upgradeResult']);
  return {
    type: ResumedUpgradeType.Redirected,
    params: {
      redirectResult,
      userSubscriptionId,
      orderId,
      restoreSubscription: params['restoreSubscription'] === 'true',
      subscriptionUpgradeResult: {
        paymentMethodType:
          Object.values(PaymentMethodType).find(type => type === result['paymentMethodType']) ??
          PaymentMethodType.Card,
        billingPeriod: text(result['billingPeriod']),
        planPrice: text(result['planPrice']),
        footnote: text(result['footnote']),
      },
    },
  };
}
