/*
 * Sorts login errors by type and finds the message for each. The groups steer the screen: a login
 * error marks the fields, an offline error brings up the popup with its retry. No type is in both
 * groups, and some are in neither, such as NetworkRequestFailed, which only gets a message.
 */
import type {TFunction} from 'i18next';
import {ErrorType, type Error} from '@/foundation/core/errors';

/**
 * No error at all gives false, so callers can pass undefined without checking first.
 */
const isOneOf =
  (...types: ErrorType[]) =>
  (error: Error | undefined): boolean =>
    error !== undefined && types.includes(error.type);

/** What was typed is at fault. */
export const isLoginError = isOneOf(
  ErrorType.LoginError,
  ErrorType.SSONoCredentials,
  ErrorType.SSORefreshTokenExpired,
  ErrorType.SSORefreshTokenUnauthorized,
  ErrorType.SSOUnauthorized,
  ErrorType.SSOCustomerNotSubscribed,
);

/** The same credentials may do at another try. */
export const isOfflineError = isOneOf(
  ErrorType.SSOUnavailableError,
  ErrorType.SSOConfigurationNotAccessible,
  ErrorType.SSOTokenEndpointNotAccessible,
  ErrorType.SSOUserInfoNotAccessible,
  ErrorType.BOUnavailableError,
);

/**
 * These are translation keys, not texts. A type without an entry falls back to a general key, and
 * the error code goes to the translation along with it.
 */
const messages: Partial<Record<ErrorType, string>> = {
  [ErrorType.LoginError]: 'common.invalidCredentials',
  [ErrorType.SSONoCredentials]: 'common.invalidCredentials',
  [ErrorType.SSORefreshTokenExpired]: 'common.invalidCredentials',
  [ErrorType.SSOUnauthorized]: 'common.invalidCredentials',
  [ErrorType.SSOInvalidToken]: 'common.invalidToken',
  [ErrorType.BOInvalidCustomerID]: 'boInvalidCustomerIDPopup.message',
  [ErrorType.NetworkRequestFailed]: 'common.unexpectedError',
  [ErrorType.SSOCustomerNotSubscribed]: 'credentials.customerNotSubscribed',
  [ErrorType.AccountNotActivated]: 'credentials.accountNotActivatedTitle',
};

/** The notification under the form. */
export const convertErrorTypeToMessage = (t: TFunction, errorCode: ErrorType): string =>
  t(messages[errorCode] ?? 'common.unexpectedAuthError', {errorCode});
