import type {TFunction} from 'i18next';
import {ErrorType} from '@/foundation/core/errors';

const messages: Partial<Record<ErrorType, string>> = {
  [ErrorType.BOInvalidAuthentication]: 'common.unexpectedAuthError',
  [ErrorType.BOInvalidCustomerID]: 'common.unexpectedAuthError',
  [ErrorType.DeviceUnregistered]: 'common.unexpectedAuthError',
  [ErrorType.NetworkNoConnection]: 'common.noInternetConnectionMessage',
  [ErrorType.HttpTimeout]: 'common.httpTimeoutError',
  [ErrorType.SSOTokenEndpointNotResponding]: 'common.httpTimeoutError',
  [ErrorType.SSOConfigurationNotResponding]: 'common.httpTimeoutError',
  [ErrorType.SSOUserInfoNotResponding]: 'common.httpTimeoutError',
};

/** Words a request that failed between signing in and the first screen. */
export const convertErrorTypeToMessage = (t: TFunction, errorCode: ErrorType): string =>
  t(messages[errorCode] ?? 'common.unexpectedError', {errorCode});
