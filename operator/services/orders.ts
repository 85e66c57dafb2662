/*
 * Sells products and keeps the orders of an account: it creates, processes, lists and cancels
 * them, and redeems vouchers. An order normally starts as PENDING_PAYMENT, is paid elsewhere, and
 * is settled once the client asks to process it. Free plans and vouchers skip payment and are
 * DELIVERED at once. Each handler makes its checks before it changes the account, so a refused
 * request leaves no half-made order. Answers that contain an order pass through orderAnswer.
 */
import type {Account, Order} from '../accounts/Account.ts';
import {afterPeriod, beginSubscription, settleLater} from '../accounts/billing.ts';
import {accessTo, ownedOrders} from '../accounts/entitlement.ts';
import {giveBackVoucher, isKnownCode, voucherByCode} from '../accounts/vouchers.ts';
import {assetByUid} from '../catalogue/catalogue.ts';
import {currencies, productsOf, type Product} from '../catalogue/products.ts';
import {isoTime, without} from '../catalogue/tools.ts';
import {badRequest, conflict, forbidden, notFound, Refusal} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {id, number, oneOf, optional, positive, read, text} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';
import {existingProduct, methodsFor} from './products.ts';
import {accountOf, accountOrGuest} from './session.ts';

/**
 * Strips the fields that only the server uses, and sends null for a missing title or subscription
 * so that both keys are present in the answer.
 */
export const orderAnswer = (order: Order) => ({
  ...without(order, 'settles', 'availableFrom', 'availableTo'),
  assetUid: order.assetUid ?? null,
  userSubscriptionId: order.userSubscriptionId ?? null,
});

const checkTradeLocation = ({settings}: TestRun) => {
  // Any setting other than allowed or abroad is reported as a proxy.
  if (settings.location !== 'allowed') {
    throw settings.location === 'abroad'
      ? forbidden('Nothing is sold where you are', 'LocationNotAllowed')
      : forbidden('Nothing is sold through a proxy', 'AnonymousProxyNotAllowed');
  }
};

const checkAsset = (
  request: OperatorRequest,
  account: Account,
  product: Product,
  assetUid: string | undefined,
) => {
  // A plan is not tied to one title, so there is nothing to compare and any assetUid is ignored.
  if (product.plan) {
    return;
  }
  const asset = assetUid === undefined ? undefined : assetByUid(assetUid);
  if (!asset || !productsOf(asset).includes(product)) {
    throw badRequest('This product does not sell this title', 'ProductNotForAsset');
  }
  const {status, availableTo} = accessTo(account, asset, request.run.now());
  // Access with an end is a rental, and it does not stand in the way of buying the title for good.
  // Someone who rents a film until tomorrow may purchase it now, but renting it again, or buying a
  // title held without an end, is a conflict.
  const keepsRental = product.purchase && availableTo !== undefined;
  if (status !== 'unavailable' && !keepsRental) {
    throw conflict('The title is there already', 'AlreadyAcquired');
  }
};

const createOrder = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {run} = request;
  const body = read(request.json(), {
    productId: id,
    assetUid: optional(text),
    paymentMethodId: text,
    offeredPrice: number,
    currency: oneOf(...currencies),
  });
  const product = existingProduct(body.productId);
  checkTradeLocation(run);
  if (!methodsFor(run, product).includes(body.paymentMethodId)) {
    throw badRequest(`Payment method ${body.paymentMethodId} is not offered`, 'PaymentMethodNotSupported');
  }
  // The client sends the price it has shown, and the order goes ahead only if the catalogue has
  // exactly that price in that currency.
  if (product.price[body.currency] !== body.offeredPrice) {
    throw badRequest('The price has changed', 'PriceMismatch');
  }
  checkAsset(request, account, product, body.assetUid);
  // The id is taken first because a plan's order derives its subscription id from it: order 12
  // carries us-12 before it is paid.
  const orderId = run.nextId();
  const order: Order = {
    id: orderId,
    productId: product.id,
    productName: (product.plan ? undefined : assetByUid(body.assetUid ?? '')?.title) ?? product.title,
    paymentMethodId: body.paymentMethodId,
    currency: body.currency,
    amount: body.offeredPrice,
    creationDate: isoTime(run.now()),
    orderStatus: 'PENDING_PAYMENT',
    ...(product.plan ? {userSubscriptionId: `us-${orderId}`} : {}),
    ...(body.assetUid === undefined || product.plan ? {} : {assetUid: body.assetUid}),
  };
  account.orders.push(order);
  // There is nothing to pay for a free plan, so it begins here and never goes through
  // processOrder. Plans paid by other methods than Adyen get no subscription at this point.
  if (product.plan && order.amount === 0) {
    order.orderStatus = 'DELIVERED';
    beginSubscription(run, account, order, product);
  } else if (product.plan && order.paymentMethodId === 'adyen') {
    // Adyen's form asks about the subscription before it stores a method for it.
    beginSubscription(run, account, order, product, {status: 'suspended'});
  }
  return orderAnswer(order);
};

