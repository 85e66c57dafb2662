import {isoTime} from '../catalogue/tools.ts';
import {day} from '../catalogue/guide.ts';
import {plans, productById, type Product} from '../catalogue/products.ts';
import type {TestRun} from '../run/TestRun.ts';
import type {Account, Order, Payment, UserSubscription} from './Account.ts';

const daysOf = (period: string) => {
  const [, count = '0', unit = 'D'] = /^P(\d+)([DWMY])$/.exec(period) ?? [];
  return Number(count) * ({D: 1, W: 7, M: 30, Y: 365}[unit] ?? 0);
};

export const afterPeriod = (from: number, period: string) => isoTime(from + daysOf(period) * day);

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
  const isFirst = !account.subscriptions.some(({productId}) => productById(productId)?.plan?.id === plan?.id);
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

/** At the end of its period a subscription ends, or is paid again and takes the plan that was chosen meanwhile. */
const renewSubscriptions = (account: Account, now: number) => {
  for (const subscription of account.subscriptions) {
    while (subscription.status === 'active' && Date.parse(subscription.endTime) <= now) {
      const next = account.orders.find(({id}) => id === subscription.changeToOrderId);
      if (next) {
        subscription.orderId = next.id;
        subscription.productId = next.productId;
        delete subscription.changeToOrderId;
      }
      const plan = productById(subscription.productId)?.plan;
      const order = account.orders.find(({id}) => id === subscription.orderId);
      if (!plan || plan.nonRecurring || subscription.revoked || order?.paymentMethodId === 'voucher') {
        subscription.status = 'cancelled';
      } else {
        subscription.startTime = subscription.endTime;
        subscription.endTime = afterPeriod(Date.parse(subscription.endTime), plan.billingPeriod);
        subscription.trialNow = false;
      }
    }
  }
};

/** Brings a customer's affairs up to the present. */
export const catchUp = (account: Account, now: number) => {
  settleOrders(account, now);
  renewSubscriptions(account, now);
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

/** What happens when the money for a payment has arrived, or has been refused. */
export const finishPayment = (run: TestRun, account: Account, payment: Payment, paid: boolean) => {
  payment.status = paid ? 'SUCCESS' : 'ERROR';
  const order = account.orders.find(({id}) => id === payment.orderId);
  const product = order && productById(order.productId);
  const subscription = account.subscriptions.find(({id}) => id === payment.userSubscriptionId);
  if (!order || !product || !subscription) {
    return;
  }
  order.orderStatus = paid ? 'DELIVERED' : 'PAYMENT_FAILED';
  if (paid) {
    subscription.status = 'active';
    delete subscription.confirmation;
  } else if (subscription.confirmation) {
    subscription.confirmation.paymentStatus = 'requires_payment_method';
  }
};
