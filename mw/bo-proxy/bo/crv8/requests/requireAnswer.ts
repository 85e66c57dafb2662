import {Error, ErrorType} from '@/foundation/core/errors';
import {toObject} from '@/foundation/utils/json';

/** For what costs money: a success that says nothing leaves as much open as an answer that is lost. */
export const requireAnswer = (answer: unknown): unknown => {
  if (Object.keys(toObject(answer)).length) return answer;
  throw new Error(ErrorType.ParsingError, 'The answer is empty');
};
