import {Error} from './Error';
import {ErrorType} from './ErrorType';

const retryableSSOErrors = new Set<ErrorType>([
  ErrorType.SSOConfigurationInvalid,
  ErrorType.SSOConfigurationNoTokenEndpoint,
  ErrorType.SSOConfigurationNoUserInfoEndpoint,
  ErrorType.SSOConfigurationNotAccessible,
  ErrorType.SSOConfigurationNotResponding,
  ErrorType.SSOConfigurationUnexpectedError,
  ErrorType.SSOTokenEndpointNotAccessible,
  ErrorType.SSOTokenEndpointNotResponding,
  ErrorType.SSOTokenEndpointUnexpectedError,
  ErrorType.SSOTokenInfoInvalid,
  ErrorType.SSOTokenInfoNoAccessToken,
  ErrorType.SSOTokenInfoNoRefreshToken,
  ErrorType.SSOTokenInfoNoTokenType,
  ErrorType.SSOUserInfoInvalid,
  ErrorType.SSOUserInfoNoCustomerId,
  ErrorType.SSOUserInfoNotAccessible,
  ErrorType.SSOUserInfoNotResponding,
  ErrorType.SSOUserInfoUnexpectedError,
]);

/** The sign-on server was out of reach or answered badly: the user may try again. */
export const isSSORetryableErrorType = (type: ErrorType): boolean => retryableSSOErrors.has(type);

const unavailabilityErrors = new Set<ErrorType>([
  ErrorType.HttpTimeout,
  ErrorType.NetworkNoConnection,
  ErrorType.NetworkRequestFailed,
  ErrorType.SSOConfigurationNotAccessible,
  ErrorType.SSOConfigurationNotResponding,
  ErrorType.SSOTokenEndpointNotAccessible,
  ErrorType.SSOTokenEndpointNotResponding,
  ErrorType.SSOUserInfoNotAccessible,
  ErrorType.SSOUserInfoNotResponding,
]);

/** There is no network, or the server or its sign-on could not be reached in time. */
export const isUnavailabilityErrorType = (type: ErrorType): boolean => unavailabilityErrors.has(type);

/** The operation is not on offer here: nothing worth a log entry. */
export const isNotSupportedError = (error: unknown): boolean =>
  error instanceof Error &&
  (error.type === ErrorType.NotSupported || error.type === ErrorType.NotImplemented);

/** The error that the host's player names by its number. */
export const mapNativeError = (code: number, message?: string, extra?: unknown): Error =>
  new Error(code in ErrorType ? code : ErrorType.NativePlayerUnknownError, message, undefined, extra);
