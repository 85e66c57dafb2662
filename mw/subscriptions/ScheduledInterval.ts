import {longDelay} from '@/foundation/core/async';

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
  private repetition: ReturnType<typeof setInterval> | undefined;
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
      if (!cleared) this.repetition = setInterval(onIntervalTick, interval);
    });
  }

  clear(): void {
    this.cancelStart();
    clearInterval(this.repetition);
  }
}
