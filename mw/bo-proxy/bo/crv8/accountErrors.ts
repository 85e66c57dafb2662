/*
 * Turns the failures of account requests into error types that the callers can act on. Each
 * handler ends in a throw, either of the error it was given or of a new one, so it belongs in a
 * catch and gives no value. Two tables take the code of an error to its type through typeOfCode.
 * For a failure that nothing here recognises, activation passes on the original error, while the
 * other handlers reduce it to UnknownError.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {AccountDeletionErrorCode} from '../AccountDeletionErrorCode';
import {isAnswerLost} from '../isAnswerLost';
import {isOneOf, typeOfCode, type ErrorTypes} from './errorCodes';

/**
 * The values, not the member names, are compared with error.code: 'ConfirmationCodeInvalid' is
 * looked up under AccountActivationTokenInvalid.
 */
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

export async function handleActivateAccountError(error: Error): Promise<never> {
  // Asked before the code, so a not-found answer means a missing account whatever code it carries.
  if (error.type === ErrorType.HttpNotFound) throw new Error(ErrorType.AccountDoesntExist, error.message);
  const type = typeOfCode(activationErrors, error.code);
  throw type === undefined ? error : new Error(type, error.message);
}

export async function handleResetPasswordErrors(error: Error): Promise<never> {
  // Only these two failures reach the caller as they are; the rest lose their type and message.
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
  // A lost answer has to keep its own type, since the table would turn it into UnknownError.
  if (isAnswerLost(error)) throw error;
  const type = typeOfCode(emailChangeErrors, error.code);
  throw type === undefined ? new Error(ErrorType.UnknownError) : new Error(type, error.message);
}

export async function handleAccountDeletionError(error: Error): Promise<never> {
  const isRefusal = error.type === ErrorType.HttpConflict || error.type === ErrorType.BOBadResponse;
  // Both the type and the code must fit. The code goes along as the third argument, so the caller
  // can still tell one reason for the refusal from another.
  if (isRefusal && isOneOf(AccountDeletionErrorCode, error.code)) {
    throw new Error(ErrorType.AccountDeletionNotAllowed, error.message, error.code);
  }
  throw new Error(ErrorType.UnknownError);
}
