/*
 * Starts, changes and pays for subscriptions, and gives up those left unpaid. Most operations
 * describe themselves as a purchase and go through `openPurchases.send`, some with a callback that
 * turns the answer into an outcome by `judge`. That answer may be missing, and the functions then
 * build a result from what they already know or can still read. Starting by voucher goes through
 * `redeemCode` instead, and cancelling through `giveUpOrder`.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {
  OrderStatus,
  PaymentUpdateStatus,
  SubscriptionStatus,
  TransactionReferenceType,
} from '@/foundation/domain';
import type {BillingPaymentRequest, SubscriptionUpdate} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {prepareSubscriptionStartExtraParameters} from '@/mw/commerce/paymentMethods';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BillingPayment} from '@/mw/model/commerce/subscriptionAnswers';
import type {
  UserSubscriptionObject,
  UserSubscriptionVoucher,
} from '@/mw/model/commerce/UserSubscriptionObject';
import {AdyenPaymentResultCode} from '@/mw/payment/adyenTypes';
import {isPaidAtOnce} from '@/mw/payment/createOrder';
import {giveUpOrder} from '@/mw/payment/giveUpOrder';
import {openPurchases, type Purchase} from '@/mw/payment/openPurchases';
import {areCustomerPaymentMethodsSupported, PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {judge} from '@/mw/payment/paymentOutcome';
import {readStanding, withdraw} from '@/mw/payment/purchaseStandings';
import {redeemCode} from '@/mw/payment/redeemCode';
import {forgetVoucher, readVoucher, toTerms} from '@/mw/payment/return/redirectVoucher';
import {requireSameReduction} from '@/mw/payment/subscription/requireSameReduction';
import type {SubscriptionStartRequest, SubscriptionStartResult} from './Subscriptions';

// What moves money for subscriptions. It is loaded with the first of these operations, and each is sent through the
// record of open purchases.

const TAG = 'Subscriptions';

/**
 * Types that `startSubscription` reports back as they are. Oxxo is absent because it needs its
 * payment info checked first.
 */
const customerPaymentTypes = new Set([
  PaymentMethodType.BoletoBancario,
  PaymentMethodType.Card,
  PaymentMethodType.Maestro,
  PaymentMethodType.PayPal,
]);

/** To another tab or device, and after a reload, an order that a refusal has left unpaid would look like one under way. */
async function withdrawUnpaid(purchase: Purchase): Promise<void> {
  // A standing that cannot be read counts as not open, so nothing is withdrawn on a guess.
  if ((await readStanding(purchase).catch(() => undefined)) === 'open') await withdraw(purchase);
}

export async function startSubscription({
  order,
  customerPaymentMethod,
  voucher,
}: SubscriptionStartRequest): Promise<SubscriptionStartResult | undefined> {
  const {type} = customerPaymentMethod;
  // Without an id this is falsy, and spreading it adds no key to the request or to the result.
  const ownId = order.userSubscriptionId && {userSubscriptionId: order.userSubscriptionId};
  // The bank's page, or a failure, may have come between the code and this start.
  const applied = voucher
    ? {code: voucher.code, terms: toTerms(voucher.details)}
    : await readVoucher(order.id);
  const startRequest = {
    amount: order.price,
    currency: order.currency,
    referenceType: TransactionReferenceType.Order,
    referenceId: order.id,
    productId: order.productId,
    paymentMethodId: order.paymentMethodId,
    ...(areCustomerPaymentMethodsSupported(order.paymentMethodId) && {
      customerPaymentMethodId: customerPaymentMethod.id,
    }),
    ...ownId,
    extraParameters: prepareSubscriptionStartExtraParameters(customerPaymentMethod),
    ...(applied && {code: applied.code}),
  };
  // The same object goes to `send` and to `withdrawUnpaid`, so a refusal withdraws exactly the
  // purchase that was sent.
  const purchase: Purchase = {
    kind: 'plan',
    id: order.productId,
    orderId: order.id,
    // All tries of a form by Adyen pay the same order: only the back office knows how the last one ended.
    before: order.paymentMethodId === PaymentMethodId.Adyen ? undefined : order.orderStatus,
  };
  // The reduction is checked before anything is sent. If the check rejects, no money has moved,
  // and the error takes the same path as one from the sending.
  const send = async () => {
    if (applied) await requireSameReduction(order, applied);
    return openPurchases.send(
      purchase,
      money => money.startSubscription(startRequest),
      ({subscriptionStatus}) => ({outcome: judge(subscriptionStatus)}),
    );
  };
  // Withdraws only after a clear refusal of an order that is paid at once; after other errors the
  // purchase keeps its standing. The error is rethrown in both cases, so the voucher below is not
  // forgotten and a further try can still read it.
  const answer = await send().catch(async (error: unknown) => {
    if (isPaidAtOnce(order) && judge(error) === 'refused') await withdrawUnpaid(purchase);
    throw error;
  });
  if (applied) await forgetVoucher(order.id);
  // No answer and no error counts as started.
  const started: Omit<SubscriptionStartResult, 'customerPaymentMethodType'> = answer ?? {
    ...ownId,
    subscriptionStatus: SubscriptionStatus.Started,
  };
  // The later key wins over the spread: a missing answer, set to `Started` just above, leaves here
  // as `CreationInProgress`.
  if (type === PaymentMethodType.Oxxo && !started.oxxoPaymentInfo) {
    // It has started all the same: its receipt comes with the subscriptions.
    Log.error(TAG, 'Missing Oxxo payment info');
    return {
      ...started,
      subscriptionStatus: SubscriptionStatus.CreationInProgress,
      customerPaymentMethodType: type,
    };
  }
  // Undefined means that the payment type has no result here, not that the start failed: failures
  // have thrown before this point.
  const isKnownType = type === PaymentMethodType.Oxxo || customerPaymentTypes.has(type);
  return isKnownType ? {...started, customerPaymentMethodType: type} : undefined;
}

