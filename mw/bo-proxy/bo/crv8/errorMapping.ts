import {AdyenErrorCode, Error, ErrorType, MWOrderError, ValidationError} from '@/foundation/core/errors';
import {StripeError, StripeErrorCode, StripeErrorType} from '@/mw/model/commerce/StripeError';
import {AdyenResponseError, AdyenValidationError, type AdyenResponse} from '@/mw/payment/adyenTypes';
import {AccountDeletionErrorCode} from '../AccountDeletionErrorCode';
import {isAnswerLost} from '../isAnswerLost';

// The handlers below turn the failure of one kind of operation into what the application knows it as:
// `request.catch(handler)` rejects with that.

export enum ActivationAccountErrors {
  AccountActivationTokenInvalid = 'ConfirmationCodeInvalid',
  AccountAlreadyConfirmed = 'AccountAlreadyConfirmed',
  AccountDoesntExist = 'AccountDoesntExist',
  ConfirmationCodeExpired = 'ConfirmationCodeExpired',
}

export enum EmailChangeErrors {
  VerificationCodeInvalid = 'VerificationCodeInvalid',
  TokenInvalid = 'TokenInvalid',
}

export enum RemovePaymentMethodsErrors {
  ActiveSubscription = 'ActiveSubscriptionModificationException',
}

export enum VoucherApplyErrors {
  VoucherAlreadyRedeemed = 'VoucherAlreadyRedeemed',
  VoucherBanned = 'VoucherBanned',
  VoucherCanceled = 'VoucherCanceled',
  VoucherNotApplicableForProduct = 'VoucherNotApplicableForProduct',
  VoucherWrongCurrency = 'VoucherWrongCurrency',
  VoucherWrongPaymentMethod = 'VoucherWrongPaymentMethod',
  VoucherAssignedToDifferentAccount = 'VoucherAssignedToDifferentAccount',
  VoucherNotActive = 'VoucherNotActive',
  VoucherCampaignNotActive = 'VoucherCampaignNotActive',
  VoucherNotAvailable = 'VoucherNotAvailable',
  VoucherNotFound = 'VoucherNotFound',
}

type ErrorTypes = Readonly<Record<string, ErrorType>>;

const typeOfCode = (types: ErrorTypes, code: string | undefined): ErrorType | undefined =>
  code !== undefined && Object.hasOwn(types, code) ? types[code] : undefined;

const sessionErrors: ErrorTypes = {
  LocationNotAllowed: ErrorType.PlaybackLocationForbidden,
  AnonymousProxyNotAllowed: ErrorType.PlaybackVPNForbidden,
  TstvOperationUnavailable: ErrorType.PlaybackSessionContentNotAvailable,
};

const transactionErrors: ErrorTypes = {
  LocationNotAllowed: ErrorType.TransactionLocationForbidden,
  AnonymousProxyNotAllowed: ErrorType.TransactionVPNForbidden,
};

const downloadErrors: ErrorTypes = {
  101403: ErrorType.DownloadDevicesLimit,
  102403: ErrorType.DownloadDeviceAndProviderLimit,
  103403: ErrorType.DownloadDeviceLimit,
  104403: ErrorType.DownloadTitleLimit,
};

const activationErrors: ErrorTypes = {
  [ActivationAccountErrors.AccountActivationTokenInvalid]: ErrorType.AccountActivationTokenInvalid,
  [ActivationAccountErrors.AccountAlreadyConfirmed]: ErrorType.AccountAlreadyConfirmed,
  [ActivationAccountErrors.AccountDoesntExist]: ErrorType.AccountDoesntExist,
  [ActivationAccountErrors.ConfirmationCodeExpired]: ErrorType.ConfirmationCodeExpired,
};

const emailChangeErrors: ErrorTypes = {
  [EmailChangeErrors.VerificationCodeInvalid]: ErrorType.VerificationCodeInvalid,
  [EmailChangeErrors.TokenInvalid]: ErrorType.TokenInvalid,
};

const subscriptionUpdateErrors: ErrorTypes = {
  UpgradeError: ErrorType.SubscriptionUpgrade,
  TimeoutBetweenProrationAndUpgrade: ErrorType.SubscriptionTimeout,
  GeneralBadRequestError: ErrorType.SubscriptionBadRequest,
};

/** A refusal that the application has no name for. Only an answer that could not be read comes without a code. */
const unnamed = ({type, message, code}: Error): Error =>
  new Error(
    ErrorType.UnknownError,
    message,
    code ?? (type === ErrorType.UnknownError ? undefined : ErrorType[type]),
  );

const isOneOf = <T extends string>(
  values: Readonly<Record<string, T>>,
  code: string | undefined,
): code is T => Object.values<string | undefined>(values).includes(code);

// Playback

/** A server that breaks down has denied nobody anything. */
const failedSession = (error: Error): ErrorType =>
  isAnswerLost(error) ? ErrorType.PlaybackSessionGeneralError : ErrorType.PlaybackSessionError;

export async function handleSessionError(error: Error): Promise<never> {
  const type =
    error.type === ErrorType.HttpForbidden
      ? (typeOfCode(sessionErrors, error.code) ?? ErrorType.PlaybackEntitlementIssue)
      : failedSession(error);
  throw new Error(type, error.message);
}

