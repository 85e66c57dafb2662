import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import type {MediaUpdate} from '../PlayerEvents';
import type {EventUpdaterEvents} from './EventUpdaterEvents';

const TAG = 'Updater';
const longestDelayS = 3600;
/** A gap in the guide may end at any minute. */
const longestDelayInGapS = 30;

export interface UpdateOptions {
  /** A seek, a skip or trick play asks. */
  scheduledOnPositionChangeRequest?: boolean;
}

/** One update at a time; after a failure position reports ask for the next one only when some time has passed. */
export abstract class Updater extends EventEmitter<{[EventUpdaterEvents.NewEvent]: MediaUpdate | undefined}> {
  /** Until then position reports cause no update. */
  protected timestamp: Date | null = null;
  /** Failures in a row. */
  private requestsCount = 0;
  private updateInProgress: Promise<void> | null = null;

  protected abstract updateData(date: Date, options: UpdateOptions): Promise<void>;
  protected abstract handleError(error: unknown): void;

  /** Waits for its turn; never fails. */
  async update(date: Date, options: UpdateOptions = {}): Promise<void> {
    while (this.updateInProgress) await this.updateInProgress;
    this.updateInProgress = this.runUpdate(date, options);
    await this.updateInProgress;
  }

  canUpdate(): boolean {
    if (this.updateInProgress) {
      Log.debug(TAG, 'canUpdate: blocked because update in progress');
      return false;
    }
    if (this.timestamp && Date.now() < this.timestamp.getTime()) {
      Log.debug(TAG, 'canUpdate: update delayed until', this.timestamp);
      return false;
    }
    return true;
  }

  getUpdateInProgress(): Promise<void> | null {
    return this.updateInProgress;
  }

  release(): void {
    this.clear();
    this.resetDelay();
  }

  private async runUpdate(date: Date, options: UpdateOptions): Promise<void> {
    try {
      await this.updateData(date, options);
      this.resetDelay();
    } catch (error) {
      this.onError(error);
    } finally {
      this.updateInProgress = null;
    }
  }

  private resetDelay(): void {
    this.requestsCount = 0;
    this.timestamp = null;
  }

  private onError(error: unknown): void {
    const isGap = error instanceof Error && error.type === ErrorType.EPGEventNotFound;
    const longestS = isGap ? longestDelayInGapS : longestDelayS;
    const delayS = Math.min(longestS, this.requestsCount ** 2 * 60 + 5);
    this.requestsCount = isGap ? 1 : this.requestsCount + 1;
    this.timestamp = new Date(Date.now() + delayS * 1000);
    Log.error(TAG, 'updateData failed', error, 'delay:', delayS);
    this.handleError(error);
  }
}
