/*
 * Checks that the address on which the card page ends gives either an id or an error of the right
 * type and message.
 */
import {expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {readAddedPaymentMethodId} from './readAddedPaymentMethodId';

it('reads the id of the new card', () =>
  expect(readAddedPaymentMethodId('https://tv/app/success?customerPaymentMethodId=17')).toBe(17));

// `17abc` must fail as a whole, though `parseInt` would make 17 of it. The last row has `/success`
// only in its query, which must not pass for the success page.
it.each([
  [
    'success?customerPaymentMethodId=17abc',
    ErrorType.InvalidParameter,
    'Customer payment method id is not a number',
  ],
  [
    'success',
    ErrorType.InvalidParameter,
    'Missing customer payment method id in success page query parameters',
  ],
  ['cancel', ErrorType.OperationCanceled, 'Adding credit card cancelled by user'],
  ['error?errorCode=42', ErrorType.PaymentError, 'Payment error, code: 42'],
  ['other?next=/success', ErrorType.PaymentError, 'Unexpected error while adding payment method'],
])('fails on /%s', (path, type, message) => {
  expect(() => readAddedPaymentMethodId(`https://tv/${path}`)).toThrow(
    expect.objectContaining({type, message}),
  );
});
