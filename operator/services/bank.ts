/*
 * Plays the bank for the client's payment forms: it registers cards, confirms payments, takes cash
 * at a counter and shows the small pages where a shopper saves a card or confirms. Registered
 * cards live in run.cards, and their last four digits decide later whether storing or charging
 * them fails. Payments are found across all accounts by client secret or reference, and their
 * outcome goes through finishPayment. The URL builders at the end give other services the
 * addresses of the two shopper pages.
 */
import {randomBytes} from 'node:crypto';
import type {Payment} from '../accounts/Account.ts';
import {finishPayment, isOrderCancelled} from '../accounts/billing.ts';
import {kitsScript} from '../bank/kitsScript.ts';
import {here, notFound, Refusal, Reply} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {flag, id, number, optional, read, text} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';

/** Fake cards by their last four digits; all other numbers that add up are good for any amount. */
const declineReasons: Record<string, string> = {
  '0002': 'generic_decline',
  '9995': 'insufficient_funds',
  '0069': 'expired_card',
  '0119': 'processing_error',
};
const needsConfirmation = '3155';
const failsOnlyWhenCharged = '0259';

/**
 * An id that run.cards does not hold, null included, yields no digits and so has no decline
 * reason: such a method counts as good.
 */
const lastFour = (run: TestRun, externalId: string | null) =>
  run.cards.get(externalId ?? '')?.number.slice(-4) ?? '';

export const declineReasonOfNumber = (digits: string) => declineReasons[digits.slice(-4)];
/**
 * Tells whether a card can be stored. A card ending in 0259 passes here and fails in
 * declineReason, which makes it possible to store a card that is later declined when charged.
 */
export const storingDeclineReason = (run: TestRun, externalId: string | null) =>
  declineReasons[lastFour(run, externalId)];
export const declineReason = (run: TestRun, externalId: string | null) =>
  lastFour(run, externalId) === failsOnlyWhenCharged
    ? 'generic_decline'
    : storingDeclineReason(run, externalId);
export const asksCardHolder = (run: TestRun, externalId: string | null) =>
  lastFour(run, externalId) === needsConfirmation;

/**
 * The code and message appear in the body as well as in the Refusal itself. declineCode is left
 * out of the body, not sent as undefined, when there is none.
 */
const cardError = (code: string, message: string, declineCode?: string) =>
  new Refusal(402, message, {type: 'card_error', code, message, ...(declineCode ? {declineCode} : {})});

/**
 * The Luhn check. Digits are reversed so that counting starts at the check digit whatever the
 * length; every second one is doubled, and 9 is taken off a result above 9. For 4242 4242 4242
 * 4242 each pair gives 2 + 8 = 10, so eight pairs make 80, which divides by 10.
 */
const addsUp = (digits: string) =>
  digits
    .split('')
    .toReversed()
    .reduce((sum, digit, index) => {
      const value = Number(digit) * (index % 2 === 0 ? 1 : 2);
      return sum + (value > 9 ? value - 9 : value);
    }, 0) %
    10 ===
  0;

const registerCard = ({run}: OperatorRequest, body: unknown) => {
  const card = read(body, {number: text, expiryMonth: number, expiryYear: number, cvc: text});
  // Only spaces are dropped; dashes or letters fail the pattern below. The pattern runs before
  // addsUp, which would turn other characters into NaN.
  const digits = card.number.replaceAll(' ', '');
  if (!/^\d{13,19}$/.test(digits) || !addsUp(digits)) {
    throw cardError('incorrect_number', 'Your card number is incorrect.');
  }
  if (!/^\d{3,4}$/.test(card.cvc)) {
    throw cardError('invalid_cvc', "Your card's security code is invalid.");
  }
  // Date counts months from 0, so the card's month, counted from 1, names the month after it: 3
  // and 2030 give 1 April 2030, local time, and the card is good through the end of March. The
  // year needs four digits, since Date reads 30 as 1930.
  if (new Date(card.expiryYear, card.expiryMonth).getTime() < run.now()) {
    throw cardError('invalid_expiry_year', "Your card's expiration year is in the past.");
  }
  const brand = digits.startsWith('4') ? 'visa' : digits.startsWith('5') ? 'mastercard' : 'amex';
  const externalId = `pm_${randomBytes(8).toString('hex')}`;
  // The security code is checked but not kept. The digits are stored without spaces, because
  // lastFour cuts its key from them.
  run.cards.set(externalId, {
    number: digits,
    brand,
    expiryMonth: card.expiryMonth,
    expiryYear: card.expiryYear,
  });
  return {id: externalId, type: 'card', card: {brand, last4: digits.slice(-4)}};
};

