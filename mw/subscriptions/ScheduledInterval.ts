import {longDelay} from '@/foundation/core/async';
import {Timer} from '@/foundation/events';

/** Milliseconds: no setting makes a storm of the ticks. */
const shortestInterval = 10_000;

interface ScheduledIntervalOptions {
  startDate: Date;
  /** Milliseconds. */
  interval: number;
  onIntervalStarted: () => void;
  /** First called one interval after the start date. */
  onIntervalTick: () => void;
}

/** Waits for a date, perhaps for months, and then repeats. */
export class ScheduledInterval {
  private readonly repetition = new Timer(true);
  private readonly cancelStart: () => void;

  constructor({startDate, interval, onIntervalStarted, onIntervalTick}: ScheduledIntervalOptions) {
    const {promise, cancel} = longDelay(startDate.getTime() - Date.now());
    let cleared = false;
    this.cancelStart = () => {
      cleared = true;
      cancel();
    };
    void promise.then(() => {
      if (cleared) return;
      onIntervalStarted();
      const period = interval > shortestInterval ? interval : shortestInterval;
      if (!cleared) this.repetition.start(onIntervalTick, period);
    });
  }

  clear(): void {
    this.cancelStart();
    this.repetition.stop();
  }
}