export const orderOf = (account: Account, orderId: string) => {
  // The id comes from the path as text, while orders hold numbers. Only this account's orders are
  // searched, so another customer's order is not found.
  const order = account.orders.find(entry => String(entry.id) === orderId);
  if (!order) {
    throw notFound(`No order ${orderId}`, 'OrderNotFound');
  }
  return order;
};

const processOrder = (request: OperatorRequest) => {
  const account = accountOf(request);
  const order = orderOf(account, request.param('id'));
  const payments = account.payments.filter(({orderId}) => orderId === order.id);
  // One successful payment counts even if a later attempt failed: ERROR, SUCCESS, ERROR gives
  // SUCCESS. Without a success the last attempt decides.
  const payment = payments.find(({status}) => status === 'SUCCESS') ?? payments.at(-1);
  if (order.orderStatus !== 'PENDING_PAYMENT' || !payment) {
    throw badRequest('Nothing has been paid for this order', 'OrderInvalidState');
  }
  const isPaid = payment.status === 'SUCCESS';
  // An undecided payment leaves the order pending and is no error, so the client can ask again. A
  // failed one is settled too, with isPaid false.
  if (!payment.isUndecided) {
    settleLater(request.run, order, isPaid);
  }
  return orderAnswer(order);
};

const page = <T>(items: T[], {query}: OperatorRequest) => {
  const size = positive(query, 'size', 10);
  // Pages count from 1, so page 2 of the default size starts at index 10.
  const start = (positive(query, 'page', 1) - 1) * size;
  return {content: items.slice(start, start + size), totalElements: items.length};
};

const library = (request: OperatorRequest) => {
  const type = request.query.get('assetAccessType');
  const wanted = type === null ? undefined : oneOf('bought', 'rented')(type, 'assetAccessType');
  // An end of access is what marks a rental: rented keeps orders that have availableTo, bought
  // keeps those without it. The newest access comes first.
  const owned = ownedOrders(accountOf(request), request.run.now())
    .filter(({availableTo}) => wanted === undefined || (wanted === 'rented') === (availableTo !== undefined))
    .toSorted((a, b) => (b.availableFrom ?? '').localeCompare(a.availableFrom ?? ''));
  return page(
    owned.map(({assetUid}) => ({assetUid})),
    request,
  );
};

const orders = (request: OperatorRequest) => {
  const account = accountOf(request);
  const status = request.query.get('orderStatus');
  // Times in ISO form sort as text. Orders made at the same moment fall back to the higher id,
  // which keeps the order of pages steady. A status that no order has gives an empty list.
  const found = account.orders
    .filter(({orderStatus}) => status === null || orderStatus === status)
    .toSorted((a, b) => b.creationDate.localeCompare(a.creationDate) || b.id - a.id);
  return page(found.map(orderAnswer), request);
};