/**
 * Returns the account too, since finishPayment and isOrderCancelled need both. It throws when
 * nothing matches, so callers can use the result without a check.
 */
const findPayment = (run: TestRun, matches: (payment: Payment) => boolean) => {
  for (const account of run.accounts) {
    const payment = account.payments.find(matches);
    if (payment) {
      return {account, payment};
    }
  }
  throw notFound('No such payment');
};

const confirmCardPayment = ({run}: OperatorRequest, body: unknown) => {
  const {clientSecret, paymentMethodId, refused} = read(body, {
    clientSecret: text,
    paymentMethodId: text,
    refused: optional(flag),
  });
  const {account, payment} = findPayment(run, entry => entry.clientSecret === clientSecret);
  // A payment with status ERROR is still open, so the shopper can try again with another card;
  // success or a cancelled order closes it.
  if (payment.status === 'SUCCESS' || isOrderCancelled(account, payment)) {
    const message = 'This payment is closed.';
    throw new Refusal(400, message, {
      type: 'invalid_request_error',
      code: 'payment_intent_unexpected_state',
      message,
    });
  }
  if (refused) {
    // The failure is recorded before the error is thrown, so a later look at the payment shows it.
    // No card is looked up, as the shopper's refusal settles the matter.
    finishPayment(run, account, payment, false);
    throw cardError(
      'payment_intent_authentication_failure',
      'The card holder has not confirmed the payment.',
    );
  }
  // A method of the account need not be in run.cards. It then has no digits to decline, and the
  // payment succeeds.
  const known =
    run.cards.has(paymentMethodId) ||
    account.paymentMethods.some(({externalId}) => externalId === paymentMethodId);
  if (!known) {
    throw notFound(`No card ${paymentMethodId}`);
  }
  const reason = declineReason(run, paymentMethodId);
  finishPayment(run, account, payment, reason === undefined);
  if (reason !== undefined) {
    throw cardError('card_declined', 'Your card was declined.', reason);
  }
  return {status: 'succeeded'};
};

/**
 * Each character is replaced in a single pass, so & becomes &#38; and the ampersand of that result
 * is not escaped again.
 */
