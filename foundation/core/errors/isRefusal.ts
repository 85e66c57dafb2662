import {Error} from './Error';
import {ErrorType} from './ErrorType';

const refusals = new Set([
  ErrorType.AccountNotActivated,
  ErrorType.LoginError,
  ErrorType.SSOCanceledByUser,
  ErrorType.SSOCustomerNotSubscribed,
  ErrorType.SSODeviceNotRegisteredOrAlreadyActivated,
  ErrorType.SSONoCredentials,
  ErrorType.SSONoDeviceSlotsRemaining,
  ErrorType.SSORefreshTokenExpired,
  ErrorType.SSORefreshTokenUnauthorized,
  ErrorType.SSOUnauthorized,
]);

/** The sign-on has judged the login, and it is a no. After any other failure the same login may still be good. */
export const isRefusal = (error: unknown): error is Error =>
  error instanceof Error && refusals.has(error.type);