const redeemVoucher = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {run} = request;
  checkTradeLocation(run);
  // Codes are compared in capitals, and the same form is recorded as redeemed below, so a code
  // typed in small letters is the same code.
  const code = request.param('code').toUpperCase();
  if (!isKnownCode(code)) {
    throw new Refusal(422, 'There is no such code', {message: 'There is no such code'});
  }
  const {assetUid, discountType, productIds, discountedBillings} = voucherByCode(
    code,
    run.redeemedVouchers,
    account.id,
  );
  const product = existingProduct(String(productIds[0]));
  // Without a title only a product_gift_code can be redeemed here. The refusal comes before the
  // code is recorded, so it stays usable for a purchase.
  if (assetUid === undefined && discountType !== 'product_gift_code') {
    throw badRequest('This code lowers a price, it buys nothing by itself', 'VoucherNotApplicableForProduct');
  }
  const now = run.now();
  // The order costs nothing and is delivered at once. It ends only if the product has a rental
  // period, counted from now.
  const order: Order = {
    id: run.nextId(),
    productId: product.id,
    productName: product.title,
    paymentMethodId: 'voucher',
    currency: run.currency,
    amount: 0,
    creationDate: isoTime(now),
    orderStatus: 'DELIVERED',
    availableFrom: isoTime(now),
    ...(assetUid === undefined ? {} : {assetUid}),
    ...(product.rental === undefined ? {} : {availableTo: afterPeriod(now, product.rental)}),
  };
  account.orders.push(order);
  // Account and code together form the entry, so one customer's use of a code is recorded apart
  // from another's. The set is the one voucherByCode receives above.
  run.redeemedVouchers.add(`${account.id} ${code}`);
  // A period in ISO 8601 form: three discounted billings give P3M, and a voucher that names none
  // gives one month.
  const period = `P${discountedBillings ?? 1}M`;
  // Only a subscription that itself came from a voucher is prolonged; a paid one for the same
  // product is passed over. orderOf throws for a missing order, so an active subscription to this
  // product must still have its order in the account.
  const earlierGift = account.subscriptions.find(
    ({productId, status, orderId}) =>
      productId === product.id &&
      status === 'active' &&
      orderOf(account, String(orderId)).paymentMethodId === 'voucher',
  );
  if (earlierGift) {
    // Counted from the old end and not from now, so the time left on the first gift is not lost.
    earlierGift.endTime = afterPeriod(Date.parse(earlierGift.endTime), period);
    order.userSubscriptionId = earlierGift.id;
  } else if (product.plan) {
    const {id: userSubscriptionId} = beginSubscription(run, account, order, product, {
      trialNow: false,
      endTime: afterPeriod(now, period),
    });
    order.userSubscriptionId = userSubscriptionId;
  }
  return {productId: product.id, ...(assetUid === undefined ? {} : {assetUid})};
};

export const orderRoutes: Routes = {
  'GET order/public/access/{uid}': request => {
    // Works without a signed-in customer, unlike the other routes here, which call accountOf.
    const account = accountOrGuest(request);
    const asset = assetByUid(request.param('uid'), request.run.settings.stations);
    if (!asset) {
      throw notFound(`No asset ${request.param('uid')}`);
    }
    return accessTo(account, asset, request.run.now());
  },
  'GET order/public/my-library': library,
  'GET order/public/for-account': orders,
  'POST order/public': createOrder,
  'GET order/public/{id}': request => orderAnswer(orderOf(accountOf(request), request.param('id'))),
  'PUT order/public/{id}/process': processOrder,
  'POST order/public/cancel/{id}': request => {
    const order = orderOf(accountOf(request), request.param('id'));
    // An order whose payment failed can still be cancelled, although processOrder no longer
    // accepts it.
    const isOpen = order.orderStatus === 'PENDING_PAYMENT' || order.orderStatus === 'PAYMENT_FAILED';
    // Its money is there: it can only be delivered now.
    const isPaid = accountOf(request).payments.some(
      ({orderId, status}) => orderId === order.id && status === 'SUCCESS',
    );
    if (!isOpen || isPaid) {
      throw badRequest('It is too late to cancel this order', 'OrderInvalidState');
    }
    order.orderStatus = 'CANCELED';
    // Runs only after the checks above, so an order that is already cancelled cannot give its
    // voucher back twice.
    giveBackVoucher(request.run, accountOf(request), order);
    return orderAnswer(order);
  },
  'POST redeem-voucher/public/{code}': redeemVoucher,
};
