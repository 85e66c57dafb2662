import {useEffect, useMemo} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {PaymentStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {useFunction} from '@/foundation/hooks';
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
  inputs?: readonly unknown[];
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

/**
 * The bills of a subscription that is near its end, or beyond it: found once, or kept up to date and read anew with each
 * change of `inputs`. `isCurrent`: they have been read since.
 */
export function usePendingPayments({
  userSubscription,
  inputs,
  onNoPendingPayment,
  onNoPendingAuthorizationPayment,
  onError,
}: Options) {
  const nearEnd = useMemo(() => isNearEnd(userSubscription), [userSubscription]);
  const {data, isLoading, error} = useScreenData(
    async () => userSubscription && readPendingPayments(userSubscription),
    [userSubscription?.id, ...(inputs ?? [])],
    {enabled: nearEnd, keepsLast: true, maxAge: inputs ? 0 : DateUtils.msInDay},
  );
  const hasFailed = error !== undefined;
  const tell = useFunction(() => {
    if (error) {
      Log.error(TAG, `error getting payments of ${userSubscription?.id}`, describeError(error));
      onError?.();
    } else if (data) {
      if (!data.pendingPayment) onNoPendingPayment?.();
      if (!data.pendingAuthorizationPayment) onNoPendingAuthorizationPayment?.();
    }
  });
  // It is read again after each failure; who is told has heard of the first.
  useEffect(tell, [data, hasFailed, tell]);
  return {...(nearEnd && data), isNearEnd: nearEnd, isCurrent: !isLoading && !hasFailed};
}
