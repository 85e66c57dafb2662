import {delay} from '@/foundation/core/async';
import {toError, type Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isWorthRetry} from './retryPolicies';

export type RetryPolicy<T> = {
  /** One attempt. */
  try: () => Promise<T>;
  isRetryNeeded?: ((error: Error) => boolean) | undefined;
  /** How many retries are allowed in total when the latest failure is this one. */
  maxRetries: (error: Error) => number;
  /** Milliseconds, or a function of the retry's number, counted from 1. */
  retryPeriod?: number | ((retry: number) => number) | undefined;
  /** Runs beside the wait; the retry starts when both have ended. */
  beforeRetry: (error: Error) => Promise<void> | void;
  onMaxRetryExceeded: (error: Error) => void;
  /** Asked after a final failure: resolves to start the operation over, rejects to give up. */
  shouldRunAgain?: ((error: Error) => Promise<void>) | undefined;
  /** It must not happen twice: the caller hears how the last run went, which may have done its work. */
  isOnce?: boolean | undefined;
};

const TAG = 'RetryManager';

/** Runs one operation, as often as its policy allows. */
export class RetryManager<T> {
  private retries = 0;

  public constructor(private readonly policy: RetryPolicy<T>) {}

  /** Retries made since the last start. */
  public get retryCount(): number {
    return this.retries;
  }

  public async try(): Promise<T> {
    try {
      return await this.runWithRetries();
    } catch (failure) {
      const {shouldRunAgain, isOnce} = this.policy;
      if (!shouldRunAgain) throw failure;
      // Whatever goes wrong from here on, the caller hears of what led to the question.
      const tellFirst = () => {
        throw failure;
      };
      await shouldRunAgain(toError(failure)).catch(tellFirst);
      this.retries = 0;
      return isOnce ? this.try() : this.try().catch(tellFirst);
    }
  }

  private async runWithRetries(): Promise<T> {
    let next = this.policy.try;
    for (;;) {
      try {
        return await next();
      } catch (failure) {
        const error = toError(failure);
        if (!this.mayRetry(error)) throw failure;
        next = () => this.retry(error);
      }
    }
  }

  private mayRetry(error: Error): boolean {
    const {isRetryNeeded = isWorthRetry, maxRetries, onMaxRetryExceeded} = this.policy;
    if (!isRetryNeeded(error)) return false;
    if (this.retries + 1 <= maxRetries(error)) return true;
    Log.error(TAG, 'MaxRetryExceeded:', error);
    onMaxRetryExceeded(error);
    return false;
  }

  private async retry(error: Error): Promise<T> {
    const {retryPeriod, beforeRetry} = this.policy;
    this.retries += 1;
    const wait = typeof retryPeriod === 'function' ? retryPeriod(this.retries) : retryPeriod;
    await Promise.all([beforeRetry(error), this.wait(wait)]);
    Log.info(TAG, `retrying (${this.retries}) because of an error:`, error);
    return this.policy.try();
  }

  private async wait(ms = 0): Promise<void> {
    if (ms <= 0) return;
    Log.info(TAG, `waiting for ${ms}ms before retrying`);
    await delay(ms);
  }
}
