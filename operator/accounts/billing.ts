import {isoTime} from '../catalogue/tools.ts';
import {day} from '../catalogue/guide.ts';
import {plans, productById, type Product} from '../catalogue/products.ts';
import type {TestRun} from '../run/TestRun.ts';
import type {Account, Order, Payment, UserSubscription} from './Account.ts';

/** By the calendar: a month from 31 January is the last day of February. */
export const afterPeriod = (from: number, period: string) => {
  const count = (unit: string) => Number(new RegExp(`(\\d+)${unit}`).exec(period)?.[1] ?? 0);
  const end = new Date(from + (count('D') + 7 * count('W')) * day);
  const date = end.getUTCDate();
  end.setUTCMonth(end.getUTCMonth() + count('M') + 12 * count('Y'));
  if (end.getUTCDate() !== date) {
    end.setUTCDate(0);
  }
  return isoTime(end.getTime());
};

/** The bank has answered: the order is settled a moment later. */
export const settleLater = (run: TestRun, order: Order, paid: boolean) => {
  const now = run.now();
  const product = productById(order.productId);
  order.orderStatus = 'PROCESSING_PAYMENT';
  order.settles = {at: now + run.settings.settlementTime, status: paid ? 'DELIVERED' : 'PAYMENT_FAILED'};
  order.availableFrom = isoTime(now);
  if (product?.rental) {
    order.availableTo = afterPeriod(now, product.rental);
  }
};

const planOf = ({productId}: {productId: number}) => productById(productId)?.plan;

/** Ordered through Adyen, and not started yet. */
export const isOnlyOrdered = (account: Account, {orderId, customerPaymentMethodId}: UserSubscription) =>
  customerPaymentMethodId === undefined &&
  account.orders.some(
    ({id, paymentMethodId, amount}) => id === orderId && paymentMethodId === 'adyen' && amount > 0,
  );

/** What cost nothing, or was never paid, gives way to a subscription to the same plan. */
const replaceOthers = (account: Account, subscription: UserSubscription) => {
  account.subscriptions = account.subscriptions.filter(
    other => planOf(other)?.id !== planOf(subscription)?.id || !isOnlyOrdered(account, other),
  );
  for (const other of account.subscriptions) {
    const order = account.orders.find(({id}) => id === other.orderId);
    const givesWay = order?.amount === 0 || other.status === 'suspended';
    if (other.id !== subscription.id && planOf(other)?.id === planOf(subscription)?.id && givesWay) {
      other.status = 'cancelled';
    }
  }
};

/** The paid plan begins; a first subscription to a plan with a trial begins with it. */
export const beginSubscription = (
  run: TestRun,
  account: Account,
  order: Order,
  {plan}: Product,
  details: Partial<UserSubscription> = {},
): UserSubscription => {
  const now = run.now();
  const trial = plans.find(({id}) => id === plan?.id)?.trialPeriod;
  const isFirst = !account.subscriptions.some(
    own => own.orderId !== order.id && planOf(own)?.id === plan?.id,
  );
  const subscription: UserSubscription = {
    id: order.userSubscriptionId ?? `us-${order.id}`,
    status: 'active',
    productId: order.productId,
    orderId: order.id,
    startTime: isoTime(now),
    endTime: afterPeriod(now, isFirst && trial ? trial : (plan?.billingPeriod ?? 'P1M')),
    revoked: false,
    trialNow: isFirst && trial !== undefined,
    ...details,
  };
  account.subscriptions = [...account.subscriptions.filter(({id}) => id !== subscription.id), subscription];
  if (subscription.status === 'active') {
    replaceOthers(account, subscription);
  }
  return subscription;
};

/** Once the bank's time has passed, its answer stands. */
const settleOrders = ({orders}: Account, now: number) => {
  for (const order of orders) {
    if (order.settles && order.settles.at <= now) {
      order.orderStatus = order.settles.status;
      delete order.settles;
    }
  }
};

export const newPayment = (run: TestRun, order: Order, details: Partial<Payment> = {}): Payment => ({
  id: run.nextId(),
  orderId: order.id,
  paymentMethodId: order.paymentMethodId,
  amount: order.amount,
  currency: order.currency,
  creationDate: isoTime(run.now()),
  status: 'IN_PROGRESS',
  ...details,
});

/** Enters a payment; one that has succeeded at once is charged. */
export const addPayment = (run: TestRun, account: Account, payment: Payment) => {
  account.payments.push(payment);
  if (payment.status === 'SUCCESS') {
    charge(run, payment);
  }
  return payment;
};

const charge = (run: TestRun, {orderId, amount, currency}: Payment) => {
  if (amount > 0) {
    run.charges.push({orderId, amount, currency});
  }
};

/** What a period costs that begins then. */
export const priceOfPeriod = ({voucher}: UserSubscription, order: Order, start: string) =>
  voucher && (voucher.discountedUntil === null || start < voucher.discountedUntil)
    ? voucher.discountedPrice
    : order.amount;

