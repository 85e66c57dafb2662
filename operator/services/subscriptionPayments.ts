import type {Account, Order, UserSubscription} from '../accounts/Account.ts';
import {beginSubscription, finishPayment, newPayment} from '../accounts/billing.ts';
import {checkVoucherFits, discounted, voucherByCode} from '../accounts/vouchers.ts';
import {day} from '../catalogue/guide.ts';
import {productById} from '../catalogue/products.ts';
import {badRequest, declined, notFound} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {id, isRecord, number, oneOf, optional, read, record, text} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';
import {asksCardHolder, declineReason} from './bank.ts';
import {accountOf} from './session.ts';
import {orderOf} from './orders.ts';
import {previewToken} from './subscriptions.ts';
import {adyenAnswer, existingPayment, methodOf, paymentAnswer, secretFor} from './payments.ts';

/** The cash counter has no stored method; its payments show one all the same. */
const atCounter = {id: 1, type: 'oxxo', paymentSystem: 'spinpro', externalId: null} as const;

const paymentMethodOf = (account: Account, subscription: UserSubscription) =>
  methodOf(account, subscription.customerPaymentMethodId) ?? atCounter;

const startedStatus = ({status, confirmation}: UserSubscription, paysAtCounter: boolean) => {
  if (status === 'cancelled') {
    return 'CANCELED';
  }
  if (confirmation?.paymentStatus === 'requires_payment_method') {
    return 'ERROR';
  }
  return status !== 'suspended'
    ? 'STARTED'
    : confirmation || paysAtCounter
      ? 'CREATION_INCOMPLETE'
      : 'UNPAID';
};

const paymentInformation = (request: OperatorRequest) => {
  const account = accountOf(request);
  return account.subscriptions.flatMap(subscription => {
    const order = account.orders.find(entry => entry.id === subscription.orderId);
    if (order?.paymentMethodId === 'voucher') {
      return [];
    }
    const method = paymentMethodOf(account, subscription);
    return [
      {
        userSubscriptionId: subscription.id,
        paymentSystem: method.paymentSystem,
        customerPaymentMethodId: method.id,
        customerPaymentMethodType: method.type,
        status: startedStatus(subscription, method === atCounter),
        extraParameters: subscription.confirmation ?? {paymentStatus: 'succeeded'},
      },
    ];
  });
};

const withVoucher = (request: OperatorRequest, account: Account, order: Order, code: string | undefined) => {
  const product = productById(order.productId);
  if (code === undefined || !product) {
    return {};
  }
  const voucher = voucherByCode(code, request.run.redeemedVouchers, account.id);
  checkVoucherFits(voucher, product, order);
  request.run.redeemedVouchers.add(`${account.id} ${code.toUpperCase()}`);
  return {voucher: {code, discountedPrice: discounted(voucher, order.amount).amount, discountedUntil: null}};
};

const startAtCounter = (run: TestRun, account: Account, order: Order) => {
  const product = productById(order.productId);
  if (!product) {
    throw notFound(`No product ${order.productId}`);
  }
  const subscription = beginSubscription(run, account, order, product, {
    status: 'suspended',
    trialNow: false,
  });
  account.payments.push(
    newPayment(run, order, {
      userSubscriptionId: subscription.id,
      gateway: {reference: String(93_000_000_000_000 + order.id)},
    }),
  );
  return {userSubscriptionId: subscription.id, status: 'CREATION_INCOMPLETE', referenceId: order.id};
};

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
  if (!product?.plan || order.orderStatus !== 'PENDING_PAYMENT' || String(product.id) !== body.productId) {
    throw badRequest('This order starts no subscription', 'OrderInvalidState');
  }
  if (body.paymentMethodId === 'spinpro') {
    return startAtCounter(run, account, order);
  }
  const method = methodOf(account, body.customerPaymentMethodId);
  if (!method) {
    throw badRequest('A stored payment method is needed', 'CustomerPaymentMethodNotFound');
  }
  const reason = declineReason(run, method.externalId);
  if (reason !== undefined) {
    order.orderStatus = 'PAYMENT_FAILED';
    throw declined('Your card was declined.', `StripeSubscription_${reason}`);
  }
  const adyenResponse = body.paymentMethodId === 'adyen' ? adyenAnswer(run, body.extraParameters) : undefined;
  const mustConfirm = asksCardHolder(run, method.externalId) || adyenResponse?.action !== undefined;
  const clientSecret = secretFor(run);
  const subscription = beginSubscription(run, account, order, product, {
    customerPaymentMethodId: method.id,
    ...withVoucher(request, account, order, body.code),
    ...(mustConfirm
      ? {status: 'suspended', confirmation: {clientSecret, paymentStatus: 'requires_action'}}
      : {}),
  });
  const payment = newPayment(run, order, {userSubscriptionId: subscription.id, clientSecret});
  account.payments.push(payment);
  if (!mustConfirm) {
    finishPayment(run, account, payment, true);
  }
  return {
    userSubscriptionId: subscription.id,
    status: mustConfirm ? 'CREATION_INCOMPLETE' : 'STARTED',
    referenceId: order.id,
    ...(adyenResponse ? {subscription: adyenResponse} : {}),
  };
};

