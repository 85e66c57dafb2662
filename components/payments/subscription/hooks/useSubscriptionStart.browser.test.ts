/*
 * Checks which failed starts with a voucher code are reported as still in progress and which are
 * passed on as errors.
 */
import {expect, it} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {SubscriptionStatus} from '@/foundation/domain';
import {NeverSentError} from '@/mw/payment/paymentOutcome';
import {installMw} from '@/testing/installMw';
import {startSubscriptionUsingVoucher} from './useSubscriptionStart';

it('takes a code for under way only when it was sent', async () => {
  const failWith = (error: Error) =>
    installMw({subscriptions: {startSubscriptionUsingVoucher: () => Promise.reject(error)}});
  // The order stays open, so the failure becomes a normal result.
  failWith(new Error(ErrorType.TransactionNotFinalized));
  expect(await startSubscriptionUsingVoucher('GIFT')).toMatchObject({
    subscriptionStatus: SubscriptionStatus.CreationInProgress,
  });
  // Nothing went out, so nothing can be under way and the caller must get the error.
  failWith(new NeverSentError());
  await expect(startSubscriptionUsingVoucher('GIFT')).rejects.toThrow(NeverSentError);
});
