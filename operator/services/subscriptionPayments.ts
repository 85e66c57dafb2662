/*
 * Starts subscriptions from orders, changes how they are paid, takes answers to open bills and
 * reports on all of it. The state hangs on the account: a subscription names its order, a payment
 * names its order and mostly its subscription. `startSubscription` leaves a subscription
 * suspended, with its payment open, while somebody still has to act; `changeMethod` or the billing
 * route can take that payment up later. The two previews compute amounts and wrap them in a token.
 */
import type {Account, Order, UserSubscription} from '../accounts/Account.ts';
import {
  afterPeriod,
  beginSubscription,
  finishPayment,
  isOnlyOrdered,
  newPayment,
  paysByHand,
  priceOfPeriod,
} from '../accounts/billing.ts';
import {checkVoucherFits, discounted, redeemForPlan, voucherByCode} from '../accounts/vouchers.ts';
import {day} from '../catalogue/guide.ts';
import {currencies, productById, type Product} from '../catalogue/products.ts';
import {badRequest, declined, notFound} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {id, number, oneOf, optional, read, record, text} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';
import {asksCardHolder, declineReason} from './bank.ts';
import {accountOf} from './session.ts';
import {orderOf} from './orders.ts';
import {previewToken} from './subscriptions.ts';
import {adyenAnswer} from './adyen.ts';
import {bankSlip, existingPayment, methodOf, paymentAnswer, secretFor, takeAnswer} from './payments.ts';

/** The cash counter has no stored method; its payments show one all the same. */
const atCounter = {id: 1, type: 'oxxo', paymentSystem: 'spinpro', externalId: null} as const;

const paymentMethodOf = (account: Account, subscription: UserSubscription) =>
  methodOf(account, subscription.customerPaymentMethodId) ?? atCounter;

/** How far the start of a subscription has come; one that had begun can be unpaid later. */
const startedStatus = (account: Account, {status}: UserSubscription, order: Order) => {
  const {orderStatus, paymentMethodId} = order;
  // This has to come first: a subscription with an undecided payment is suspended too and would
  // otherwise be shown as incomplete.
  if (account.payments.some(({orderId, isUndecided}) => orderId === order.id && isUndecided)) {
    return 'CREATION_IN_PROGRESS';
  }
  if (status !== 'suspended') {
    return status === 'cancelled' ? 'CANCELED' : 'STARTED';
  }
  // A delivered order shows that the subscription had begun, so being suspended now means a later
  // bill is open.
  if (orderStatus === 'DELIVERED') {
    return 'UNPAID';
  }
  // Elsewhere another card may still complete it.
  return orderStatus === 'PAYMENT_FAILED' && paymentMethodId === 'adyen' ? 'ERROR' : 'CREATION_INCOMPLETE';
};

const paymentInformation = (request: OperatorRequest) => {
  const account = accountOf(request);
  return account.subscriptions.flatMap(subscription => {
    const order = account.orders.find(entry => entry.id === subscription.orderId);
    // Without an order there is no status to tell, and a free one has no payment to tell about.
    if (!order || order.amount === 0 || isOnlyOrdered(account, subscription)) {
      return [];
    }
    const method = paymentMethodOf(account, subscription);
    return [
      {
        userSubscriptionId: subscription.id,
        paymentSystem: method.paymentSystem,
        customerPaymentMethodId: method.id,
        customerPaymentMethodType: method.type,
        status: startedStatus(account, subscription, order),
        extraParameters: subscription.confirmation ?? {
          paymentStatus: subscription.status === 'suspended' ? 'processing' : 'succeeded',
        },
      },
    ];
  });
};

/** With a code the plan begins cheaper, or with some free days. */
const withVoucher = (
  run: TestRun,
  account: Account,
  {order, product, code}: {order: Order; product: Product; code: string | undefined},
): Partial<UserSubscription> => {
  // A second attempt at an order can find the subscription of the first. Its voucher is kept if no
  // code or the same code is sent, so that one code is not redeemed twice.
  const earlier = account.subscriptions.find(({id: ownId}) => ownId === order.userSubscriptionId)?.voucher;
  if (code === undefined || code === earlier?.code) {
    return earlier ? {voucher: earlier} : {};
  }
  // Null days mean a lower price alone. With 14 free days the period becomes `P14D`, and the
  // subscription ends that long after now.
  const {voucher, freeTrialDays} = redeemForPlan(run, account, code, {product, order, from: run.now()});
  return {
    voucher,
    ...(freeTrialDays === null
      ? {}
      : {trialNow: true, endTime: afterPeriod(run.now(), `P${freeTrialDays}D`)}),
  };
};

