/*
 * Wraps a time-out so that at most one is pending per timer: a new start cancels the former one.
 */
import {startTimeout} from '@/foundation/core/async/timeouts';

/** A one-shot or repeating time-out; a subclass may draw each period anew in `computeTimeout`. */
export class Timer {
  private cancelRun: (() => void) | undefined;

  public constructor(private readonly interval = false) {}

  public start(callback: () => void, timeout: number): void {
    this.stop();
    const cancel = startTimeout(() => {
      try {
        callback();
      } finally {
        // False once the callback has stopped or restarted the timer, whose new state must then
        // stay untouched. Standing in `finally`, the check lets an interval go on after a callback
        // that throws.
        const goesOn = this.cancelRun === cancel;
        if (goesOn) this.cancelRun = undefined;
        if (goesOn && this.interval) this.start(callback, timeout);
      }
    }, this.computeTimeout(timeout));
    this.cancelRun = cancel;
  }

  public stop(): void {
    this.cancelRun?.();
    this.cancelRun = undefined;
  }

  public isRunning(): boolean {
    return this.cancelRun !== undefined;
  }

  public computeTimeout(timeout: number): number {
    return timeout;
  }
}
