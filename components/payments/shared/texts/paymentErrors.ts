/*
 * Turns failures of payments and orders into translated messages. Each function picks a
 * translation key from the type or code of the failure and falls back to a general text, so an
 * unknown code still yields a message. The lookups go through maps that accept undefined, which
 * lets an error without a code take the same path as one with an unknown code. The purchase
 * messages also serve the Adyen form, for whatever is not a validation error.
 */
import type {TFunction} from 'i18next';
import {AdyenErrorCode, Error, ErrorType, MWOrderError} from '@/foundation/core/errors';
import {StripeDeclineCode, StripeErrorCode, StripeErrorType} from '@/mw/model/commerce/StripeError';
import {AdyenRefusalReasonCode, AdyenResponseError, AdyenValidationError} from '@/mw/payment/adyenTypes';

interface Failure {
  type?: string | number | undefined;
  code?: string | undefined;
  message?: string | undefined;
}

/**
 * Stripe gives the reason for a declined card in a second code, which matters only when the code
 * itself says that the card was declined.
 */
interface StripeFailure extends Failure {
  declineCode?: string | undefined;
}

const genericAdyenKey = 'payments.error.adyen.generic.message';

const describeOther = (t: TFunction, {code, type, message}: Failure) =>
  t('payments.error.other', {code, type, message});

export function getStripeErrorMessage(t: TFunction, error: StripeFailure): string {
  const {type, code, declineCode} = error;
  // Checked before the code: an api_error that also carries expired_card is still worded as
  // trouble with the service, not with the card.
  if (type === StripeErrorType.ApiConnectionError || type === StripeErrorType.ApiError) {
    return t(`payments.error.type.${type}`);
  }
  if (!code) return describeOther(t, error);
  // A declined card is worded by its decline code, so card_declined with insufficient_funds looks
  // up payments.error.decline_code.insufficient_funds.
  const key = code === StripeErrorCode.CardDeclined ? `decline_code.${declineCode}` : `code.${code}`;
  // i18next takes the first key of the list that has a translation, so a code without a text of
  // its own ends in the second one.
  return t([`payments.error.${key}`, 'payments.dialog.error.notAvailable']);
}

const inputDeclineCodes = new Set<string | undefined>(Object.values(StripeDeclineCode));
/**
 * The decline codes are included because the same reasons may also arrive as the main code. The
 * postal codes are added here alone, so they do not count as decline codes.
 */
const inputCodes = new Set([
  ...inputDeclineCodes,
  StripeErrorCode.IncompleteZip,
  StripeErrorCode.PostalCodeInvalid,
]);

/**
 * The outcome depends on which field holds the value: incomplete_zip as the code gives true, but
 * as the decline code of card_declined it gives false. An error without a code gives false.
 */
export const isStripeErrorCausedByUserInput = ({code, declineCode}: StripeFailure): boolean =>
  code === StripeErrorCode.CardDeclined ? inputDeclineCodes.has(declineCode) : inputCodes.has(code);

const adyenValidationKeys = new Map<string | undefined, string>([
  [AdyenErrorCode.InvalidBillingAddress, 'payments.error.adyen.invalidBillingAddress'],
  [AdyenErrorCode.InvalidSocialSecurityNumber, 'payments.error.adyen.invalidSocialSecurityNumber'],
]);

export const getAdyenValidationErrorMessage = ({errorCode}: {errorCode?: string}, t: TFunction): string =>
  t(adyenValidationKeys.get(errorCode) ?? genericAdyenKey);

const adyenRefusalKeys = new Map<string | undefined, string>([
  [AdyenRefusalReasonCode.CVCDeclined, 'payments.error.adyen.cvcDeclined'],
  [AdyenRefusalReasonCode.ThreeDNotAuthenticated, 'payments.error.adyen.threeDNotAuthenticated'],
]);

export function getResumedChangePaymentMethodErrorMessage(error: unknown, t: TFunction): string {
  // Any other kind of error has no refusal reason to read, and undefined leads to the generic
  // Adyen text.
  const reason = error instanceof AdyenResponseError ? error.adyenResponse.refusalReasonCode : undefined;
  return t(adyenRefusalKeys.get(reason) ?? genericAdyenKey);
}

export function getTransactionErrorMessage(t: TFunction, error: Failure): string {
  if (error.type === ErrorType.TransactionLocationForbidden)
    return t('payments.error.transaction.locationForbidden');
  if (error.type === ErrorType.TransactionVPNForbidden) return t('payments.error.transaction.vpnForbidden');
  return describeOther(t, error);
}

const notForSaleKeys = new Map<unknown, string>([
  [ErrorType.TransactionNotFinalized, 'payments.paymentIsBeingProcessed'],
  [ErrorType.PurchaseAlreadyAcquired, 'payments.error.alreadyAcquiredPPV'],
]);

/**
 * These types are too general to mean the same everywhere, so they are looked up only for errors
 * of an order.
 */
const refusedOrderKeys = new Map<unknown, string>([
  [ErrorType.SubscriptionTimeout, 'subscription.error.cost'],
  [ErrorType.HttpBadRequest, 'subscription.error.cost'],
  [ErrorType.HttpNotFound, 'payments.unavailable'],
]);

/** Also why something is not for sale now, or not as it was offered. */
export function getPurchaseErrorMessage(
  error: unknown,
  t: TFunction,
  fallbackKey = 'common.unexpectedError',
): string {
  // Error is the imported class and hides the global one. A value that is not an instance of it
  // has no type and gets the fallback text.
  const {type} = error instanceof Error ? error : {};
  // Order errors have precedence: HttpNotFound from an order reads as unavailable, while the same
  // type on another error gets the fallback.
  const orderKey = error instanceof MWOrderError ? refusedOrderKeys.get(type) : undefined;
  return t(orderKey ?? notForSaleKeys.get(type) ?? fallbackKey);
}

/** What the payment form of Adyen has failed with. */
export const getAdyenFormErrorMessage = (error: unknown, t: TFunction, fallbackKey?: string): string =>
  error instanceof AdyenValidationError
    ? getAdyenValidationErrorMessage(error, t)
    : getPurchaseErrorMessage(error, t, fallbackKey);

/** The code of an error that has one. */
export const getErrorCodeMessage = (error: unknown, t: TFunction, fallbackKey = 'common.error'): string =>
  error instanceof Error
    ? t('common.errorCode', {errorCode: error.type ?? ErrorType.UnknownError})
    : t(fallbackKey);
