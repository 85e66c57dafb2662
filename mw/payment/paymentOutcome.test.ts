/*
 * Pins down how `judge` turns status words, provider results and failures into an outcome, and how
 * the three predicates split errors around one shared type. The cases run against the real enums
 * and error classes without a mock, so a change to the word lists or to the order of checks in
 * `judge` shows up here.
 */
import {expect, it} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus, PaymentStatus, PaymentUpdateStatus, SubscriptionStatus} from '@/foundation/domain';
import {StripeError, StripeErrorCode, StripeErrorType} from '@/mw/model/commerce/StripeError';
import {AdyenPaymentResultCode, AdyenResponseError} from './adyenTypes';
import {isBeingPaid, isNeverSent, isOutcomeUnknown, judge, NeverSentError} from './paymentOutcome';

// A member added to one of these enums fails here until it is put in a list in
// `paymentOutcome.ts`.
it.each([OrderStatus, PaymentStatus, PaymentUpdateStatus, SubscriptionStatus, AdyenPaymentResultCode])(
  'every word for how a payment stands has a meaning (%#)',
  words => {
    // Comparing with an empty list makes a failure print the unmapped words. A word in the wrong
    // list still passes.
    expect(Object.values(words).filter(word => judge(word) === undefined)).toEqual([]);
  },
);

/**
 * `judge` reads only the result code of such an error, then judges it as a plain word.
 */
const ofAdyen = (resultCode: AdyenPaymentResultCode) => new AdyenResponseError('', {resultCode});

// Near-identical rows isolate what decides: `BOBadResponse` is refused with the code `CardExpired`
// but unknown without one, and `CardDeclined` is unknown once its type is `ApiConnectionError`.
// The `TypeError` is no instance of the imported `Error`, so it gives undefined.
it.each<[string, unknown, ReturnType<typeof judge>]>([
  ['a refusal with its reason', new Error(ErrorType.BOBadResponse, '', 'CardExpired'), 'refused'],
  ['a server that breaks down', new Error(ErrorType.BOBadResponse), undefined],
  ['one that gives a code for it', new Error(ErrorType.BOServerError, '', 'EGeneralError'), undefined],
  ['a time-out', new Error(ErrorType.HttpTimeout), undefined],
  ['an answer that cannot be read', new TypeError('x is undefined'), undefined],
  ['the same, as an adapter passes it on', new Error(ErrorType.UnknownError), undefined],
  [
    "the bank's refusal",
    new StripeError('', StripeErrorCode.CardDeclined, StripeErrorType.CardError),
    'refused',
  ],
  [
    'a connection to the bank that broke',
    new StripeError('', StripeErrorCode.CardDeclined, StripeErrorType.ApiConnectionError),
    undefined,
  ],
  ['a pending payment', ofAdyen(AdyenPaymentResultCode.Pending), 'processing'],
  ['a refused one', ofAdyen(AdyenPaymentResultCode.Refused), 'refused'],
  ['a question that the customer has left', new Error(ErrorType.OperationCanceled), 'open'],
  ['nothing', undefined, undefined],
])('%s is judged', (_, told, outcome) => expect(judge(told)).toBe(outcome));

// Both errors have the type `TransactionNotFinalized`, so only the class `NeverSentError`
// separates them.
it('tells what was never sent from what is not known yet', () => {
  const [held, unknown] = [new NeverSentError(), new Error(ErrorType.TransactionNotFinalized)];
  expect([held, unknown].map(isBeingPaid)).toEqual([true, true]);
  expect([held, unknown].map(isNeverSent)).toEqual([true, false]);
  expect([held, unknown].map(isOutcomeUnknown)).toEqual([false, true]);
});