/**
 * The checks come first and leave the order as it was. Then the order is set to pending and the
 * card is tried, and the subscription and its payment are created last, so a declined card leaves
 * no new subscription behind.
 */
const startSubscription = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {run} = request;
  const body = read(request.json(), {
    amount: number,
    currency: text,
    referenceType: oneOf('ORDER'),
    referenceId: id,
    productId: id,
    paymentMethodId: text,
    customerPaymentMethodId: optional(id),
    extraParameters: optional(record),
    code: optional(text),
  });
  const order = orderOf(account, body.referenceId);
  const product = productById(order.productId);
  // An order whose payment failed may be tried again.
  const isOpen = order.orderStatus === 'PENDING_PAYMENT' || order.orderStatus === 'PAYMENT_FAILED';
  if (!product?.plan || !isOpen || String(product.id) !== body.productId) {
    throw badRequest('This order starts no subscription', 'OrderInvalidState');
  }
  if (order.amount !== body.amount || order.currency !== body.currency) {
    throw badRequest('The amount is not that of the order', 'PriceMismatch');
  }
  const method = methodOf(account, body.customerPaymentMethodId);
  // Paying at the counter is the one way to start without a stored method.
  if (!method && body.paymentMethodId !== 'spinpro') {
    throw badRequest('A stored payment method is needed', 'CustomerPaymentMethodNotFound');
  }
  // Clears the failure of an earlier attempt, which `startedStatus` would otherwise still report.
  order.orderStatus = 'PENDING_PAYMENT';
  const reason = method && declineReason(run, method.externalId);
  if (reason !== undefined) {
    order.orderStatus = 'PAYMENT_FAILED';
    throw declined('Your card was declined.', `StripeSubscription_${reason}`);
  }
  // A slip is paid later at a bank, so no card answer is asked for even when the request says
  // `adyen`.
  const isSlip = method?.type === 'boleto_bancario';
  const adyenResponse =
    body.paymentMethodId === 'adyen' && !isSlip
      ? adyenAnswer(run, body.extraParameters, method?.authenticated)
      : undefined;
  const isPending = adyenResponse?.resultCode === 'Pending';
  const answer = {userSubscriptionId: order.userSubscriptionId, referenceId: order.id};
  // Unlike a declined card above, a refusal here is an ordinary answer with status `ERROR`. The
  // subscription left by an earlier attempt at this order is removed.
  if (adyenResponse?.resultCode === 'Refused') {
    order.orderStatus = 'PAYMENT_FAILED';
    account.subscriptions = account.subscriptions.filter(({orderId}) => orderId !== order.id);
    return {...answer, status: 'ERROR', subscription: adyenResponse};
  }
  // Either the payment answer contains an action for the customer or the bank wants to ask the
  // card holder.
  const mustConfirm =
    adyenResponse?.action !== undefined || (method && asksCardHolder(run, method.externalId));
  // Drawn once and used for both the confirmation and the payment, so that the two carry the same
  // secret.
  const clientSecret = secretFor(run);
  // Four cases hold the subscription back: a confirmation, a slip, a pending answer and the
  // counter. In the others no status is passed and `beginSubscription` settles it.
  const subscription = beginSubscription(run, account, order, product, {
    ...(method ? {customerPaymentMethodId: method.id} : {}),
    ...withVoucher(run, account, {order, product, code: body.code}),
    ...(mustConfirm || isSlip || isPending || !method ? {status: 'suspended'} : {}),
    ...(mustConfirm ? {confirmation: {clientSecret, paymentStatus: 'requires_action'}} : {}),
  });
  const {id: userSubscriptionId, startTime: start, endTime: end} = subscription;
  // The subscription already holds its voucher when the price is asked for. Counter payments get a
  // reference instead of a secret: order 17 gives 93000000000017.
  const payment = newPayment(run, order, {
    userSubscriptionId,
    period: {start, end},
    amount: priceOfPeriod(subscription, order, start),
    ...(isPending ? {isUndecided: true} : {}),
    ...(method ? {clientSecret} : {gateway: {reference: String(93_000_000_000_000 + order.id)}}),
  });
  // The payment must be in the list before `startedStatus` runs, which looks there for an
  // undecided one.
  account.payments.push(payment);
  // An active subscription waits for nobody, so its first payment is completed at once.
  if (subscription.status === 'active') {
    finishPayment(run, account, payment, true);
  }
  return {
    ...answer,
    userSubscriptionId,
    status: startedStatus(account, subscription, order),
    ...(isSlip ? {subscription: bankSlip(run, payment)} : {}),
    ...(adyenResponse ? {subscription: adyenResponse} : {}),
  };
};

/**
 * Common start of both previews. The price is the product's list price in the currency of the
 * order; a voucher on the subscription does not lower it.
 */
