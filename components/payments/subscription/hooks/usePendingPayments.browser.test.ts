/*
 * Runs the hook against bills that first cannot be read and then turn out to be empty, and checks
 * that each outcome is told a single time.
 */
import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {owned} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {usePendingPayments} from './usePendingPayments';

// The hook reads again after waiting, so fake timers let minutes pass at once.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('tells once that the bills cannot be read, and once that there are none', async () => {
  const getPayments = vi.fn().mockRejectedValue(new TypeError('down'));
  installMw({subscriptions: {getPayments, getPendingPayment: () => undefined}});
  const told: string[] = [];
  // A status other than active counts as near the end whatever the end time is; otherwise no bills
  // would be read.
  const userSubscription = owned({status: UserSubscriptionStatus.Suspended});
  const hook = renderHook(
    () =>
      usePendingPayments({
        userSubscription,
        onError: () => told.push('error'),
        onNoPendingPayment: () => told.push('none'),
      }),
    undefined,
  );
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect(getPayments.mock.calls.length).toBeGreaterThan(2);
  // More than two readings have failed by now, yet only the first was told.
  expect(told).toEqual(['error']);
  getPayments.mockResolvedValue([]);
  await act(() => vi.advanceTimersByTimeAsync(200_000));
  expect(told).toEqual(['error', 'none']);
  hook.unmount();
});
