/*
 * Turns the failure of an approval request into the number stored with the download, and later
 * tells from that number whether to ask again. Both directions rest on RetryApprovalErrorType.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {RetryApprovalErrorType} from '@/foundation/domain';

/**
 * Several causes share one code: a timed-out request and the three SSO services that do not
 * respond all become HttpTimeout.
 */
const retried: Partial<Record<ErrorType, RetryApprovalErrorType>> = {
  [ErrorType.HttpTimeout]: RetryApprovalErrorType.HttpTimeout,
  [ErrorType.SSOTokenEndpointNotResponding]: RetryApprovalErrorType.HttpTimeout,
  [ErrorType.SSOConfigurationNotResponding]: RetryApprovalErrorType.HttpTimeout,
  [ErrorType.SSOUserInfoNotResponding]: RetryApprovalErrorType.HttpTimeout,
  [ErrorType.NetworkNoConnection]: RetryApprovalErrorType.NetworkNoConnection,
  [ErrorType.NetworkRequestFailed]: RetryApprovalErrorType.NetworkRequestFailed,
  [ErrorType.SSOTokenEndpointNotAccessible]: RetryApprovalErrorType.NetworkRequestFailed,
  [ErrorType.SSOConfigurationNotAccessible]: RetryApprovalErrorType.NetworkRequestFailed,
  [ErrorType.SSOUserInfoNotAccessible]: RetryApprovalErrorType.NetworkRequestFailed,
  [ErrorType.BOInvalidAuthentication]: RetryApprovalErrorType.BOInvalidAuthentication,
};

/** The code to keep with a download whose approval failed. */
export const getApprovalErrorCode = (failure: unknown): number => {
  // Error is the imported class, not the built-in one, so a plain TypeError counts as
  // UnknownError.
  const type = failure instanceof Error ? failure.type : ErrorType.UnknownError;
  // A type without an entry above is kept as its own code.
  return retried[type] ?? type;
};

/** Whether the next start tries the approval again. */
export const isApprovalRetried = (errorCode: number): boolean => errorCode in RetryApprovalErrorType;
