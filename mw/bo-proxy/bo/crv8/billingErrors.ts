import {AdyenErrorCode, Error, ErrorType, MWOrderError, ValidationError} from '@/foundation/core/errors';
import {StripeError, StripeErrorCode, StripeErrorType} from '@/mw/model/commerce/StripeError';
import {AdyenResponseError, AdyenValidationError, type AdyenResponse} from '@/mw/payment/adyenTypes';
import {isAnswerLost} from '../isAnswerLost';
import {isOneOf, typeOfCode, type ErrorTypes} from './errorCodes';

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

const transactionErrors: ErrorTypes = {
  LocationNotAllowed: ErrorType.TransactionLocationForbidden,
  AnonymousProxyNotAllowed: ErrorType.TransactionVPNForbidden,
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
