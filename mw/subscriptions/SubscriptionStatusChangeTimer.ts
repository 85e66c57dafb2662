/*
 * Waits for the end of one subscription and from then on fetches it at intervals, comparing status
 * and end time with the last known ones. A changed end time starts the wait anew; a changed status
 * is handed to the owner, who may dispose the timer from within that callback. A suspected change
 * replaces the wait with a single look after one interval. The timer begins in its constructor,
 * and a disposed one cannot be started again.
 */
import {delay, disposable} from '@/foundation/core/async';
import {DateUtils, convertScormToSeconds} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {UserSubscriptionStatus} from '@/foundation/domain';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {ScheduledInterval} from './ScheduledInterval';

const TAG = 'SubscriptionStatusChangeTimer';

interface SubscriptionStatusChangeTimerOptions {
  userSubscription: UserSubscriptionObject;
  /** At each start and restart. */
  onTimerStarted: () => void;
  onStatusChanged: (status: UserSubscriptionStatus) => void;
  onEndTimeChanged: (endTime: string) => void;
  /** Milliseconds between checks, once the subscription has ended. */
  interval: number;
}

/** The end time with the plan's grace period, unless that is used up or does not apply. */
const getRealEndTime = (userSubscription: UserSubscriptionObject): Date => {
  const {endTime, revoked, status, subscription} = userSubscription;
  // An end time that cannot be parsed gives a date whose time is `NaN`; `start` tests for that
  // before it schedules anything.
  const end = new Date(endTime);
  const hasNoGrace =
    revoked || userSubscription.isExternal() || status === UserSubscriptionStatus.GracePeriod;
  const gracePeriod = hasNoGrace ? undefined : subscription?.gracePeriod;
  // With a grace period of `P3D` an end in 40 days becomes one in 43 days.
  return gracePeriod ? DateUtils.addSeconds(end, convertScormToSeconds(gracePeriod)) : end;
};

/** Watches one subscription from its end on and tells how it changes. */
export class SubscriptionStatusChangeTimer {
  private disposed = false;
  private status: UserSubscriptionStatus;
  private endTime: string;
  private lastChange: Date | undefined;
  private scheduledInterval: ScheduledInterval | undefined;
  private readonly id: string;
  /**
   * Wrapped, like the wait below, so that `dispose` has a handle on a lookup still under way.
   */
  private readonly fetchUserSubscription = disposable((id: string) =>
    mw.subscriptions.getUserSubscriptionById(id),
  );
  private readonly wait = disposable(delay);

  constructor(private readonly options: SubscriptionStatusChangeTimerOptions) {
    const {id, status, endTime} = options.userSubscription;
    this.id = id;
    this.status = status;
    this.endTime = endTime;
    this.start(options.userSubscription);
  }

  private start(userSubscription: UserSubscriptionObject): void {
    if (this.disposed) {
      Log.error(TAG, 'Attempted to start timer on disposed timer instance');
      return;
    }
    // A restart replaces the former schedule; without this both would go on looking.
    this.scheduledInterval?.clear();
    // Later looks are compared with what is stored here, so a restart also sets a new base for
    // finding changes.
    this.status = userSubscription.status;
    this.endTime = userSubscription.endTime;
    const startDate = getRealEndTime(userSubscription);
    Log.info(
      TAG,
      `Starting timer for user subscription id=${userSubscription.id}, realEndTime=${startDate.toLocaleString()}`,
    );
    // Some plans have no end.
    if (Number.isFinite(startDate.getTime())) {
      this.scheduledInterval = new ScheduledInterval({
        startDate,
        interval: this.options.interval,
        onIntervalStarted: () => Log.info(TAG, 'Subscription end time reached'),
        onIntervalTick: () => void this.check(),
      });
    }
    // Sent for a plan without an end as well, although nothing is scheduled then. The first call
    // comes while the constructor is still running.
    this.options.onTimerStarted();
  }

  /** Resolves to the subscription as it is now, or to nothing when that is not known. */
  private async check(): Promise<UserSubscriptionObject | undefined> {
    if (this.disposed) {
      Log.error(TAG, 'Attempted to check status on disposed timer instance.');
      return undefined;
    }
    let userSubscription: UserSubscriptionObject;
    try {
      userSubscription = await this.fetchUserSubscription(this.id);
    } catch (error) {
      // A failed look leaves the schedule as it is, so the next tick tries again.
      Log.error(TAG, `Error while trying to fetch subscription (id=${this.id})`, error);
      return undefined;
    }
    // The status comes first because its callback can dispose the timer, and `compareEndTime` then
    // refrains from a restart.
    this.compareStatus(userSubscription);
    this.compareEndTime(userSubscription);
    return userSubscription;
  }

  private compareStatus({status}: UserSubscriptionObject): void {
    const lastChange = this.lastChange?.toLocaleString();
    if (status === this.status) {
      Log.info(TAG, `Subscription status has not changed since ${lastChange ?? 'beginning'}`);
      return;
    }
    Log.info(
      TAG,
      `Subscription status changed from: ${this.status} to ${status}. Last change occured ${lastChange ?? 'never'}`,
    );
    this.lastChange = new Date();
    this.options.onStatusChanged(status);
    this.status = status;
  }

  private compareEndTime(userSubscription: UserSubscriptionObject): void {
    const {endTime} = userSubscription;
    if (endTime === this.endTime) return;
    Log.info(TAG, `Subscription end time changed to ${endTime} from ${this.endTime}`);
    this.options.onEndTimeChanged(endTime);
    // Without this condition a subscription that was suspended and moved its end in one step would
    // start a timer its owner has already given up.
    if (!this.disposed) this.start(userSubscription);
  }

  /** The subscription may just have changed: looks again after one interval and goes on from there. */
  async suspectChange(): Promise<void> {
    // The regular looks stop for the time of the wait, so that the look after it is the only one.
    this.scheduledInterval?.clear();
    await this.wait(this.options.interval);
    const userSubscription = await this.check();
    // Disposal can come during the wait, or from the status callback inside the check.
    if (this.disposed) {
      Log.info(TAG, 'Timer has been cleared on status check, new timer not starting');
      return;
    }
    if (!userSubscription) {
      Log.info(
        TAG,
        `Error while retrieving subscription (id=${this.id}) after suspected change. Restarting timer for initial subscription.`,
      );
    }
    // The check may already have restarted the timer for a new end time. `start` clears that
    // schedule first, so one remains. After a failed look the subscription given at construction
    // is used again.
    this.start(userSubscription ?? this.options.userSubscription);
  }

  dispose(): void {
    // Reaches the schedule, the lookup and the wait alike, since the timer may be in any of these
    // when its owner lets go of it.
    this.scheduledInterval?.clear();
    this.fetchUserSubscription.dispose();
    this.wait.dispose();
    this.disposed = true;
    Log.info(TAG, 'Timer cleared');
  }
}
