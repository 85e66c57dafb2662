import {expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {networkInfo} from '@/foundation/device/networkInfo';
import {isOutcomeUnknown} from './paymentOutcome';
import {sendPayment} from './sendPayment';

it.each([
  ['breaks on the way', true, true],
  ['was not there', false, false],
])('a payment whose connection %s', async (_name, isConnected, isUnknown) => {
  vi.spyOn(networkInfo, 'fetch').mockResolvedValue({isConnected, isInternetReachable: isConnected});
  const payment = sendPayment(() => Promise.reject(new Error(ErrorType.NetworkNoConnection)));
  expect(isOutcomeUnknown(await payment.catch((error: unknown) => error))).toBe(isUnknown);
});
