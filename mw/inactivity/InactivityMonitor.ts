/*
 * Watches how long ago the last activity was reported and moves between three states, announcing
 * each move as an event. A repeating check compares the idle time with the limit for the current
 * screen; once it is reached, the user is suspected and a reaction timer starts. If that runs out
 * while the application is active, the user is declared inactive. reportActivity() leads back to
 * Active from either state. initialize() has to come before start(), which does nothing while no
 * limit is set.
 */
import type {ApplicationState} from '@/foundation/core/appState';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {EventEmitter, Timer} from '@/foundation/events';

const TAG = 'InactivityMonitor';
const {msInMin, msInSec} = DateUtils;

/** Also the names of the events. */
export enum UserInactivityState {
  Active = 'Active',
  SuspectedInactive = 'SuspectedInactive',
  Inactive = 'Inactive',
}

interface InactivityMonitorOptions {
  appStateEmitter: Pick<ApplicationState, 'currentState'>;
  checkIntervalInSeconds?: number;
}

interface InactivityTimeouts {
  inactivityTimeoutInMinutes: number;
  inactivityHomeScreenTimeoutInMinutes: number;
  reactionTimeoutInSeconds: number;
}

/** Suspects after a while without interaction that nobody is there, and is sure when a prompt gets no reaction. */
export class InactivityMonitor extends EventEmitter<Record<UserInactivityState, void>> {
  private readonly appStateEmitter: Pick<ApplicationState, 'currentState'>;
  private readonly checkIntervalMs: number;
  private inactivityTimeoutMs = 0;
  private inactivityHomeScreenTimeoutMs = 0;
  private reactionTimeoutMs = 0;
  private enabled = false;
  /**
   * True from the first suspicion until the next reported activity, thus also while the state is
   * Inactive.
   */
  private inactivity = false;
  private state = UserInactivityState.Active;
  /**
   * Taken from the monotonic clock, so a change of the system time does not look like idle time.
   * Creating the monitor counts as activity.
   */
  private lastActivityTimeMs = performance.now();
  private homeScreenFocused = false;
  private readonly checkTimer = new Timer(true);
  private readonly reactionTimer = new Timer();

  constructor({appStateEmitter, checkIntervalInSeconds = 30}: InactivityMonitorOptions) {
    super();
    this.appStateEmitter = appStateEmitter;
    this.checkIntervalMs = checkIntervalInSeconds * msInSec;
  }

  get started(): boolean {
    return this.checkTimer.isRunning();
  }

  get userInactivityState(): UserInactivityState {
    return this.state;
  }

  get idleTimeMs(): number {
    return performance.now() - this.lastActivityTimeMs;
  }

  get reactionTimeoutInSeconds(): number {
    return this.reactionTimeoutMs / msInSec;
  }

  /** A time-out of 0 or less is none. */
  initialize(timeouts: InactivityTimeouts): void {
    // Negative values are raised to 0, which stands for no limit. With 120 and -1 the limits
    // become 7,200,000 ms and 0, and the monitor is enabled because one of them is above 0.
    this.inactivityTimeoutMs = Math.max(0, timeouts.inactivityTimeoutInMinutes) * msInMin;
    this.inactivityHomeScreenTimeoutMs = Math.max(0, timeouts.inactivityHomeScreenTimeoutInMinutes) * msInMin;
    this.reactionTimeoutMs = Math.max(0, timeouts.reactionTimeoutInSeconds) * msInSec;
    this.enabled = this.inactivityTimeoutMs > 0 || this.inactivityHomeScreenTimeoutMs > 0;
  }

  start(): void {
    if (!this.enabled || this.started) return;
    Log.info(
      TAG,
      `start: inactivity timeout: ${this.inactivityTimeoutMs / msInMin} min., ` +
        `inactivity home screen timeout: ${this.inactivityHomeScreenTimeoutMs / msInMin} min., ` +
        `reaction timeout: ${this.reactionTimeoutInSeconds} sec.`,
    );
    this.checkTimer.start(this.checkInactivity, this.checkIntervalMs);
  }

  stop(): void {
    if (!this.started) return;
    Log.info(TAG, 'stop');
    this.reactionTimer.stop();
    this.checkTimer.stop();
  }

  uninitialize(): void {
    this.stop();
  }

  reportActivity(): void {
    // Recorded before the guard, so the idle time starts again from 0 even when nobody was
    // suspected or no limit is set.
    this.lastActivityTimeMs = performance.now();
    if (!this.enabled || !this.inactivity) return;
    Log.info(TAG, 'notifyActivity: user becomes active again');
    this.inactivity = false;
    this.reactionTimer.stop();
    this.enter(UserInactivityState.Active);
  }

  setHomeScreenFocused(focused: boolean): void {
    if (focused === this.homeScreenFocused) return;
    Log.debug(TAG, 'setHomeScreenFocused: focused:', focused);
    // The idle time is not reset. After 45 minutes elsewhere, moving to a home screen with a limit
    // of 30 raises suspicion at the next check, unless activity is reported as well.
    this.homeScreenFocused = focused;
  }

  private readonly checkInactivity = (): void => {
    // Checks go on ticking during a suspicion, and without this guard each one would announce it
    // again and restart the reaction time.
    if (!this.enabled || this.inactivity) return;
    Log.debug(TAG, 'checkInactivity');
    if (!this.isSuspectedInactive()) {
      this.reactionTimer.stop();
      return;
    }
    Log.info(TAG, 'notifySuspectedInactive: user suspected of being inactive');
    // Set before listeners are told, because reportActivity() returns early while it is false. A
    // listener that reports activity thereby clears it, and no reaction time is started.
    this.inactivity = true;
    this.enter(UserInactivityState.SuspectedInactive);
    // A listener may have reported activity or stopped the monitor.
    if (this.inactivity && this.started) {
      this.reactionTimer.start(this.onReactionTimeout, this.reactionTimeoutMs);
    }
  };

  private isSuspectedInactive(): boolean {
    const timeout = this.homeScreenFocused ? this.inactivityHomeScreenTimeoutMs : this.inactivityTimeoutMs;
    // Zero has to be ruled out first, as every idle time would satisfy the comparison below.
    if (timeout === 0) return false;
    const idle = performance.now() - this.lastActivityTimeMs;
    Log.debug(TAG, 'isSuspectedInactive: seconds from last interaction:', idle / msInSec);
    return idle >= timeout;
  }

  private readonly onReactionTimeout = (): void => {
    // Asked when the time runs out, not when it starts. In the background the suspicion just
    // stays, and the timer is not started again until activity has been reported and a new
    // suspicion arises.
    if (this.appStateEmitter.currentState === 'active') {
      Log.info(TAG, 'notifyUserInactive: no user reaction, inactivating app');
      this.enter(UserInactivityState.Inactive);
    } else {
      Log.info(TAG, 'notifyUserInactive: app is not active, skipping');
    }
  };

  /** Listeners still read the state before. */
  private enter(state: UserInactivityState): void {
    this.notify(state);
    this.state = state;
  }
}
