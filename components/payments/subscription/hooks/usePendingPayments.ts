import {useMemo, useState} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {PaymentStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {useFunction, useLazyEffect, useSafeAwait} from '@/foundation/hooks';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';

const TAG = 'usePendingPayments';
const nearEndDays = 7;

export interface PendingPayments {
  /** Open or failed, of a period that nothing has paid. */
  pendingPayment?: SubscriptionPayment | undefined;
  /** A bank slip that has been issued. */
  pendingAuthorizationPayment?: SubscriptionPayment | undefined;
}

interface Options {
  userSubscription: UserSubscriptionObject | undefined;
  onNoPendingPayment?: (() => void) | undefined;
  onNoPendingAuthorizationPayment?: (() => void) | undefined;
  onError?: (() => void) | undefined;
}

function isNearEnd(userSubscription: UserSubscriptionObject | undefined): boolean {
  if (!userSubscription) return false;
  const {status, endTime} = userSubscription;
  const days =
    status === UserSubscriptionStatus.Active
      ? (new Date(endTime).getTime() - Date.now()) / DateUtils.msInDay
      : 0;
  Log.debug(TAG, `days to end time=${days}`);
  return days <= nearEndDays;
}

async function readPendingPayments({id}: UserSubscriptionObject): Promise<PendingPayments> {
  const payments = await mw.subscriptions.getPayments({userSubscriptionId: id});
  Log.debug(
    TAG,
    'readPendingPayments(): payments:',
    payments.map(payment => `${payment.id} ${payment.status}`),
  );
  return {
    pendingPayment: mw.subscriptions.getPendingPayment(payments),
    pendingAuthorizationPayment: payments.findLast(
      ({status}) => status === PaymentStatus.PendingAuthorization,
    ),
  };
}

/** Finds the bills of a subscription that is near its end, or beyond it, once. */
export function usePendingPayments({
  userSubscription,
  onNoPendingPayment,
  onNoPendingAuthorizationPayment,
  onError,
}: Options) {
  const [found, setFound] = useState<PendingPayments>({});
  const safeAwait = useSafeAwait();
  const nearEnd = useMemo(() => isNearEnd(userSubscription), [userSubscription]);

  const find = useFunction(async (): Promise<void> => {
    if (!userSubscription) return;
    try {
      const payments = await safeAwait(readPendingPayments(userSubscription));
      setFound(payments);
      if (!payments.pendingPayment) onNoPendingPayment?.();
      if (!payments.pendingAuthorizationPayment) onNoPendingAuthorizationPayment?.();
    } catch (error) {
      Log.error(TAG, `find(): error getting payments of ${userSubscription.id}`, describeError(error));
      onError?.();
    }
  });

  useLazyEffect(() => {
    if (nearEnd) void find();
    else setFound({});
  }, [nearEnd]);

  return {...found, isNearEnd: nearEnd};
}

/** Keeps them up to date. `isCurrent`: they have been read since `inputs` changed. */
export function useBills(
  userSubscription: UserSubscriptionObject | undefined,
  inputs: readonly unknown[],
): PendingPayments & {isCurrent: boolean} {
  const nearEnd = useMemo(() => isNearEnd(userSubscription), [userSubscription]);
  const {data, isLoading, error} = useScreenData(
    async () => userSubscription && readPendingPayments(userSubscription),
    [userSubscription?.id, ...inputs],
    {enabled: nearEnd, keepsLast: true},
  );
  return {...(nearEnd && data), isCurrent: !isLoading && !error};
}
