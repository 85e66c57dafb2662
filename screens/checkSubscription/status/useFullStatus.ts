/*
 * Reads a subscription with its full status on demand, or every ten seconds while a flag is set,
 * and lets a caller wait until it is active. The reads end in one state, and the wait watches the
 * status taken from it, so a read asked for by hand can end the wait as well as one from the
 * interval. The two hooks at the end differ in nothing but the getter they pass in.
 */
import {useEffect, useState} from 'react';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {useDisposable, useFunction, useWaitForStateChange} from '@/foundation/hooks';
import {describeError} from '@/mw/payment/describeError';
import {
  getCurrentMainSubscriptionWithFullStatus,
  getUserSubscriptionWithFullStatusById,
  type UserSubscriptionFullStatus,
} from './fullStatus';
import {useAsyncInterval} from './useAsyncInterval';

const TAG = 'useCurrentMainSubscription';
const refreshInterval = 10 * DateUtils.msInSec;
const {Active} = UserSubscriptionStatus;

/** The status as last read; none after a read that has failed. */
function useFullStatus(getFullStatus: () => Promise<UserSubscriptionFullStatus>) {
  const read = useDisposable(getFullStatus);
  const [fullStatus, setFullStatus] = useState<UserSubscriptionFullStatus>();
  const [refreshIntervalRunning, setRunning] = useState(false);
  const status = fullStatus?.status;
  const waitForStatus = useWaitForStateChange(status);

  // A failed read is logged and wipes the last status, yet the promise resolves, so callers need
  // not handle a rejection of the read.
  const fetchSubscription = useFunction(() =>
    read().then(setFullStatus, (error: unknown) => {
      Log.error(TAG, 'refresh: error fetching a user subscription:', describeError(error));
      setFullStatus(undefined);
    }),
  );
  const {startInterval, stopInterval} = useAsyncInterval(fetchSubscription, refreshInterval, {
    runOnMount: false,
  });
  // The flag alone says whether the interval runs; starting or stopping it elsewhere would let the
  // two disagree.
  useEffect(
    () => (refreshIntervalRunning ? startInterval() : stopInterval()),
    [refreshIntervalRunning, startInterval, stopInterval],
  );

  /** Rejects without a reason when the time is up. */
  const awaitActiveSubscription = useFunction(async (timeout?: number) => {
    if (status !== Active) await waitForStatus(Active, timeout);
  });
  // Nothing is polled when the status is active already. The polling ends after activation and
  // timeout alike, and finally still passes the rejection on.
  const refreshUntilActive = useFunction((timeout?: number) => {
    setRunning(status !== Active);
    return awaitActiveSubscription(timeout).finally(() => setRunning(false));
  });

  return {
    fetchSubscription,
    startRefreshInterval: useFunction(() => setRunning(true)),
    stopRefreshInterval: useFunction(() => setRunning(false)),
    refreshIntervalRunning,
    awaitActiveSubscription,
    refreshUntilActive,
    userSubscriptionStatus: status,
    userSubscriptionPaymentStatus: fullStatus?.paymentStatus,
  };
}

export const useUserSubscriptionFullStatusById = (id: string) =>
  useFullStatus(() => getUserSubscriptionWithFullStatusById(id));

export const useCurrentMainSubscriptionFullStatus = () =>
  useFullStatus(getCurrentMainSubscriptionWithFullStatus);
