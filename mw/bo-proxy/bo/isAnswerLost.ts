import {Error, ErrorType} from '@/foundation/core/errors';

const lostAnswers = new Set([
  ErrorType.NetworkRequestFailed,
  ErrorType.NetworkNoConnection,
  ErrorType.HttpTimeout,
  ErrorType.ParsingError,
]);

/** Whether the back office may have done what it was asked for all the same. */
export const isAnswerLost = (error: unknown): boolean =>
  error instanceof Error && lostAnswers.has(error.type);