const escapeHtml = (value: string) => value.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`);

/**
 * The value ends up in links and in a Location header, so null, a relative path or another scheme
 * such as javascript: is answered with 400.
 */
const webAddress = (value: string | null) => {
  if (!value || !/^https?:\/\//.test(value)) {
    throw new Refusal(400, 'The return address must be a web address');
  }
  return value;
};

const linkPageStyle =
  'body{font:20px sans-serif;color:#14213d;background:#fff;max-width:420px;margin:12vh auto;padding:0 24px;text-align:center}' +
  'a{display:block;padding:14px;border:2px solid;border-radius:10px;color:inherit;text-decoration:none}' +
  'p:first-of-type a{background:#14213d;color:#fff}';

/**
 * The title and the addresses are escaped, but labels go in as they are. They must stay fixed
 * words from this code, not text from a request.
 */
const linkPage = (title: string, links: Record<string, string>) =>
  new Reply(
    200,
    `<!doctype html><meta name="viewport" content="width=device-width"><style>${linkPageStyle}</style><title>${escapeHtml(title)}</title><h1>${escapeHtml(title)}</h1>${Object.entries(
      links,
    )
      .map(([label, address]) => `<p><a href="${escapeHtml(address)}">${label}</a></p>`)
      .join('')}`,
    {'Content-Type': 'text/html; charset=utf-8'},
  );

/** A page of the card house: the viewer saves a card there, or not, and comes back. */
const cardPage = ({query}: OperatorRequest) => {
  const back = webAddress(query.get('return'));
  // The whole query is handed on, so saveCard receives the same account and return address. Cancel
  // and Fail go straight back and change nothing.
  return linkPage('Your card', {
    'Save the card': `${here}/bank/save-card?${query.toString()}`,
    Cancel: `${back}/cancel`,
    Fail: `${back}/error?errorCode=declined`,
  });
};

const saveCard = ({run, query}: OperatorRequest) => {
  const back = webAddress(query.get('return'));
  // Both the address and the account are checked before the card is added, so a failed request
  // leaves no card behind.
  const account = run.accountById(query.get('account') ?? '');
  if (!account) {
    throw notFound('No such account');
  }
  const cardId = run.nextId();
  account.paymentMethods.push({
    id: cardId,
    type: 'card',
    paymentSystem: 'hyp',
    externalId: null,
    displayData: {type: 'card', brand: 'visa', lastFourDigits: '7777', expiryMonth: 5, expiryYear: 2030},
  });
  return new Reply(302, '', {Location: `${back}/success?customerPaymentMethodId=${cardId}`});
};

/** Where the viewer proves who he is before a payment goes on. */
const shopperPage = ({query}: OperatorRequest) => {
  const back = webAddress(query.get('return'));
  // A return address that has a query already gets & instead of a second question mark: one ending
  // in ?step=2 goes on as ?step=2&redirectResult=confirmed. The word confirmed is what
  // isConfirmedByShopper looks for.
  const answer = `${back}${back.includes('?') ? '&' : '?'}redirectResult=`;
  return linkPage('Confirm your payment', {Confirm: `${answer}confirmed`, Refuse: `${answer}refused`});
};

/** The same server by its other name: the client takes a page that it can read for a failure. */
const otherOrigin = (base: string) =>
  base.replace(/\/\/(127\.0\.0\.1|localhost)\b/, (_, host) =>
    host === 'localhost' ? '//127.0.0.1' : '//localhost',
  );

export const cardPageUrl = (base: string, returnUrlPrefix: string, accountId: string) =>
  `${otherOrigin(base)}/bank/card-page?${new URLSearchParams({account: accountId, return: returnUrlPrefix}).toString()}`;

export const shopperPageUrl = (returnUrl: string) =>
  `${here}/bank/shopper-page?${new URLSearchParams({return: returnUrl}).toString()}`;

/** The card service and the cash counter that the client's payment forms talk to in place of a real bank. */
export const bankRoutes: Routes = {
  'POST bank/cards': request => registerCard(request, request.json()),
  'POST bank/confirm-card-payment': request => confirmCardPayment(request, request.json()),
  'GET bank/last-payment-error': ({run, query}) => {
    const {payment} = findPayment(run, entry => entry.clientSecret === query.get('clientSecret'));
    return payment.status === 'ERROR'
      ? {error: {type: 'card_error', code: 'card_declined', message: 'Your card was declined.'}}
      : {};
  },
  'GET bank/payment': ({run, query}) => {
    const {account, payment} = findPayment(run, entry => entry.clientSecret === query.get('clientSecret'));
    // A cancelled order outranks the status of its payment, so the client sees CANCELED even while
    // the payment itself is recorded otherwise.
    const status = isOrderCancelled(account, payment) ? 'CANCELED' : payment.status;
    return {status, asksCardHolder: asksCardHolder(run, query.get('paymentMethodId'))};
  },
  'GET bank/kits.js': async () =>
    new Reply(200, await kitsScript(), {'Content-Type': 'text/javascript; charset=utf-8'}),
  'POST bank/pay-at-counter': request => {
    const {reference} = read(request.json(), {reference: id});
    const {account, payment} = findPayment(request.run, entry => entry.gateway?.reference === reference);
    if (isOrderCancelled(account, payment)) {
      throw new Refusal(400, 'This order was cancelled');
    }
    finishPayment(request.run, account, payment, true);
    return {status: 'paid'};
  },
  'GET bank/slips/{reference}': ({params}) => linkPage(`Bank slip ${params.reference}`, {}),
  'GET bank/card-page': cardPage,
  'GET bank/save-card': saveCard,
  'GET bank/shopper-page': shopperPage,
  // Where the card page ends; the client reads only the address.
  'GET success': () => linkPage('', {}),
  'GET error': () => linkPage('', {}),
  'GET cancel': () => linkPage('', {}),
};
