import {Error, ErrorType} from '@/foundation/core/errors';
import {SubscriptionStatus} from '@/foundation/domain';
import {StripeError} from '@/mw/model/commerce/StripeError';
import {
  AdyenPaymentResultCode,
  AdyenResponseError,
  AdyenValidationError,
  type AdyenResponse,
} from './adyenTypes';
import {readOrderStanding, readStanding, type Standing} from './purchaseStandings';

const undecidedTypes = new Set([
  ErrorType.NetworkRequestFailed,
  ErrorType.HttpTimeout,
  ErrorType.ParsingError,
  ErrorType.TransactionNotFinalized,
]);

export const isAdyenResultInProgress = (resultCode: AdyenPaymentResultCode | undefined): boolean =>
  resultCode === AdyenPaymentResultCode.Pending || resultCode === AdyenPaymentResultCode.Received;

/** Neither a yes nor a no: the money may have been taken, so nothing is cancelled and no second try offered. */
export const isOutcomeUnknown = (error: unknown): boolean =>
  error instanceof AdyenResponseError
    ? isAdyenResultInProgress(error.adyenResponse.resultCode)
    : error instanceof Error && undecidedTypes.has(error.type);

/** The record of open purchases holds it, and the back office is being asked. */
export const isBeingPaid = (error: unknown): boolean =>
  error instanceof Error && error.type === ErrorType.TransactionNotFinalized;

const isProviderVerdict = (error: unknown) =>
  error instanceof AdyenResponseError ||
  error instanceof AdyenValidationError ||
  error instanceof StripeError;

/** A server that breaks down names no reason, and may have done its work before. */
const isBreakdown = (error: unknown) =>
  error instanceof Error &&
  !error.code &&
  (error.type === ErrorType.BOBadResponse || error.type === ErrorType.BOUnavailableError);

/** No verdict has come, from the provider or from the back office. */
export const mayHaveBeenPaid = (error: unknown): boolean => isOutcomeUnknown(error) || isBreakdown(error);

/** Whether what has failed was paid all the same, or may still be. Rejects with the failure when it was a clear no. */
export async function judge(error: unknown, read: () => Promise<Standing>): Promise<'paid' | 'processing'> {
  const isUnknown = isOutcomeUnknown(error);
  if (isProviderVerdict(error) && !isUnknown) throw error;
  const standing = await read().catch(() => undefined);
  if (standing === 'paid' || standing === 'processing') return standing;
  if (standing !== 'refused' && (isUnknown || (!standing && isBreakdown(error)))) return 'processing';
  throw error;
}

/** What a failure in paying an order means for its subscription. Rejects with the failure when it was a clear no. */
export async function judgeOrderFailure(error: unknown, orderId: string): Promise<SubscriptionStatus> {
  const outcome = await judge(error, () => readOrderStanding(orderId));
  return outcome === 'paid' ? SubscriptionStatus.Started : SubscriptionStatus.CreationInProgress;
}

/** The same for a bill, as the answer that Adyen would have given. */
export async function judgeBillFailure(
  error: unknown,
  paymentId: string | undefined,
): Promise<AdyenResponse> {
  if (!mayHaveBeenPaid(error)) throw error;
  const outcome = await judge(error, async () =>
    paymentId === undefined ? undefined : readStanding({kind: 'bill', id: paymentId}),
  );
  return {
    resultCode: outcome === 'paid' ? AdyenPaymentResultCode.Authorised : AdyenPaymentResultCode.Pending,
  };
}
