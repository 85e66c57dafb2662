import {Log} from '@/foundation/core/log';
import {atTime, eventTime} from './eventTime';

/** Does things at once or, while it is held, later in their order and as of their time. */
export class Sequence {
  private waiting: (() => void)[] = [];
  private holds = 0;

  get isHeld(): boolean {
    return this.holds > 0;
  }

  run(action: () => void): void {
    if (!this.isHeld) {
      action();
      return;
    }
    const time = eventTime();
    this.waiting.push(() => atTime(time, action));
  }

  hold(): void {
    this.holds++;
  }

  release(): void {
    // Held until all is done: what comes up meanwhile is the last. An action may also hold the others once more.
    while (this.holds === 1 && this.waiting.length > 0) this.runNext();
    this.holds--;
  }

  forgetWaiting(): void {
    this.waiting = [];
  }

  private runNext(): void {
    try {
      this.waiting.shift()?.();
    } catch (error) {
      Log.error('Sequence', 'Something was not reported', error);
    }
  }
}
