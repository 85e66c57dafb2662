import {Log} from '@/foundation/core/log';
import {EventEmitter, Timer} from '@/foundation/events';

const TAG = 'WakeupDetector';

export enum WakeupDetectorState {
  Wakeup = 'Wakeup',
}

interface WakeupEvents {
  /** The last sign of life, in milliseconds since the epoch. */
  [WakeupDetectorState.Wakeup]: {asleepSince: number};
}

/** Notices, while somebody listens, that the device has slept: its timers stood still and the clock went on. */
export class WakeupDetector extends EventEmitter<WakeupEvents> {
  private readonly checkIntervalMs: number;
  private readonly timer = new Timer(true);
  private lastCheckTimestamp = Date.now();

  constructor({checkIntervalInSeconds = 60}: {checkIntervalInSeconds?: number} = {}) {
    super({onAnyListeners: () => this.start(), onNoListeners: () => this.stop()});
    this.checkIntervalMs = checkIntervalInSeconds * 1000;
  }

  get started(): boolean {
    return this.timer.isRunning();
  }

  start(): void {
    if (this.started) return;
    Log.debug(TAG, 'start');
    // While nobody listened there were no checks: that was no sleep.
    this.lastCheckTimestamp = Date.now();
    this.timer.start(() => this.check(), this.checkIntervalMs);
  }

  stop(): void {
    if (!this.started) return;
    Log.debug(TAG, 'stop');
    this.timer.stop();
  }

  uninitialize(): void {
    this.stop();
  }

  notifyAwakening(asleepSince = this.lastCheckTimestamp): void {
    Log.info(TAG, 'notifyAwakening');
    this.notify(WakeupDetectorState.Wakeup, {asleepSince});
  }

  /** For whoever must know at once: the timer comes up to an interval after the end of the sleep. */
  check(): void {
    const now = Date.now();
    const lastSign = this.lastCheckTimestamp;
    this.lastCheckTimestamp = now;
    if (now > lastSign + 5 * this.checkIntervalMs) this.notifyAwakening(lastSign);
  }
}
