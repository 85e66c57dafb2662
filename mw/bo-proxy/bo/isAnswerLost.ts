import {Error, ErrorType} from '@/foundation/core/errors';

const lostAnswers = new Set([
  ErrorType.NetworkRequestFailed,
  ErrorType.NetworkNoConnection,
  ErrorType.HttpTimeout,
  ErrorType.ParsingError,
  ErrorType.BOServerError,
]);

/** A server or gateway that breaks down names no reason, and may have done its work before. */
const breakdowns = new Set([ErrorType.BOBadResponse, ErrorType.BOUnavailableError]);

/** Whether the back office may have done what it was asked for all the same. */
export const isAnswerLost = (error: unknown): boolean =>
  error instanceof Error && (lostAnswers.has(error.type) || (breakdowns.has(error.type) && !error.code));
