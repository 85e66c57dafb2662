/*
 * Turns whatever a payment has thrown into a title, a message and sometimes a subtitle. Checks run
 * from the specific to the general: Stripe errors, then values that are not the application's own
 * Error, then a switch over the error type.
 */
import type {TFunction} from 'i18next';
import {Error, ErrorType} from '@/foundation/core/errors';
import {StripeError} from '@/mw/model/commerce/StripeError';
import {
  getErrorCodeMessage,
  getStripeErrorMessage,
  getTransactionErrorMessage,
} from '../../shared/texts/paymentErrors';

export function getPaymentErrorTexts(
  error: unknown,
  t: TFunction,
): {title: string; message: string; subtitle?: string} {
  const noAuthorization = t('payments.dialog.error.noAuthorization');
  const generic = {title: t('payments.error.generic'), message: t('payments.error.genericMessage')};
  if (error instanceof StripeError) return {title: noAuthorization, message: getStripeErrorMessage(t, error)};
  // Error is the imported class here, not the global one, so a plain TypeError ends with the
  // generic texts and without a subtitle, having no type to derive one from.
  if (!(error instanceof Error)) return generic;
  const subtitle = getErrorCodeMessage(error, t);
  switch (error.type) {
    case ErrorType.TransactionLocationForbidden:
    case ErrorType.TransactionVPNForbidden:
    case ErrorType.TransactionNotFinalized:
    case ErrorType.TransactionFailed:
      return {title: noAuthorization, message: getTransactionErrorMessage(t, error)};
    case ErrorType.OrderNotFound:
    case ErrorType.OrderInvalidState:
      return {
        title: t('payments.error.unexpected.title'),
        message: t('payments.error.unexpected.message'),
        subtitle,
      };
    // The empty title is deliberate in the result: the message stands alone.
    case ErrorType.PurchaseAlreadyAcquired:
      return {title: '', message: t('payments.error.alreadyAcquiredMovie')};
    case ErrorType.NetworkNoConnection:
      return {title: t('payments.error.network.title'), message: t('payments.error.network.message')};
    default:
      return {...generic, subtitle};
  }
}
