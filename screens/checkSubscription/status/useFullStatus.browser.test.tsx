/*
 * Tests the full-status hooks against a mocked subscription service and fake timers. Each test
 * sets what `read` returns, lets time pass and then checks how often it was called and how the
 * waiting ended. They cover polling after a failure, the time limit, unmounting and the choice of
 * the main subscription.
 */
import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import type {UserSubscriptionInit} from '@/mw/model/commerce/UserSubscriptionObject';
import {owned, paymentInfo, subscription} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {useCurrentMainSubscriptionFullStatus, useUserSubscriptionFullStatusById} from './useFullStatus';

const {Active, Cancelled, Suspended} = UserSubscriptionStatus;
const read = vi.fn();
/**
 * Payment info is attached because a subscription lacking it may be rejected by the lookup, which
 * would hide what the test is after.
 */
const withInfo = (more: Partial<UserSubscriptionInit>) =>
  Object.assign(owned(more), {paymentInfo: paymentInfo()});
/**
 * The async form also lets promises settle between timers, and `act` applies the state changes
 * they cause.
 */
const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));

/**
 * Starts the waiting with a limit of 45 seconds without awaiting it. `ended` records 'active' for
 * a fulfilled promise and 'late' for a rejected one.
 */
function wait() {
  const hook = renderHook(() => useUserSubscriptionFullStatusById('us-1'), undefined);
  const ended = vi.fn();
  act(
    () =>
      void hook.current.refreshUntilActive(45_000).then(
        () => ended('active'),
        () => ended('late'),
      ),
  );
  return {hook, ended};
}

// Suspended is the default, so the waiting goes on until a test returns something else.
// `mockReset` also drops answers left over from an earlier test.
beforeEach(() => {
  vi.useFakeTimers();
  read.mockReset().mockResolvedValue([withInfo({status: Suspended})]);
  installMw({subscriptions: {getUserSubscriptionsWithPaymentInfo: read}});
});
afterEach(() => void vi.useRealTimers());

it('reads on after a failure, until the subscription is active', async () => {
  // Applies to the first read only; the next one gets the Suspended default.
  read.mockRejectedValueOnce(new Error('Offline'));
  const {hook, ended} = wait();
  await pass(20);
  expect(ended).not.toHaveBeenCalled();
  read.mockResolvedValue([withInfo({status: Active})]);
  await pass(10);
  // A further minute shows that polling has stopped. The three reads are the failed one, a
  // Suspended one and the Active one.
  await pass(60);
  expect(ended).toHaveBeenCalledExactlyOnceWith('active');
  expect(read).toHaveBeenCalledTimes(3);
  hook.unmount();
});

it('asks no second time beside a slow read, and gives up in time', async () => {
  // This promise is never settled, so the first read stays open for the whole test.
  read.mockReturnValue(createPromise().promise);
  const {hook, ended} = wait();
  // Reaches the limit exactly. The next pause would begin only after the read had ended, hence the
  // single call.
  await pass(45);
  expect(ended).toHaveBeenCalledExactlyOnceWith('late');
  expect(read).toHaveBeenCalledOnce();
  hook.unmount();
});

it('stops with its screen', async () => {
  const {hook} = wait();
  // Enough for one read. After unmounting, another minute must not add a second.
  await pass(10);
  hook.unmount();
  await pass(60);
  expect(read).toHaveBeenCalledOnce();
});

it('takes neither an add-on nor a cancelled plan for the current one', async () => {
  // The order is deliberate: the add-on and the cancelled plan stand before the right one, so a
  // search that checked too little would stop at one of them.
  read.mockResolvedValue([
    withInfo({status: Active, subscription: subscription('sport')}),
    withInfo({status: Cancelled}),
    withInfo({status: Suspended}),
  ]);
  const hook = renderHook(useCurrentMainSubscriptionFullStatus, undefined);
  await act(() => hook.current.fetchSubscription());
  expect(hook.current.userSubscriptionStatus).toBe(Suspended);
  hook.unmount();
});
