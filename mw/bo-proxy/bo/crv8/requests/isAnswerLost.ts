import {Error, ErrorType} from '@/foundation/core/errors';
import {toObject} from '@/foundation/utils/json';

const lostAnswers = new Set([
  ErrorType.NetworkRequestFailed,
  ErrorType.NetworkNoConnection,
  ErrorType.HttpTimeout,
  ErrorType.ParsingError,
]);

/** Whether the back office may have done what it was asked for all the same. */
export const isAnswerLost = (error: unknown): boolean =>
  error instanceof Error && lostAnswers.has(error.type);

/** For what costs money: a success that says nothing leaves as much open as an answer that is lost. */
export const requireAnswer = (answer: unknown): unknown => {
  if (Object.keys(toObject(answer)).length) return answer;
  throw new Error(ErrorType.ParsingError, 'The answer is empty');
};
