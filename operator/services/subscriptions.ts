import type {Account, Order, UserSubscription} from '../accounts/Account.ts';
import {addPayment, newPayment, paysByHand} from '../accounts/billing.ts';
import {createToken, readToken} from '../accounts/tokens.ts';
import {redeemForPlan} from '../accounts/vouchers.ts';
import {currencies, plans, productById, products, type Plan} from '../catalogue/products.ts';
import {isoTime, without} from '../catalogue/tools.ts';
import {localized} from '../cms/localized.ts';
import {badRequest, notFound} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {flag, id, number, oneOf, optional, read, text} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';
import {orderAnswer, orderOf} from './orders.ts';
import {existingProduct, productAnswer} from './products.ts';
import {accountOf} from './session.ts';

const planAnswer = (run: TestRun, {id: planId, name, description, trialPeriod}: Plan) =>
  localized(run.language, {
    id: planId,
    name,
    description,
    mainSubscription: planId === 'main',
    gracePeriod: 'P3D',
    suspensionPeriod: 'P30D',
    ...(trialPeriod === undefined ? {} : {trialPeriod}),
    products: products.filter(({plan}) => plan?.id === planId).map(product => productAnswer(run, product)),
  });

const planOf = ({productId}: {productId: number}) => {
  const plan = plans.find(({id: planId}) => planId === productById(productId)?.plan?.id);
  if (!plan) {
    throw new Error(`Product ${productId} is no plan`);
  }
  return plan;
};

const subscriptionAnswer = (
  run: TestRun,
  account: Account,
  subscription: UserSubscription,
  allProducts = true,
) => {
  const order = account.orders.find(({id: orderId}) => orderId === subscription.orderId);
  const product = productById(subscription.productId);
  if (!order || !product) {
    throw new Error(`${subscription.id} has no order or no product`);
  }
  const plan = planAnswer(run, planOf(subscription));
  return {
    ...without(subscription, 'customerPaymentMethodId', 'confirmation', 'confirmedMethodId'),
    nonRecurring: product.plan?.nonRecurring ?? false,
    trial: subscription.trialNow,
    subscription: allProducts ? plan : {...plan, products: [productAnswer(run, product)]},
    order: orderAnswer(order),
  };
};

const ownSubscription = (account: Account, subscriptionId: string) => {
  const subscription = account.subscriptions.find(entry => entry.id === subscriptionId);
  if (!subscription) {
    throw notFound(`No subscription ${subscriptionId}`);
  }
  return subscription;
};

const subscriptionByPath = (request: OperatorRequest) =>
  ownSubscription(accountOf(request), request.param('id'));

const upgrade = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {run} = request;
  const body = read(request.json(), {
    productId: id,
    userSubscriptionId: text,
    offeredPrice: number,
    currency: oneOf(...currencies),
    immediateUpgrade: flag,
    prorationPreviewToken: optional(text),
  });
  const subscription = ownSubscription(account, body.userSubscriptionId);
  const product = existingProduct(body.productId);
  const before = orderOf(account, String(subscription.orderId));
  if (
    subscription.status === 'cancelled' ||
    (body.immediateUpgrade && subscription.productId === product.id) ||
    product.plan?.id !== planOf(subscription).id ||
    product.price[body.currency] !== body.offeredPrice
  ) {
    throw badRequest('No such change', 'UpgradeError');
  }
  const preview = body.immediateUpgrade
    ? readToken(body.prorationPreviewToken, 'change preview', run.now())
    : undefined;
  if (body.immediateUpgrade && !preview) {
    throw badRequest('The preview has expired', 'TimeoutBetweenProrationAndUpgrade');
  }
  if (preview && (preview.userSubscriptionId !== subscription.id || preview.targetProductId !== product.id)) {
    throw badRequest('The preview was for another change', 'GeneralBadRequestError');
  }
  const order: Order = {
    id: run.nextId(),
    productId: product.id,
    productName: product.title,
    paymentMethodId: before.paymentMethodId,
    currency: body.currency,
    amount: body.offeredPrice,
    creationDate: isoTime(run.now()),
    orderStatus: 'DELIVERED',
    userSubscriptionId: subscription.id,
  };
  account.orders.push(order);
  if (preview) {
    subscription.productId = product.id;
    subscription.orderId = order.id;
    if (typeof preview.code === 'string') {
      const from = Date.parse(subscription.endTime);
      subscription.voucher = redeemForPlan(run, account, preview.code, {product, order, from}).voucher;
    }
    const amount = Number(preview.prorationAmount);
    if (amount > 0) {
      const {id: userSubscriptionId, startTime: start, endTime: end} = subscription;
      const status = paysByHand(account, subscription) ? 'PENDING' : 'SUCCESS';
      const period = {start, end};
      addPayment(
        run,
        account,
        newPayment(run, order, {userSubscriptionId, amount, period, status, immediateUpgrade: true}),
      );
    }
  } else {
    subscription.changeToOrderId = order.id;
  }
  return subscriptionAnswer(run, account, subscription);
};

