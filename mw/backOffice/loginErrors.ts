import {Error, ErrorType, isUnavailabilityErrorType, toError} from '@/foundation/core/errors';

const isOneOf = (...types: ErrorType[]) => {
  const members = new Set(types);
  return (error: unknown): error is Error => error instanceof Error && members.has(error.type);
};

/** The sign-on server could not be reached or did not answer. */
export const isSSOUnavailableError = (error: unknown): error is Error =>
  error instanceof Error &&
  (error.type === ErrorType.SSOUnavailableError || isUnavailabilityErrorType(error.type));

/** The device or its user may no longer log in with what is stored. */
export const losesAuthorization = isOneOf(
  ErrorType.SSORefreshTokenUnauthorized,
  ErrorType.SSODeviceNotRegisteredOrAlreadyActivated,
);

export const isRemoteConfigurationError = isOneOf(
  ErrorType.RemoteZvfdNotFound,
  ErrorType.RemoteZvfdValidationFailed,
  ErrorType.RemoteZvfdUnknownError,
);

const isUnauthorized = isOneOf(ErrorType.SSOUnauthorized);

/** The user must see these also when the login was not the user's own doing. */
export const shouldNotifyAboutError = (error: unknown): boolean =>
  isSSOUnavailableError(error) || isUnauthorized(error);

/** The failure as screens are to show it. */
export const createLoginError = (error: unknown): Error => {
  if (isSSOUnavailableError(error)) return new Error(ErrorType.SSOUnavailableError, error.message);
  return toError(error);
};