const subscriptionInQuery = (request: OperatorRequest) => {
  const account = accountOf(request);
  const subscriptionId = text(request.query.get('userSubscriptionId'), 'userSubscriptionId');
  const subscription = account.subscriptions.find(entry => entry.id === subscriptionId);
  const product = subscription && productById(subscription.productId);
  if (!subscription || !product) {
    throw notFound(`No subscription ${subscriptionId}`);
  }
  const currency = oneOf(...currencies)(orderOf(account, String(subscription.orderId)).currency, 'currency');
  return {account, subscription, currency, price: product.price[currency]};
};

/** The part of the period that is still to come. */
const unusedShare = ({startTime, endTime}: UserSubscription, now: number) => {
  const end = Date.parse(endTime);
  // At most the last 30 days are measured. With 15 of 30 days left the share is 0.5; with 100 days
  // left 100 / 30 is cut to 1, and after the end the share is 0.
  const start = Math.max(Date.parse(startTime), end - 30 * day);
  return Math.min(1, Math.max(0, (end - now) / (end - start)));
};

/**
 * Despite the name the unit stays the same; the amount is rounded to two decimals, so 3.333
 * becomes 3.33.
 */
const inCents = (amount: number) => Math.round(amount * 100) / 100;

const proration = (request: OperatorRequest) => {
  const {account, subscription, currency, price} = subscriptionInQuery(request);
  const target = productById(request.query.get('productId') ?? '');
  if (!target) {
    throw notFound(`No product ${request.query.get('productId')}`);
  }
  const {run} = request;
  const share = unusedShare(subscription, run.now());
  const code = request.query.get('code') ?? undefined;
  let targetPrice = target.price[currency];
  // The code is checked and lowers the target's price, but it is not redeemed by this preview.
  if (code !== undefined) {
    const voucher = voucherByCode(code, run.redeemedVouchers, account.id);
    checkVoucherFits(voucher, target, orderOf(account, String(subscription.orderId)));
    targetPrice = discounted(voucher, targetPrice).amount;
  }
  // Going from 10 to 16 with half the period left costs 3; going from 16 to 10 gives -3. The
  // period itself keeps its dates.
  const prorationAmount = inCents((targetPrice - price) * share);
  const details = {
    userSubscriptionId: subscription.id,
    targetProductId: target.id,
    prorationAmount,
    code,
    originalBillingPeriodStart: subscription.startTime,
    originalBillingPeriodEnd: subscription.endTime,
    targetBillingPeriodStart: subscription.startTime,
    targetBillingPeriodEnd: subscription.endTime,
  };
  return {
    prorationAmount,
    prorationPreviewToken: previewToken(run, account, 'change preview', details),
  };
};

const unsubscribePreview = (request: OperatorRequest) => {
  const {account, subscription, currency, price} = subscriptionInQuery(request);
  const {run} = request;
  // The refund is the unused share of the list price: 12 with a quarter left gives 3. The last
  // payment is the latest in the list, whatever its status, or null if there is none.
  return {
    unsubscribePreviewToken: previewToken(run, account, 'end preview', {
      userSubscriptionId: subscription.id,
      productId: subscription.productId,
      paymentSystem: paymentMethodOf(account, subscription).paymentSystem,
      lastPaymentId:
        account.payments.findLast(({userSubscriptionId}) => userSubscriptionId === subscription.id)?.id ??
        null,
      billingPeriodStart: subscription.startTime,
      billingPeriodEnd: subscription.endTime,
      amountToRefund: inCents(price * unusedShare(subscription, run.now())),
      currency,
    }),
  };
};

const subscriptionPayments = (request: OperatorRequest) => {
  const account = accountOf(request);
  // Null means the payments of all the account's subscriptions.
  const wanted = request.query.get('userSubscriptionId');
  return account.payments.flatMap(payment => {
    const subscription = account.subscriptions.find(({id: ownId}) => ownId === payment.userSubscriptionId);
    // The check of a new card pays for no period.
    if (!subscription || !payment.period || (wanted !== null && subscription.id !== wanted)) {
      return [];
    }
    // A payment counts as automatic if it succeeded and carries no client secret. Its own period
    // stands beside the subscription's present one, and the two differ for older payments.
    return [
      {
        ...paymentAnswer(account, payment),
        accountId: account.id,
        description: null,
        paymentType: 'SUBSCRIPTION',
        automatic: payment.clientSecret === undefined && payment.status === 'SUCCESS',
        attempts: 1,
        periodStart: payment.period.start,
        periodEnd: payment.period.end,
        immediateUpgrade: payment.immediateUpgrade ?? false,
        discountedAmount: subscription.voucher?.discountedPrice ?? null,
        userSubscription: {
          id: subscription.id,
          amount: payment.amount,
          currency: payment.currency,
          currentPeriodStart: subscription.startTime,
          currentPeriodEnd: subscription.endTime,
          customerPaymentMethod: paymentMethodOf(account, subscription),
          shopProductId: subscription.productId,
          referenceId: payment.orderId,
          referenceType: 'ORDER',
          status: subscription.status,
        },
      },
    ];
  });
};