export const previewToken = (
  run: TestRun,
  account: Account,
  use: 'change preview' | 'end preview',
  claims: Record<string, unknown>,
) =>
  createToken({
    ...claims,
    use,
    accountId: account.id,
    session: '',
    exp: Math.floor(run.now() / 1000) + 600,
    expiryDate: isoTime(run.now() + 600_000),
  });

const unsubscribe = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {unsubscribePreviewToken} = read(request.json(), {unsubscribePreviewToken: text});
  const claims = readToken(unsubscribePreviewToken, 'end preview', request.run.now());
  if (!claims) {
    throw badRequest('The preview has expired', 'GeneralBadRequestError');
  }
  const subscription = ownSubscription(account, String(claims.userSubscriptionId));
  subscription.status = 'cancelled';
  subscription.endTime = isoTime(request.run.now());
  return subscriptionAnswer(request.run, account, subscription);
};

const redeemOnSubscription = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {run} = request;
  const subscription = subscriptionByPath(request);
  const {voucherCode} = read(request.json(), {voucherCode: text});
  const order = orderOf(account, String(subscription.orderId));
  const product = existingProduct(String(subscription.productId));
  const from = Date.parse(subscription.endTime);
  subscription.voucher = redeemForPlan(run, account, voucherCode, {product, order, from}).voucher;
  return {voucher: subscription.voucher};
};

const userSubscriptions = (request: OperatorRequest) => {
  const account = accountOf(request);
  const planId = request.query.get('subscriptionId');
  const all = request.query.get('allProducts') === 'true' || planId === null;
  return account.subscriptions
    .filter(subscription => planId === null || planOf(subscription).id === planId)
    .map(subscription => subscriptionAnswer(request.run, account, subscription, all));
};

const setRevoked = (revoked: boolean) => (request: OperatorRequest) => {
  const subscription = subscriptionByPath(request);
  if (subscription.status === 'cancelled') {
    throw badRequest('This subscription has ended', 'SubscriptionInvalidState');
  }
  subscription.revoked = revoked;
  // There is no paid period left to wait for.
  subscription.status = revoked && subscription.status === 'suspended' ? 'cancelled' : subscription.status;
  return subscriptionAnswer(request.run, accountOf(request), subscription);
};

export const subscriptionRoutes: Routes = {
  'GET subscriptions/public': request => plans.map(plan => planAnswer(request.run, plan)),
  'GET subscriptions/public/{id}': request => {
    const plan = plans.find(({id: planId}) => planId === request.param('id'));
    if (!plan) {
      throw notFound(`No plan ${request.param('id')}`);
    }
    return planAnswer(request.run, plan);
  },
  'GET subscriptions/public/user/subscriptions': userSubscriptions,
  'PATCH subscriptions/public/user/subscription/{id}': redeemOnSubscription,
  'PATCH subscriptions/public/user/revoke/{id}': setRevoked(true),
  'PATCH subscriptions/public/user/restore/{id}': setRevoked(false),
  'PATCH subscriptions/public/user/unsubscribe': unsubscribe,
  'POST subscriptions/public/user/upgrade': upgrade,
};
