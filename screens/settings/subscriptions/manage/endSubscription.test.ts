/*
 * Checks when `endSubscription` believes a failed cancellation: each request is rejected, and the
 * readings of the subscription that follow decide what it answers. Undefined means that the plan
 * has ended.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {owned} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {endSubscription} from './endSubscription';

const {HttpTimeout, UnknownError} = ErrorType;
const running = owned();
const ended = owned({status: UserSubscriptionStatus.Cancelled});

// The polling waits a second between readings and gives up after twenty; fake timers let that pass
// at once.
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Log, 'error').mockReturnValue();
});
afterEach(() => vi.useRealTimers());

// In the second row the first reading follows the failure directly and the next ones come from
// polling, which finds `ended`. In the last row `ended` is second too, but a refusal is not
// polled, so the error stands.
it.each([
  ['whose answer is lost has worked', HttpTimeout, [ended], undefined],
  ['that takes longer than its request is waited for', HttpTimeout, [running, running, ended], undefined],
  ['that never arrives has failed', HttpTimeout, [], UnknownError],
  ['that is refused has failed at once', ErrorType.HttpForbidden, [running, ended], UnknownError],
])('ending a plan today %s', async (_name, cause, readings, expected) => {
  // Gives one reading per call and then `running` for good, so an empty list is a cancellation
  // that never shows.
  const later = readings.values();
  installMw({
    subscriptions: {
      // The outer type is the same in each row; the underlying error makes the difference.
      unsubscribeSubscription: () =>
        Promise.reject(new Error(UnknownError).setUnderlyingError(new Error(cause))),
      getUserSubscriptionById: async () => later.next().value ?? running,
    },
  });
  // Not awaited yet, because the polling goes on only once the timers are run.
  const answer = endSubscription(running, 'token', promise => promise);
  await vi.runAllTimersAsync();
  expect(await answer).toBe(expected);
});