/** These cannot be charged: the customer pays for each period himself. */
export const paysByHand = (account: Account, {customerPaymentMethodId}: UserSubscription) =>
  account.paymentMethods.some(
    ({id, type}) => id === customerPaymentMethodId && (type === 'boleto_bancario' || type === 'maestro'),
  );

/** How long before the next period its bill is written for those who pay by hand. */
const notice = 7 * day;
const grace = 3 * day;

/** Bills the next period when its time has come; true when it has been paid and has begun. */
const renew = (run: TestRun, account: Account, subscription: UserSubscription) => {
  const now = run.now();
  const end = Date.parse(subscription.endTime);
  const byHand = paysByHand(account, subscription);
  if (now < end - (byHand ? notice : 0)) {
    return false;
  }
  const orderId = subscription.changeToOrderId ?? subscription.orderId;
  const order = account.orders.find(({id}) => id === orderId);
  const plan = order && planOf(order);
  if (!plan || plan.nonRecurring || subscription.revoked || order.paymentMethodId === 'voucher') {
    subscription.status = now < end ? subscription.status : 'cancelled';
    return false;
  }
  const period = {start: subscription.endTime, end: afterPeriod(end, plan.billingPeriod)};
  let bill = account.payments.find(
    payment => payment.userSubscriptionId === subscription.id && payment.period?.start === period.start,
  );
  if (!bill && order.amount > 0) {
    const status = byHand ? 'PENDING' : 'SUCCESS';
    const amount = priceOfPeriod(subscription, order, period.start);
    bill = addPayment(
      run,
      account,
      newPayment(run, order, {userSubscriptionId: subscription.id, period, status, amount}),
    );
  }
  if (now < end) {
    return false;
  }
  if (bill && bill.status !== 'SUCCESS') {
    subscription.status = now < end + grace ? 'grace_period' : 'suspended';
    return false;
  }
  const until = subscription.voucher?.discountedUntil;
  if (until && until <= period.start) {
    delete subscription.voucher;
  }
  delete subscription.changeToOrderId;
  const {id, productId} = order;
  const {start: startTime, end: endTime} = period;
  Object.assign(subscription, {
    status: 'active',
    orderId: id,
    productId,
    startTime,
    endTime,
    trialNow: false,
  });
  return true;
};

/** Brings a customer's affairs up to the present. */
export const catchUp = (run: TestRun, account: Account) => {
  settleOrders(account, run.now());
  for (const subscription of account.subscriptions) {
    while (['active', 'grace_period'].includes(subscription.status) && renew(run, account, subscription)) {
      // One period after the other, until the present one.
    }
  }
};

export const isOrderCancelled = (account: Account, {orderId}: Payment) =>
  account.orders.some(({id, orderStatus}) => id === orderId && orderStatus === 'CANCELED');

/** Another payment has paid the same period of a subscription: there is one invoice for it. */
const isPeriodPaid = ({payments}: Account, {userSubscriptionId, orderId, period}: Payment) =>
  userSubscriptionId !== undefined &&
  period !== undefined &&
  payments.some(
    other =>
      other.status === 'SUCCESS' &&
      other.userSubscriptionId === userSubscriptionId &&
      other.orderId === orderId &&
      other.period?.start.slice(0, 10) === period?.start.slice(0, 10),
  );

/** What happens when the money for a payment has arrived, or has been refused. None is taken twice, or for a cancelled order. */
export const finishPayment = (run: TestRun, account: Account, payment: Payment, paid: boolean) => {
  if (payment.status === 'SUCCESS') {
    return;
  }
  delete payment.isUndecided;
  if (isOrderCancelled(account, payment) || isPeriodPaid(account, payment)) {
    payment.status = 'ERROR';
    return;
  }
  payment.status = paid ? 'SUCCESS' : 'ERROR';
  if (paid) {
    charge(run, payment);
  }
  const order = account.orders.find(({id}) => id === payment.orderId);
  const subscription = account.subscriptions.find(({id}) => id === payment.userSubscriptionId);
  if (!order || !subscription || subscription.status === 'cancelled') {
    return;
  }
  if (order.orderStatus !== 'DELIVERED') {
    order.orderStatus = paid ? 'DELIVERED' : 'PAYMENT_FAILED';
  }
  if (!payment.period && subscription.confirmation?.clientSecret !== payment.clientSecret) {
    // Another card has taken the place of the one that was checked.
    return;
  }
  if (!paid && subscription.confirmedMethodId !== undefined) {
    subscription.customerPaymentMethodId = subscription.confirmedMethodId;
    delete subscription.confirmation;
  }
  delete subscription.confirmedMethodId;
  if (paid) {
    subscription.status = 'active';
    delete subscription.confirmation;
    // A Maestro card is known to Adyen from its first payment on.
    const method = account.paymentMethods.find(({id}) => id === subscription.customerPaymentMethodId);
    if (method?.type === 'maestro') {
      method.externalId ??= `adyen-${method.id}`;
    }
    replaceOthers(account, subscription);
    catchUp(run, account);
  } else if (subscription.confirmation) {
    subscription.confirmation.paymentStatus = 'requires_payment_method';
  }
};