const changeMethod = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {userSubscriptionId, customerPaymentMethodId} = read(request.json(), {
    userSubscriptionId: text,
    customerPaymentMethodId: id,
  });
  const subscription = account.subscriptions.find(entry => entry.id === userSubscriptionId);
  const method = methodOf(account, customerPaymentMethodId);
  if (!subscription || !method) {
    throw notFound('No such subscription or payment method');
  }
  // Read before the method is overwritten. The confirmed method goes first: if card A was in use
  // and B still awaits confirmation, a change to C must remember A, not B.
  const earlierMethodId = subscription.confirmedMethodId ?? subscription.customerPaymentMethodId;
  subscription.customerPaymentMethodId = method.id;
  const order = orderOf(account, String(subscription.orderId));
  // The subscription has its new method by now, and that is what gets judged here. No bill is
  // touched in this case.
  if (paysByHand(account, subscription)) {
    return {status: 'assigned'};
  }
  // A new card also pays what was left open; there is nothing else to charge it with.
  const isOwed = subscription.status === 'suspended' || subscription.status === 'grace_period';
  // The latest unpaid bill, and only if something is owed; otherwise this stays undefined.
  let bill = account.payments.findLast(
    payment => isOwed && payment.userSubscriptionId === userSubscriptionId && payment.status !== 'SUCCESS',
  );
  if (isOwed && !bill) {
    throw declined('This subscription has nothing to be paid', 'SubscriptionInvalidState');
  }
  if (asksCardHolder(request.run, method.externalId)) {
    // The card holder's answer needs a payment to belong to. If nothing is owed, one of amount 0
    // is made; having no period, it is left out by `subscriptionPayments`.
    if (!bill) {
      if (earlierMethodId !== undefined) {
        subscription.confirmedMethodId = earlierMethodId;
      }
      bill = newPayment(request.run, order, {userSubscriptionId, amount: 0});
      account.payments.push(bill);
    }
    // Whoever was asked about this bill before can still answer.
    bill.clientSecret ??= secretFor(request.run);
    subscription.confirmation = {clientSecret: bill.clientSecret, paymentStatus: 'requires_action'};
    return {status: 'requires_action'};
  }
  // The new card raised no question and nothing is open, so what remains of an earlier unconfirmed
  // change is dropped.
  if (!isOwed) {
    delete subscription.confirmation;
    delete subscription.confirmedMethodId;
  }
  if (bill) {
    finishPayment(request.run, account, bill, declineReason(request.run, method.externalId) === undefined);
  }
  // Read after `finishPayment`, which settles the bill's status. Without a bill the change has
  // succeeded.
  return {status: bill?.status === 'ERROR' ? 'requires_payment_method' : 'succeeded'};
};

export const subscriptionPaymentRoutes: Routes = {
  'GET payments/public/subscription/information': paymentInformation,
  'POST payments/public/subscription/start': startSubscription,
  'GET payments/public/subscription/payments': subscriptionPayments,
  'GET payments/public/subscription/proration-preview': proration,
  'GET payments/public/subscription/unsubscribe-preview': unsubscribePreview,
  'POST payments/public/subscription/change-customer-payment': changeMethod,
  'POST payments/public/subscription/pay-for-billing/{id}': request => {
    const {account, payment} = existingPayment(request);
    const {externalData} = read(request.json(), {externalData: optional(record)});
    // A paid bill is refused before any answer is worked out for it.
    if (payment.status === 'SUCCESS') {
      throw declined('This bill is paid', 'PaymentAlreadyFinished');
    }
    const {run} = request;
    const subscription = account.subscriptions.find(entry => entry.id === payment.userSubscriptionId);
    // If the payment belongs to no subscription this is undefined, and the card answer is taken.
    const isSlip = subscription && paymentMethodOf(account, subscription).type === 'boleto_bancario';
    const adyenResponse = isSlip ? bankSlip(run, payment) : adyenAnswer(run, externalData);
    // Has to happen before the reply is built, so that the reply shows the payment as the answer
    // left it.
    takeAnswer(run, account, payment, adyenResponse.resultCode);
    return {payment: paymentAnswer(account, payment), extraParameters: {adyenResponse}};
  },
};
