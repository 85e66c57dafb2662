import {Error, ErrorType, isUnavailabilityErrorType} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {isRefusal} from '@/foundation/core/errors/isRefusal';
import {typeOfCode, type ErrorTypes} from './errorCodes';

// The handlers below turn the failure of one kind of operation into what the application knows it as:
// `request.catch(handler)` rejects with that.

const sessionErrors: ErrorTypes = {
  LocationNotAllowed: ErrorType.PlaybackLocationForbidden,
  AnonymousProxyNotAllowed: ErrorType.PlaybackVPNForbidden,
  TstvOperationUnavailable: ErrorType.PlaybackSessionContentNotAvailable,
};

const downloadErrors: ErrorTypes = {
  101403: ErrorType.DownloadDevicesLimit,
  102403: ErrorType.DownloadDeviceAndProviderLimit,
  103403: ErrorType.DownloadDeviceLimit,
  104403: ErrorType.DownloadTitleLimit,
};

// Playback

/** Who was not reached, or breaks down, has denied nobody anything. */
function failedSession(error: Error): ErrorType {
  if (isUnavailabilityErrorType(error.type)) return error.type;
  const isDenied = isRefusal(error) || !isPassingError(error);
  return isDenied ? ErrorType.PlaybackSessionError : ErrorType.PlaybackSessionGeneralError;
}

export async function handleSessionError(error: Error): Promise<never> {
  const type =
    error.type === ErrorType.HttpForbidden
      ? (typeOfCode(sessionErrors, error.code) ?? ErrorType.PlaybackEntitlementIssue)
      : failedSession(error);
  throw new Error(type, error.message).setUnderlyingError(error);
}

/** What the back office does not know has left the catalogue. */
export async function handleTicketError(error: Error): Promise<never> {
  if (error.type !== ErrorType.HttpNotFound) return handleSessionError(error);
  throw new Error(ErrorType.PlaybackSessionNoContent, error.message).setUnderlyingError(error);
}

export async function handleConcurrencyControlError(error: Error): Promise<never> {
  const tooMany = error.type === ErrorType.HttpForbidden;
  const type = tooMany ? ErrorType.PlaybackTooManyConcurrentSessions : failedSession(error);
  throw new Error(type, error.message).setUnderlyingError(error);
}

// Devices and downloads

export async function handleRegisterDeviceError(error: Error): Promise<never> {
  // A firewall on the way refuses without a code.
  const tooMany = error.type === ErrorType.HttpForbidden && error.code !== undefined;
  throw new Error(tooMany ? ErrorType.TooManyDevices : ErrorType.FailedToRegisterNewDevice, error.message);
}

export async function handleUnRegisterDeviceError(error: Error): Promise<never> {
  const limitReached = error.code === 'DeviceRemovalLimitExceededException';
  throw new Error(
    limitReached ? ErrorType.DeviceRemovalLimitExceededException : ErrorType.FailedToUnregisterDevice,
    error.message,
  );
}

export async function handleStartDownloadError(error: Error): Promise<never> {
  const limit =
    error.type === ErrorType.HttpForbidden ? typeOfCode(downloadErrors, String(error.extra)) : undefined;
  throw new Error(limit ?? error.type, error.message);
}

// Consents

/** A consent that the back office does not know counts as not accepted. */
export async function handleGetConsentError(error: Error): Promise<{accepted: false}> {
  if (error.type === ErrorType.HttpNotFound) return {accepted: false};
  throw error;
}