/** The code is spent with its purchase: what cannot be read afterwards is only missing in the result. */
export async function startSubscriptionUsingVoucher(code: string): Promise<SubscriptionStartResult> {
  const voucher = await boProxy.bo.getVoucher(code);
  // Refused before `redeemCode` is reached, so a code for something else is not redeemed here.
  if (!('productId' in voucher))
    throw new Error(ErrorType.VoucherNotApplicableForProduct, 'The code gives no subscription');
  const {productId} = voucher;
  await redeemCode({voucher: code}, productId);
  const userSubscriptions = await boProxy.bo.getUserSubscriptions().catch(() => []);
  const started = userSubscriptions.find(
    own => own.productId === productId && own.isActive() && own.isGift(),
  );
  return {
    ...(started && {userSubscriptionId: started.id}),
    subscriptionStatus: SubscriptionStatus.Started,
    customerPaymentMethodType: PaymentMethodType.Voucher,
  };
}

/**
 * The token is split off, which keeps it out of the debug log, and is put back into the request
 * only when it is not empty.
 */
export async function updateSubscription({
  prorationPreviewToken,
  ...update
}: SubscriptionUpdate): Promise<unknown> {
  Log.debug(TAG, 'updateSubscription:', update);
  const {userSubscriptionId: id, productId: target} = update;
  const purchase = {kind: 'change', id, target} as const;
  // Each change is charged, also one that another tab or device has made meanwhile.
  if ((await readStanding(purchase)) === 'paid') return undefined;
  return openPurchases.send(purchase, money =>
    money.updateSubscription({...update, ...(prorationPreviewToken && {prorationPreviewToken})}),
  );
}

/**
 * A missing answer is reported as `Succeeded`; refusals are left to `judge` and `send`.
 */
export async function updateSubscriptionPaymentMethod(id: string, paymentMethodId: number): Promise<string> {
  const answer = await openPurchases.send(
    {kind: 'card', id, target: String(paymentMethodId)},
    money => money.updateSubscriptionPaymentMethod(id, paymentMethodId),
    status => ({outcome: judge(status)}),
  );
  return answer ?? PaymentUpdateStatus.Succeeded;
}

export async function redeemUserSubscriptionVoucher(request: {
  userSubscriptionId: string;
  voucherCode: string;
}): Promise<UserSubscriptionVoucher> {
  const {userSubscriptionId: id, voucherCode: code} = request;
  const answer = await openPurchases.send({kind: 'discount', id}, money =>
    money.redeemUserSubscriptionVoucher(request),
  );
  // Falls back in steps: the answer, then the voucher found on the user subscription, then the
  // bare code. A failed reading gives an empty list and so ends at the code.
  if (answer) return answer;
  const owned = await boProxy.bo.getUserSubscriptions().catch(() => []);
  return owned.find(own => own.id === id)?.voucher ?? {code};
}

/**
 * Both conditions are checked before the order is given up: a suspended subscription whose order
 * has any status but `Unpaid` is left alone.
 */
export async function cancelUnpaidUserSubscription(userSubscription: UserSubscriptionObject): Promise<void> {
  const {id, order} = userSubscription;
  if (!userSubscription.isSuspended()) {
    throw new Error(ErrorType.InvalidParameter, `User subscription ${id} is not suspended`);
  }
  if (order.orderStatus !== OrderStatus.Unpaid) {
    throw new Error(ErrorType.InvalidParameter, `Order ${order.id} is not unpaid`);
  }
  Log.debug(TAG, 'cancelUnpaidUserSubscription: cancelling user subscription', id);
  await giveUpOrder(order, userSubscription);
}

/**
 * The order id is known only from the answer, so the callback adds it to the outcome. Adyen's
 * result code goes before the payment's own status, which counts when there is no such code.
 * Without an answer the result holds just an `Authorised` code and no `payment`, hence the
 * `Partial`.
 */
export async function payForBilling(request: BillingPaymentRequest): Promise<Partial<BillingPayment>> {
  const answer = await openPurchases.send(
    {kind: 'bill', id: request.paymentId},
    money => money.payForSubscriptionBilling(request),
    ({payment, adyenResponse}) => ({
      orderId: payment.orderId,
      outcome: judge(adyenResponse?.resultCode ?? payment.status),
    }),
  );
  return answer ?? {adyenResponse: {resultCode: AdyenPaymentResultCode.Authorised}};
}
