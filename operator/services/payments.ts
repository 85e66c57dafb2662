import type {Account, CustomerPaymentMethod, Payment} from '../accounts/Account.ts';
import {finishPayment, newPayment} from '../accounts/billing.ts';
import {without} from '../catalogue/tools.ts';
import {badRequest, declined, here, notFound, Reply} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {id, number, oneOf, optional, read, record, text} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';
import {addAdyenMethod, adyenAnswer, isConfirmedByShopper, storedAdyenMethods} from './adyen.ts';
import {cardPageUrl, storingDeclineReason} from './bank.ts';
import {accountOf} from './session.ts';
import {orderOf} from './orders.ts';

export const paymentAnswer = (account: Account, {orderId, clientSecret, gateway, ...payment}: Payment) => {
  const order = account.orders.find(entry => entry.id === orderId);
  return {
    ...without(payment, 'isUndecided'),
    referenceId: orderId,
    referenceType: 'ORDER',
    productId: order?.productId,
    ...(payment.userSubscriptionId === undefined ? {} : {userSubscription: {id: payment.userSubscriptionId}}),
    ...(clientSecret === undefined
      ? {}
      : {stripePaymentClientSecret: clientSecret, stripePublishableApiKey: 'pk_demonstration'}),
    ...(gateway === undefined ? {} : {pgwAdditionalData: gateway}),
  };
};

export const secretFor = (run: TestRun) => `pi_${run.nextId()}_secret_${run.nextId().toString(36)}`;

/** Paid days later, with a slip that the shopper prints. */
export const bankSlip = (run: TestRun, payment: Payment) => {
  const reference = String(34_000_000_000_000 + run.nextId());
  const downloadUrl = `${here}/bank/slips/${reference}`;
  const resultCode = 'PresentToShopper';
  payment.status = 'PENDING_AUTHORIZATION';
  payment.gateway = {reference, resultCode, paymentLink: downloadUrl};
  return {resultCode, action: {type: 'voucher', paymentMethodType: 'boletobancario', reference, downloadUrl}};
};

/** What the card house has decided at once; what it only takes in, it decides later. */
export const takeAnswer = (run: TestRun, account: Account, payment: Payment, resultCode: string) => {
  if (resultCode === 'Pending') {
    payment.isUndecided = true;
  } else if (resultCode === 'Authorised' || resultCode === 'Refused') {
    finishPayment(run, account, payment, resultCode === 'Authorised');
  }
};

const startPayment = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {run} = request;
  const body = read(request.json(), {
    paymentMethodId: text,
    amount: number,
    currency: text,
    referenceId: id,
    referenceType: oneOf('ORDER'),
    extraParameters: optional(record),
  });
  const order = orderOf(account, body.referenceId);
  if (order.orderStatus !== 'PENDING_PAYMENT' && order.orderStatus !== 'PAYMENT_FAILED') {
    throw badRequest('This order needs no payment', 'OrderInvalidState');
  }
  if (order.amount !== body.amount || order.currency !== body.currency) {
    throw badRequest('The amount is not that of the order', 'PriceMismatch');
  }
  order.orderStatus = 'PENDING_PAYMENT';
  const payment = newPayment(run, order, {
    paymentMethodId: body.paymentMethodId,
    ...(body.paymentMethodId === 'stripe' ? {clientSecret: secretFor(run)} : {}),
  });
  account.payments.push(payment);
  if (body.paymentMethodId !== 'adyen') {
    return paymentAnswer(account, payment);
  }
  const adyenResponse = adyenAnswer(run, body.extraParameters);
  takeAnswer(run, account, payment, adyenResponse.resultCode);
  return {...paymentAnswer(account, payment), adyenResponse};
};

const confirmAdyenPayment = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {referenceId, details} = read(request.json(), {
    referenceId: id,
    referenceType: oneOf('ORDER'),
    details: record,
  });
  const order = orderOf(account, referenceId);
  const payment = account.payments.findLast(({orderId}) => orderId === order.id);
  if (!payment) {
    throw notFound(`No payment for order ${referenceId}`);
  }
  finishPayment(request.run, account, payment, isConfirmedByShopper(details));
  return {adyenResponse: {resultCode: payment.status === 'SUCCESS' ? 'Authorised' : 'Refused'}};
};

export const methodOf = (account: Account, methodId: number | string | undefined) =>
  account.paymentMethods.find(method => String(method.id) === String(methodId));

const existingMethod = (request: OperatorRequest) => {
  const account = accountOf(request);
  const method = methodOf(account, request.param('id'));
  if (!method) {
    throw notFound(`No payment method ${request.param('id')}`);
  }
  return {account, method};
};

