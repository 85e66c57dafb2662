import {useMemo, useState} from 'react';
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

/** The bills of a subscription that is near its end, or beyond it. */
export function usePendingPayments({
  userSubscription,
  onNoPendingPayment,
  onNoPendingAuthorizationPayment,
  onError,
}: Options) {
  const [found, setFound] = useState<PendingPayments>({});
  const safeAwait = useSafeAwait();
  const nearEnd = useMemo(() => isNearEnd(userSubscription), [userSubscription]);

  const refetch = useFunction(async (): Promise<void> => {
    if (!userSubscription) return;
    const {id} = userSubscription;
    try {
      const payments = await safeAwait(mw.subscriptions.getPayments({userSubscriptionId: id}));
      Log.debug(
        TAG,
        'fetchAndFindPayments(): payments:',
        payments.map(payment => `${payment.id} ${payment.status}`),
      );
      const pendingPayment = mw.subscriptions.getPendingPayment(payments);
      const pendingAuthorizationPayment = payments
        .filter(({status}) => status === PaymentStatus.PendingAuthorization)
        .at(-1);
      setFound({pendingPayment, pendingAuthorizationPayment});
      if (!pendingPayment && onNoPendingPayment) {
        Log.info(TAG, `fetchAndFindPayment(): no pending payment for subscription with id ${id}`);
        onNoPendingPayment();
      }
      if (!pendingAuthorizationPayment && onNoPendingAuthorizationPayment) {
        Log.info(
          TAG,
          `fetchAndFindPayment(): no pending authorization payment for subscription with id ${id}`,
        );
        onNoPendingAuthorizationPayment();
      }
    } catch (error) {
      Log.error(
        TAG,
        `fetchAndFindPayment(): error getting pending payment for subscription with id ${id}`,
        describeError(error),
      );
      onError?.();
    }
  });

  useLazyEffect(() => {
    if (nearEnd) void refetch();
    else setFound({});
  }, [nearEnd]);

  return {...found, isNearEnd: nearEnd, refetch};
}