const subscriptionInQuery = (request: OperatorRequest) => {
  const account = accountOf(request);
  const subscriptionId = text(request.query.get('userSubscriptionId'), 'userSubscriptionId');
  const subscription = account.subscriptions.find(entry => entry.id === subscriptionId);
  const product = subscription && productById(subscription.productId);
  if (!subscription || !product) {
    throw notFound(`No subscription ${subscriptionId}`);
  }
  return {account, subscription, product, price: product.price[request.run.currency]};
};

/** The part of the period that is still to come. */
const unusedShare = ({startTime, endTime}: UserSubscription, now: number) => {
  const end = Date.parse(endTime);
  const start = Math.max(Date.parse(startTime), end - 30 * day);
  return Math.min(1, Math.max(0, (end - now) / (end - start)));
};

const inCents = (amount: number) => Math.round(amount * 100) / 100;

const proration = (request: OperatorRequest) => {
  const {account, subscription, price} = subscriptionInQuery(request);
  const target = productById(request.query.get('productId') ?? '');
  if (!target) {
    throw notFound(`No product ${request.query.get('productId')}`);
  }
  const {run} = request;
  const share = unusedShare(subscription, run.now());
  const period = {
    originalBillingPeriodStart: subscription.startTime,
    originalBillingPeriodEnd: subscription.endTime,
    targetBillingPeriodStart: subscription.startTime,
    targetBillingPeriodEnd: subscription.endTime,
  };
  return {
    prorationAmount: inCents((target.price[run.currency] - price) * share),
    prorationPreviewToken: previewToken(run, account, period),
  };
};

const unsubscribePreview = (request: OperatorRequest) => {
  const {account, subscription, price} = subscriptionInQuery(request);
  const {run} = request;
  return {
    unsubscribePreviewToken: previewToken(run, account, {
      userSubscriptionId: subscription.id,
      productId: subscription.productId,
      paymentSystem: paymentMethodOf(account, subscription).paymentSystem,
      lastPaymentId:
        account.payments.findLast(({userSubscriptionId}) => userSubscriptionId === subscription.id)?.id ??
        null,
      billingPeriodStart: subscription.startTime,
      billingPeriodEnd: subscription.endTime,
      amountToRefund: inCents(price * unusedShare(subscription, run.now())),
      currency: run.currency,
    }),
  };
};

const subscriptionPayments = (request: OperatorRequest) => {
  const account = accountOf(request);
  const wanted = request.query.get('userSubscriptionId');
  return account.payments.flatMap(payment => {
    const subscription = account.subscriptions.find(({id: ownId}) => ownId === payment.userSubscriptionId);
    if (!subscription || (wanted !== null && subscription.id !== wanted)) {
      return [];
    }
    return [
      {
        ...paymentAnswer(account, payment),
        accountId: account.id,
        description: payment.description ?? null,
        paymentType: 'SUBSCRIPTION',
        automatic: false,
        attempts: 1,
        periodStart: subscription.startTime,
        periodEnd: subscription.endTime,
        immediateUpgrade: false,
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
  subscription.customerPaymentMethodId = method.id;
  const order = account.orders.find(entry => entry.id === subscription.orderId);
  if (asksCardHolder(request.run, method.externalId) && order) {
    const clientSecret = secretFor(request.run);
    subscription.confirmation = {clientSecret, paymentStatus: 'requires_action'};
    account.payments.push(newPayment(request.run, order, {userSubscriptionId, clientSecret}));
    return {status: 'requires_action'};
  }
  // A new card also pays what was left open.
  if (subscription.status === 'suspended') {
    subscription.status = 'active';
    subscription.endTime = new Date(request.run.now() + 30 * day).toISOString();
  }
  return {status: 'succeeded'};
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
    if (!isRecord(request.json())) {
      throw badRequest('The body must be an object');
    }
    const adyenResponse = adyenAnswer(request.run);
    finishPayment(request.run, account, payment, adyenResponse.resultCode === 'Authorised');
    return {payment: paymentAnswer(account, payment), extraParameters: {adyenResponse}};
  },
};
