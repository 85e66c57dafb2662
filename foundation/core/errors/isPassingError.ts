import {Error} from './Error';
import {ErrorType} from './ErrorType';
import {isUnavailabilityErrorType} from './errorTypes';

const passingErrors = new Set([
  ErrorType.BOBadResponse,
  ErrorType.BOInvalidAuthentication,
  ErrorType.BOServerError,
  ErrorType.BOUnavailableError,
  ErrorType.ParsingError,
  ErrorType.RemoteZvfdUnknownError,
  ErrorType.SSOServerError,
  ErrorType.SSOTimeout,
  ErrorType.SSOTokenEndpointUnexpectedError,
  ErrorType.SSOUnavailableError,
  ErrorType.SSOUnknownError,
]);

/** The same question may well be answered later. */
export const isPassingError = (error: unknown): boolean =>
  error instanceof Error && (isUnavailabilityErrorType(error.type) || passingErrors.has(error.type));