export async function handleConcurrencyControlError(error: Error): Promise<never> {
  const tooMany = error.type === ErrorType.HttpForbidden;
  throw new Error(
    tooMany ? ErrorType.PlaybackTooManyConcurrentSessions : failedSession(error),
    error.message,
  );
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

// Account

export async function handleActivateAccountError(error: Error): Promise<never> {
  if (error.type === ErrorType.HttpNotFound) throw new Error(ErrorType.AccountDoesntExist, error.message);
  const type = typeOfCode(activationErrors, error.code);
  throw type === undefined ? error : new Error(type, error.message);
}

export async function handleResetPasswordErrors(error: Error): Promise<never> {
  const isTold = error.type === ErrorType.HttpNotFound || isAnswerLost(error);
  throw isTold ? error : new Error(ErrorType.UnknownError);
}

/** A refused token arrives as a lost authentication; only here does it mean that the link is used up. */
export async function handleSetPasswordErrors(error: Error): Promise<never> {
  if (isAnswerLost(error)) throw error;
  switch (error.type) {
    case ErrorType.BOInvalidAuthentication:
      throw new Error(ErrorType.HttpUnauthorized, error.message);
    case ErrorType.HttpBadRequest:
    case ErrorType.HttpUnauthorized:
    case ErrorType.ValidationError:
      throw error;
    default:
      throw new Error(ErrorType.UnknownError);
  }
}

export async function handleVerifyChangeEmailCodeErrors(error: Error): Promise<never> {
  if (isAnswerLost(error)) throw error;
  const type = typeOfCode(emailChangeErrors, error.code);
  throw type === undefined ? new Error(ErrorType.UnknownError) : new Error(type, error.message);
}

export async function handleAccountDeletionError(error: Error): Promise<never> {
  const isRefusal = error.type === ErrorType.HttpConflict || error.type === ErrorType.BOBadResponse;
  if (isRefusal && isOneOf(AccountDeletionErrorCode, error.code)) {
    throw new Error(ErrorType.AccountDeletionNotAllowed, error.message, error.code);
  }
  throw new Error(ErrorType.UnknownError);
}

/** A consent that the back office does not know counts as not accepted. */
export async function handleGetConsentError(error: Error): Promise<{accepted: false}> {
  if (error.type === ErrorType.HttpNotFound) return {accepted: false};
  throw error;
}

// Transactions and orders

export function getTransactionErrorType(error: Error): ErrorType {
  if (error.type !== ErrorType.HttpForbidden) return error.type;
  return typeOfCode(transactionErrors, error.code) ?? ErrorType.TransactionFailed;
}

export async function handleTransactionError(error: Error): Promise<never> {
  throw new Error(getTransactionErrorType(error), error.message, error.code);
}

export async function handleCreateOrderError(error: Error): Promise<never> {
  throw new MWOrderError(getTransactionErrorType(error), error.message, error.code);
}

export async function handleProcessOrderError(error: Error): Promise<never> {
  switch (error.type) {
    case ErrorType.HttpBadRequest:
      throw new Error(ErrorType.OrderInvalidState, error.message);
    case ErrorType.HttpNotFound:
      throw new Error(ErrorType.OrderNotFound, error.message);
    default:
      throw error;
  }
}

export const handleOrderCancelResponse: (error: Error) => Promise<never> = handleProcessOrderError;

// Payments and subscriptions

export async function handleStartSubscriptionError(error: Error): Promise<never> {
  if (error instanceof ValidationError) {
    for (const {adyenError} of error.errors) {
      if (adyenError && isOneOf(AdyenErrorCode, adyenError.errorCode)) {
        throw new AdyenValidationError(adyenError.message || 'Adyen validation error', adyenError.errorCode);
      }
    }
  }
  throw error;
}

/** The back office sends the reason for which a card was declined behind a prefix of the error's code. */
function toStripeOrUnknownError(error: Error): StripeError | Error {
  const {type, code, message} = error;
  if (type === ErrorType.BOBadResponse && code?.includes('StripeSubscription')) {
    return new StripeError(
      message,
      StripeErrorCode.CardDeclined,
      StripeErrorType.ValidationError,
      code.replace('StripeSubscription_', ''),
    );
  }
  return unnamed(error);
}

export async function handleUpdateSubscriptionErrors(error: Error): Promise<never> {
  if (isAnswerLost(error)) throw error;
  switch (error.type) {
    case ErrorType.HttpNotFound:
    case ErrorType.HttpForbidden:
      throw error;
    case ErrorType.HttpBadRequest: {
      const type = typeOfCode(subscriptionUpdateErrors, error.code);
      throw type === undefined ? unnamed(error) : new Error(type);
    }
    default:
      throw toStripeOrUnknownError(error);
  }
}

export async function handleVoucherErrors(error: Error): Promise<never> {
  if (isAnswerLost(error)) throw error;
  throw isOneOf(VoucherApplyErrors, error.code)
    ? new Error(ErrorType[error.code], error.message)
    : unnamed(error);
}

/** Gives the error instead of throwing it: the deletion of other payment methods goes on. */
export function handleRemovePaymentMethodsError(error: Error): Error {
  const inUse = error.code === RemovePaymentMethodsErrors.ActiveSubscription;
  return new Error(
    inUse ? ErrorType.PaymentMethodAssociatedWithSubscription : ErrorType.UnknownError,
    error.message,
  );
}

const hasAdyenResponse = (extra: unknown): extra is {adyenResponse: AdyenResponse} =>
  typeof extra === 'object' && extra !== null && 'adyenResponse' in extra && !!extra.adyenResponse;

export async function handleAddCustomerPaymentMethodError(error: Error): Promise<never> {
  if (error instanceof AdyenResponseError) throw error;
  if (error.type === ErrorType.BOBadResponse && error.code === 'AdyenException') {
    throw hasAdyenResponse(error.extra)
      ? new AdyenResponseError(error.message, error.extra.adyenResponse)
      : new Error(ErrorType.UnknownError, "Error doesn't contain Adyen response");
  }
  throw toStripeOrUnknownError(error);
}
