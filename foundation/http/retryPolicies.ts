import {ErrorType, type Error} from '@/foundation/core/errors';
import {randomBetween} from '@/foundation/utils';

const passing = new Set([
  ErrorType.BOInvalidAuthentication,
  ErrorType.NetworkRequestFailed,
  ErrorType.HttpTimeout,
]);

/** Nobody has answered, or a new token may help. */
export const isWorthRetry = ({type}: Pick<Error, 'type'>): boolean => passing.has(type);

/** Retries by the kind of failure. */
export const defaultMaxRetries = (
  error?: Pick<Error, 'type'>,
  invalidAuthenticationRetries = 1,
  otherRetries = 0,
): number => {
  switch (error?.type) {
    case ErrorType.NetworkRequestFailed:
    case ErrorType.HttpTimeout:
      return 1;
    case ErrorType.BOInvalidAuthentication:
      return invalidAuthenticationRetries;
    default:
      return otherRetries;
  }
};

/** Milliseconds before a retry: doubling up to 32 seconds, random so that clients do not return all at once. */
export const randomizedRetryPeriod = (retry: number): number =>
  randomBetween(2 ** Math.min(retry - 1, 4), 2 ** Math.min(retry, 5)) * 1000;
