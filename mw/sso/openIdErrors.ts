import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';

interface StepErrors {
  notAccessible: ErrorType;
  notResponding: ErrorType;
  unexpected: ErrorType;
  /** Types that the step itself raises; they reach the caller as they are. */
  own: ErrorType[];
}

const mapErrorsOf = (step: string, {notAccessible, notResponding, unexpected, own}: StepErrors) => {
  const byType = new Map([
    [ErrorType.NetworkRequestFailed, notAccessible],
    [ErrorType.SSOUnavailableError, notAccessible],
    [ErrorType.HttpTimeout, notResponding],
  ]);
  const unchanged = new Set([ErrorType.NetworkNoConnection, ...own]);

  return (tag: string, error: unknown): Error => {
    Log.error(tag, `${step} failed`, error);
    if (!(error instanceof Error)) return new Error(unexpected);
    return unchanged.has(error.type) ? error : new Error(byType.get(error.type) ?? unexpected);
  };
};

export const mapConfigurationErrors = mapErrorsOf('Discovery', {
  notAccessible: ErrorType.SSOConfigurationNotAccessible,
  notResponding: ErrorType.SSOConfigurationNotResponding,
  unexpected: ErrorType.SSOConfigurationUnexpectedError,
  own: [
    ErrorType.SSOConfigurationInvalid,
    ErrorType.SSOConfigurationNoTokenEndpoint,
    ErrorType.SSOConfigurationNoUserInfoEndpoint,
  ],
});

export const mapTokenErrors = mapErrorsOf('Token request', {
  notAccessible: ErrorType.SSOTokenEndpointNotAccessible,
  notResponding: ErrorType.SSOTokenEndpointNotResponding,
  unexpected: ErrorType.SSOTokenEndpointUnexpectedError,
  own: [
    // Only here the sign-on judges a login. Elsewhere a 400 or 401 is somebody's on the way to it.
    ErrorType.AccountNotActivated,
    ErrorType.SSOUnauthorized,
    ErrorType.SSORefreshTokenUnauthorized,
    ErrorType.SSOTokenInfoInvalid,
    ErrorType.SSOTokenInfoNoAccessToken,
    ErrorType.SSOTokenInfoNoRefreshToken,
    ErrorType.SSOTokenInfoNoTokenType,
    ErrorType.SSOCanceledByUser,
    ErrorType.SSORefreshTokenExpired,
    ErrorType.SSOInvalidToken,
  ],
});

export const mapUserInfoErrors = mapErrorsOf('User info request', {
  notAccessible: ErrorType.SSOUserInfoNotAccessible,
  notResponding: ErrorType.SSOUserInfoNotResponding,
  unexpected: ErrorType.SSOUserInfoUnexpectedError,
  own: [ErrorType.SSOUserInfoInvalid, ErrorType.SSOUserInfoNoCustomerId, ErrorType.SSOCustomerNotSubscribed],
});

export const mapLogoutErrors = mapErrorsOf('End session request', {
  notAccessible: ErrorType.SSOLogoutEndpointNotAccessible,
  notResponding: ErrorType.SSOLogoutEndpointNotResponding,
  unexpected: ErrorType.SSOLogoutEndpointUnexpectedError,
  own: [],
});
