import {Error, ErrorType} from '@/foundation/core/errors';
import {getBaseUrl, getQueryParameters} from '@/foundation/core/urls';
import {KnownWebPaths} from './KnownWebPaths';

/** The id of the new method from the address on which the card page has ended; throws for every other end. */
export function readAddedPaymentMethodId(address: string): number {
  const path = getBaseUrl(address);
  const {customerPaymentMethodId: id, errorCode} = getQueryParameters(address);
  if (path.endsWith(KnownWebPaths.PaymentCancel))
    throw new Error(ErrorType.OperationCanceled, 'Adding credit card cancelled by user');
  if (!path.endsWith(KnownWebPaths.PaymentSuccess)) {
    throw new Error(
      ErrorType.PaymentError,
      errorCode ? `Payment error, code: ${errorCode}` : 'Unexpected error while adding payment method',
    );
  }
  if (!id)
    throw new Error(
      ErrorType.InvalidParameter,
      'Missing customer payment method id in success page query parameters',
    );
  if (!/^\d+$/.test(id))
    throw new Error(ErrorType.InvalidParameter, 'Customer payment method id is not a number');
  return Number(id);
}
