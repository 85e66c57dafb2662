import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus, PaymentStatus, PaymentUpdateStatus, SubscriptionStatus} from '@/foundation/domain';
import {isAnswerLost} from '@/mw/bo-proxy/bo/isAnswerLost';
import {StripeError, StripeErrorType} from '@/mw/model/commerce/StripeError';
import {AdyenPaymentResultCode as Adyen, AdyenResponseError, type AdyenResponse} from './adyenTypes';
import {PaymentError} from './title/paymentErrors';

/**
 * What is known of the money. `open`: none was taken, and the customer may still pay, as when his bank asks him.
 * `processing`: the bank is at work. Nothing: it cannot be told.
 */
export type Outcome = 'paid' | 'processing' | 'open' | 'refused' | undefined;

/** What each word means that a back office or a provider has for how a payment stands. */
const words: Record<NonNullable<Outcome>, readonly string[]> = {
  paid: [
    OrderStatus.Success,
    PaymentStatus.Success,
    SubscriptionStatus.Started,
    PaymentUpdateStatus.Assigned,
    PaymentUpdateStatus.Succeeded,
    Adyen.Authorised,
  ],
  processing: [
    OrderStatus.Pending,
    SubscriptionStatus.CreationInProgress,
    PaymentUpdateStatus.Processing,
    Adyen.Pending,
    Adyen.Received,
  ],
  open: [
    OrderStatus.Unpaid,
    PaymentStatus.InProgress,
    PaymentStatus.Pending,
    PaymentStatus.PendingAuthorization,
    SubscriptionStatus.CreationIncomplete,
    PaymentUpdateStatus.RequiresAction,
    PaymentUpdateStatus.RequiresConfirmation,
    Adyen.AuthenticationFinished,
    Adyen.AuthenticationNotRequired,
    Adyen.ChallengeShopper,
    Adyen.IdentifyShopper,
    Adyen.PresentToShopper,
    Adyen.RedirectShopper,
  ],
  refused: [
    OrderStatus.PaymentFailed,
    OrderStatus.Failed,
    OrderStatus.Canceled,
    PaymentStatus.Error,
    SubscriptionStatus.Unpaid,
    SubscriptionStatus.Cancelled,
    SubscriptionStatus.Error,
    PaymentUpdateStatus.RequiresPaymentMethod,
    Adyen.Refused,
    Adyen.Error,
    Adyen.Cancelled,
  ],
};

const outcomes = ['paid', 'processing', 'open', 'refused'] as const;

/** Failures that refuse nothing; a lost answer is another one. `UnknownError`: the answer could not be read. */
const undecided = new Set([ErrorType.TransactionNotFinalized, ErrorType.UnknownError]);

/** Of the bank, too: a connection that broke, or a server that broke down. */
const lostAtBank = new Set([StripeErrorType.ApiConnectionError, StripeErrorType.ApiError]);

/** Nothing was sent: there was no connection before. */
export class OfflineError extends Error {
  constructor() {
    super(ErrorType.NetworkNoConnection);
  }
}

/**
 * The one judge of money: of a word for how a payment stands, or of the failure of a request. Refused is only what is
 * refused by a reason; nobody but the back office can say that something was paid.
 */
export function judge(told: unknown): Outcome {
  if (typeof told === 'string') return outcomes.find(outcome => words[outcome].includes(told));
  if (told instanceof AdyenResponseError) return judge(told.adyenResponse.resultCode);
  if (told instanceof PaymentError) return judge(told.cause);
  if (told instanceof OfflineError) return 'refused';
  if (told instanceof StripeError) return lostAtBank.has(told.type) ? undefined : 'refused';
  if (!(told instanceof Error) || isAnswerLost(told) || (undecided.has(told.type) && !told.code))
    return undefined;
  // The customer has left it, which stops nobody from going on elsewhere.
  return told.type === ErrorType.OperationCanceled ? 'open' : 'refused';
}

/** Nothing was sent: the same thing is being paid for already, here or elsewhere. */
export class NeverSentError extends Error {
  constructor(message = 'It is being paid for already') {
    super(ErrorType.TransactionNotFinalized, message);
  }
}

export const isNeverSent = (error: unknown): boolean => error instanceof NeverSentError;

/** It is being paid for, by this request or by an earlier one. The record of open purchases finds out how that ends. */
export const isBeingPaid = (error: unknown): boolean =>
  error instanceof Error && error.type === ErrorType.TransactionNotFinalized;

/** This very request may have been paid: nothing is cancelled, and no second try offered. */
export const isOutcomeUnknown = (error: unknown): boolean =>
  error instanceof AdyenResponseError
    ? judge(error) === 'processing'
    : isBeingPaid(error) && !isNeverSent(error);

export const isAdyenResultInProgress = (resultCode: Adyen | undefined): boolean =>
  judge(resultCode) === 'processing';

/** For Adyen's form, which knows of pending payments: what nobody can tell is one. Rejects with any other failure. */
export function pendingIfUnknown(error: unknown): AdyenResponse {
  if (isOutcomeUnknown(error)) return {resultCode: Adyen.Pending};
  throw error;
}
