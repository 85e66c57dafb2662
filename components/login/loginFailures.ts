import {Error, ErrorType} from '@/foundation/core/errors';

/** Whatever was thrown, as an error with a type. */
export const toTypedError = (failure: unknown): Error =>
  failure instanceof Error ? failure : new Error(ErrorType.UnknownError).setUnderlyingError(failure);

const networkErrorTypes = new Set([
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

export const isNetworkError = ({type}: Error): boolean => networkErrorTypes.has(type);
