import {Error, ErrorType, MWOrderError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {OrderStatus, PaymentUpdateStatus, SubscriptionStatus} from '@/foundation/domain';
import {getCustomerPaymentMethodExternalId, isStripeCard} from '@/mw/commerce/paymentMethods';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {StripeError} from '@/mw/model/commerce/StripeError';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import type {SubscriptionStartRequest, SubscriptionStartResult} from '@/mw/subscriptions/Subscriptions';
import type {AdyenDetails} from '../adyen/AdyenCallbacks';
import {AdyenResponseError, AdyenValidationError} from '../adyenTypes';
import {openPurchases} from '../openPurchases';
import type {PaymentMethodId} from '../PaymentMethod';
import {isBeingPaid, isOutcomeUnknown, judge, NeverSentError} from '../paymentOutcome';
import {withdraw} from '../purchaseStandings';
import {confirmHeldPayment} from './confirmHeldPayment';
import {isPaidMeanwhile} from './isPaidMeanwhile';
import {pollUntil, type SafeAwait} from './pollUntil';
import type {StripeWithoutUiHandle} from './StripeWithoutUiHandle';
import {SubscriptionStartError} from './SubscriptionStartError';

const TAG = 'subscriptionPurchase';
const {CreationInProgress} = SubscriptionStatus;
const statusInterval = 500;
const userSubscriptionInterval = 1000;

interface SubscriptionPurchaseRequest extends Omit<SubscriptionStartRequest, 'order'> {
  productId: string;
  price: number;
  currency: string;
  paymentMethodId: PaymentMethodId;
}

interface PaymentMethodChangeResult {
  userSubscriptionId: string;
  subscriptionStatus: SubscriptionStatus;
  paymentUpdateStatus: string;
}

type ResumedPaymentInfo = Pick<
  SubscriptionPaymentInfo,
  'userSubscriptionId' | 'customerPaymentMethodId' | 'extraParameters'
>;

/** Where even the bank cannot tell, the status of the subscription will. */
function passIfUnknown(error: unknown): void {
  if (!isOutcomeUnknown(error)) throw error;
}

interface Surroundings {
  isStripe: boolean;
  getStripe: () => StripeWithoutUiHandle | null;
  safeAwait: SafeAwait;
}

function requireClientSecret({extraParameters}: ResumedPaymentInfo): string {
  if (extraParameters.clientSecret) return extraParameters.clientSecret;
  throw new Error(ErrorType.UnknownError, 'No client secret in subscription payment info');
}

function toStartError(failure: unknown, order: OrderObject): Error {
  if (
    failure instanceof AdyenResponseError ||
    failure instanceof AdyenValidationError ||
    failure instanceof MWOrderError ||
    failure instanceof NeverSentError
  )
    return failure;
  const type = failure instanceof Error ? failure.type : ErrorType.UnknownError;
  const message = failure instanceof globalThis.Error ? failure.message : '';
  return new SubscriptionStartError(type, message || 'Unknown error', order).setUnderlyingError(failure);
}

/** The new method may pay what is open at once, so a lost answer is no refusal. */
export const assignPaymentMethod = (
  userSubscriptionId: string,
  customerPaymentMethodId: number,
): Promise<string> =>
  mw.subscriptions
    .updateSubscriptionPaymentMethod(userSubscriptionId, customerPaymentMethodId)
    .catch((error: unknown) => {
      if (isOutcomeUnknown(error)) return PaymentUpdateStatus.Processing;
      throw error;
    });

/** The operations that move money for subscriptions. What is neither a yes nor a no ends as `CreationInProgress`. */
export function createSubscriptionPurchase({isStripe, getStripe, safeAwait}: Surroundings) {
  function requireStripe(): StripeWithoutUiHandle {
    const stripe = getStripe();
    if (!stripe) throw new Error(ErrorType.UnknownError, 'Stripe SDK is not loaded');
    return stripe;
  }

  /** Nothing when it is still held back after a minute. */
  async function waitForStatus(userSubscriptionId: string, customerPaymentMethodId: number) {
    const read = async () => {
      const status = await mw.subscriptions.getSubscriptionStatus(
        userSubscriptionId,
        customerPaymentMethodId,
      );
      return status === SubscriptionStatus.CreationIncomplete ? undefined : status;
    };
    return pollUntil(read, statusInterval, safeAwait);
  }

  /** `clientSecret`: of the payment, where it is known. */
  async function confirmPlan(
    orderId: string,
    userSubscriptionId: string,
    card: CustomerPaymentMethod,
    clientSecret?: string,
  ): Promise<SubscriptionStatus> {
    if (isStripe) {
      const stripe = requireStripe();
      const payment = {
        clientSecret: clientSecret ?? (await safeAwait(mw.payment.getStripeClientSecret(userSubscriptionId))),
        paymentMethodId: getCustomerPaymentMethodExternalId(card) ?? '',
      };
      // The bank may have the money before the back office hears of it.
      const tell = () => ({outcome: 'processing'}) as const;
      await openPurchases
        .confirm(orderId, () => stripe.confirmCardPayment(payment), tell, 'open')
        .catch(passIfUnknown);
    }
    const status = await waitForStatus(userSubscriptionId, card.id);
    if (status) await openPurchases.release(orderId, status);
    return status ?? CreationInProgress;
  }

  async function startSubscription(request: SubscriptionStartRequest): Promise<SubscriptionStartResult> {
    const {order, customerPaymentMethod} = request;
    const withStatus = (subscriptionStatus: SubscriptionStatus) => ({
      ...(order.userSubscriptionId && {userSubscriptionId: order.userSubscriptionId}),
      subscriptionStatus,
      customerPaymentMethodType: customerPaymentMethod.type,
    });
    try {
      const result: SubscriptionStartResult =
        (await mw.subscriptions.startSubscription(request).catch((error: unknown) => {
          if (!isOutcomeUnknown(error)) throw error;
          return undefined;
        })) ?? withStatus(CreationInProgress);
      const {userSubscriptionId, subscriptionStatus} = result;
      const isHeldBack =
        isStripeCard(customerPaymentMethod) && subscriptionStatus === SubscriptionStatus.CreationIncomplete;
      return isHeldBack && userSubscriptionId
        ? {
            ...result,
            subscriptionStatus: await confirmPlan(order.id, userSubscriptionId, customerPaymentMethod),
          }
        : result;
    } catch (error) {
      throw toStartError(error, order);
    }
  }

  async function purchaseSubscription({
    productId,
    price,
    currency,
    paymentMethodId,
    ...start
  }: SubscriptionPurchaseRequest) {
    const order = await mw.payment.createOrder({productId, offeredPrice: price, currency, paymentMethodId});
    try {
      return await startSubscription({...start, order});
    } catch (error) {
      const isRefused = error instanceof SubscriptionStartError || error instanceof MWOrderError;
      const isUnpaid = order.orderStatus === OrderStatus.Unpaid;
      if (isRefused && isUnpaid && !(await withdraw({kind: 'plan', id: productId, orderId: order.id})))
        Log.error(TAG, `purchaseSubscription: unable to cancel order ${order.id}`);
      throw error;
    }
  }

  async function changeSubscriptionPaymentMethod({
    userSubscriptionId,
    customerPaymentMethod,
  }: {
    userSubscriptionId: string;
    customerPaymentMethod: CustomerPaymentMethod;
  }): Promise<PaymentMethodChangeResult> {
    const {id} = customerPaymentMethod;
    const paymentUpdateStatus = await safeAwait(assignPaymentMethod(userSubscriptionId, id));
    if (isStripeCard(customerPaymentMethod) && paymentUpdateStatus === PaymentUpdateStatus.RequiresAction) {
      const card = {id, externalId: getCustomerPaymentMethodExternalId(customerPaymentMethod) ?? ''};
      if (isStripe) await confirmHeldPayment(requireStripe(), userSubscriptionId, card).catch(passIfUnknown);
      const subscriptionStatus = (await waitForStatus(userSubscriptionId, id)) ?? CreationInProgress;
      return {userSubscriptionId, subscriptionStatus, paymentUpdateStatus};
    }
    // The new method may have paid what was open.
    const status = await mw.subscriptions
      .getSubscriptionStatus(userSubscriptionId, id)
      .catch(() => CreationInProgress);
    const isUndecided =
      paymentUpdateStatus === PaymentUpdateStatus.Processing && status !== SubscriptionStatus.Started;
    const subscriptionStatus = isUndecided ? CreationInProgress : status;
    return {userSubscriptionId, subscriptionStatus, paymentUpdateStatus};
  }

  async function confirmResumedPayment(paymentInfo: ResumedPaymentInfo): Promise<SubscriptionStatus> {
    const {userSubscriptionId, customerPaymentMethodId = 0} = paymentInfo;
    if (!isStripe)
      return (await waitForStatus(userSubscriptionId, customerPaymentMethodId)) ?? CreationInProgress;
    requireStripe();
    const clientSecret = requireClientSecret(paymentInfo);
    const [card, {order}] = await Promise.all([
      mw.payment.getCustomerPaymentMethodById(customerPaymentMethodId),
      mw.subscriptions.getUserSubscriptionById(userSubscriptionId),
    ]);
    if (card.type !== PaymentMethodType.Card)
      throw new Error(ErrorType.InvalidParameter, 'Only cards are supported');
    try {
      return await confirmPlan(order.id, userSubscriptionId, card, clientSecret);
    } catch (error) {
      if (await isPaidMeanwhile(userSubscriptionId)) return SubscriptionStatus.Started;
      // In another tab, perhaps.
      if (isBeingPaid(error)) return CreationInProgress;
      throw error;
    }
  }

  async function getLastPaymentError(paymentInfo: ResumedPaymentInfo): Promise<StripeError | undefined> {
    if (!isStripe) return undefined;
    const clientSecret = requireClientSecret(paymentInfo);
    return requireStripe().retrieveLastPaymentError(clientSecret);
  }

  /** Rejects with `TransactionNotFinalized` when it is not listed in time. */
  async function waitForCreatingUserSubscription(id: string): Promise<UserSubscriptionObject> {
    const read = () =>
      mw.subscriptions.getUserSubscriptionById(id).catch(() => {
        Log.debug(
          TAG,
          `waitForCreatingUserSubscription: userSubscription with id ${id} has not been created yet`,
        );
        return undefined;
      });
    const userSubscription = await pollUntil(read, userSubscriptionInterval, safeAwait);
    if (!userSubscription)
      throw new Error(ErrorType.TransactionNotFinalized, `User subscription ${id} is not listed yet`);
    return userSubscription;
  }

  return {
    purchaseSubscription,
    startSubscription,
    changeSubscriptionPaymentMethod,
    confirmResumedPayment,
    getLastPaymentError,
    waitForCreatingUserSubscription,
  };
}

/** Confirms the first payment of a Maestro card with what its bank has answered, in the form or by a redirect. */
export async function confirmMaestroPurchase(
  orderId: string,
  confirmation: AdyenDetails | {redirectResult: string},
): Promise<SubscriptionStartResult> {
  try {
    const result = await ('redirectResult' in confirmation
      ? mw.subscriptions.confirmRedirectedMaestroPayment(orderId, confirmation.redirectResult)
      : mw.subscriptions.confirmMaestroPayment(orderId, confirmation));
    return {...result, ...(result.userSubscription && {userSubscriptionId: result.userSubscription.id})};
  } catch (error) {
    // What fails once it is confirmed says nothing of the money.
    if (judge(error) === 'refused') throw error;
    return {
      subscriptionStatus: CreationInProgress,
      customerPaymentMethodType: PaymentMethodType.Maestro,
    };
  }
}
