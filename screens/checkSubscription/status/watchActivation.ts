/*
 * Polls one subscription, with the first read at once, and reports through one of two callbacks.
 * Both ways out call stop first, which ends the timers and sets the flag, so at most one callback
 * is run.
 */
import {describeError} from '@/components/payments/describeError';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {getUserSubscriptionWithFullStatusById} from './fullStatus';

const refreshInterval = 10 * DateUtils.msInSec;
const limit = 2 * DateUtils.msInMin;

/** Asks until the subscription is active or the time is up; a failed read is no answer. Returns the way to stop. */
export function watchActivation(id: string, onActive: () => void, onTimeout: () => void): () => void {
  let isStopped = false;
  let next: ReturnType<typeof setTimeout> | undefined;
  const end = setTimeout(() => {
    stop();
    onTimeout();
  }, limit);

  function stop() {
    isStopped = true;
    clearTimeout(next);
    clearTimeout(end);
  }

  async function refresh() {
    const full = await getUserSubscriptionWithFullStatusById(id).catch((error: unknown) => {
      Log.error(
        'useCurrentMainSubscription',
        'refresh: error fetching a user subscription:',
        describeError(error),
      );
      return undefined;
    });
    // Clearing the timers cannot recall a read in flight, so its late answer is dropped here.
    if (isStopped) return;
    // The next read is planned after the answer, so reads do not overlap: one that takes 3 seconds
    // puts the next 13 seconds after its own start.
    if (full?.status === UserSubscriptionStatus.Active) {
      stop();
      onActive();
    } else next = setTimeout(refresh, refreshInterval);
  }

  void refresh();
  return stop;
}
