/*
 * Checks the three ways in which `confirmHeldPayment` can end: true, false or a rejection.
 */
import {expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {installMw} from '@/testing/installMw';
import {confirmHeldPayment} from './confirmHeldPayment';

const lost = new Error(ErrorType.NetworkRequestFailed);
const undecided = new Error(ErrorType.TransactionNotFinalized);

// Each row holds a name, the failure of reading the secret, the failure at the bank and the
// expected outcome.
it.each<[string, unknown, unknown, unknown]>([
  ['confirmed', undefined, undefined, true],
  ['undecided', undefined, undecided, false],
  ['never asked for', lost, undefined, lost],
])('a payment that is %s', async (_name, readFailure, bankFailure, expected) => {
  const failOr = (failure: unknown, value: string) => () =>
    failure ? Promise.reject(failure) : Promise.resolve(value);
  installMw({payment: {getStripeClientSecret: failOr(readFailure, 'secret')}});
  const confirmCardPayment = vi.fn(async () => void (await failOr(bankFailure, '')()));
  // A rejection is turned into a value, so that one `toBe` can compare answers and errors alike.
  const outcome = confirmHeldPayment({confirmCardPayment}, 'us-1', 'pm_42').catch((error: unknown) => error);
  expect(await outcome).toBe(expected);
  // If the secret cannot be read, the bank must not be asked.
  expect(confirmCardPayment).toHaveBeenCalledTimes(readFailure ? 0 : 1);
});