const addStripeCard = (run: TestRun, externalId: string | undefined): Partial<CustomerPaymentMethod> => {
  const card = run.cards.get(externalId ?? '');
  if (!card || externalId === undefined) {
    throw declined('The bank does not know this card', 'StripeSubscription_invalid_number');
  }
  const reason = storingDeclineReason(run, externalId);
  if (reason !== undefined) {
    throw declined('Your card was declined.', `StripeSubscription_${reason}`);
  }
  const {number: digits, ...shown} = card;
  return {externalId, displayData: {type: 'card', ...shown, lastFourDigits: digits.slice(-4)}};
};

const addMethod = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {run} = request;
  const {paymentSystem, type, externalId, externalData} = read(request.json(), {
    paymentSystem: oneOf('stripe', 'adyen', 'hyp', 'spinpro'),
    type: oneOf('card', 'maestro', 'boleto_bancario', 'paypal', 'oxxo'),
    externalId: optional(text),
    externalData: optional(record),
  });
  const adyen = paymentSystem === 'adyen' ? addAdyenMethod(run, account, type, externalData) : {};
  if ('adyenResponse' in adyen) {
    return {extraParameters: adyen};
  }
  const method: CustomerPaymentMethod = {
    id: run.nextId(),
    type,
    paymentSystem,
    externalId: null,
    ...(paymentSystem === 'stripe' ? addStripeCard(run, externalId) : {}),
    ...adyen,
  };
  if (!methodOf(account, method.id)) {
    account.paymentMethods.push(method);
  }
  const location = `${here}/bo/payments/kavrin/payments/public/customer-payment-methods/${method.id}`;
  return new Reply(201, {customerPaymentMethod: method}, {Location: location});
};

const deleteMethod = (request: OperatorRequest) => {
  const {account, method} = existingMethod(request);
  const pays = account.subscriptions.some(
    ({customerPaymentMethodId, status}) => customerPaymentMethodId === method.id && status !== 'cancelled',
  );
  if (pays) {
    throw declined('This card pays for a subscription', 'ActiveSubscriptionModificationException');
  }
  account.paymentMethods = account.paymentMethods.filter(entry => entry !== method);
  return undefined;
};

export const existingPayment = (request: OperatorRequest) => {
  const account = accountOf(request);
  const payment = account.payments.find(entry => String(entry.id) === request.param('id'));
  if (!payment) {
    throw notFound(`No payment ${request.param('id')}`);
  }
  return {account, payment};
};

export const paymentRoutes: Routes = {
  'GET payments/public': request => {
    accountOf(request);
    return request.run.settings.paymentMethods.map(method => ({id: method}));
  },
  'POST payments/public': startPayment,
  'GET payments/public/{id}': request => {
    const {account, payment} = existingPayment(request);
    return paymentAnswer(account, payment);
  },
  'GET payments/public/stripe/public-key': request => {
    accountOf(request);
    return {publicKey: 'pk_demonstration'};
  },
  'GET payments/public/adyen/configuration': request => {
    const account = accountOf(request);
    return {
      environment: 'TEST',
      countryCode: request.run.settings.country,
      clientKey: 'demonstration',
      amount: {
        value: Math.round(Number(request.query.get('amount')) * 100),
        currency: text(request.query.get('currency'), 'currency'),
      },
      paymentMethods: [
        {type: 'scheme', name: 'Cards', brands: ['visa', 'mc', 'maestro']},
        {type: 'paypal', name: 'PayPal'},
        {type: 'boletobancario', name: 'Boleto Bancario'},
      ],
      storedPaymentMethods: storedAdyenMethods(account),
    };
  },
  'POST payments/public/adyen/confirm-payment': confirmAdyenPayment,
  'GET payments/public/hyp/add-payment-method-url': request => {
    const prefix = Buffer.from(
      text(request.query.get('returnUrlPrefix'), 'returnUrlPrefix'),
      'base64',
    ).toString('utf8');
    return {url: cardPageUrl(request.base, prefix, accountOf(request).id)};
  },
  'GET payments/public/customer-payment-methods': request => {
    const {query} = request;
    const system = text(query.get('paymentSystem'), 'paymentSystem');
    const type = query.get('type');
    return accountOf(request).paymentMethods.filter(
      method => method.paymentSystem === system && (type === null || method.type === type),
    );
  },
  'POST payments/public/customer-payment-methods': addMethod,
  'GET payments/public/customer-payment-methods/{id}': request => existingMethod(request).method,
  'DELETE payments/public/customer-payment-methods/{id}': deleteMethod,
};
