import {isSSORetryableErrorType, type Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {RetryManager, type RetryPolicy} from './RetryManager';

const TAG = 'RetryManagerGroup';

/** Managers of which only one at a time asks the user; until the answer all others hold their next attempt. */
export class RetryManagerGroup {
  private lock: Promise<void> | undefined;

  public createManager<T>(policy: RetryPolicy<T>): RetryManager<T> {
    const {shouldRunAgain} = policy;
    return new RetryManager({
      ...policy,
      try: async () => {
        await this.waitForAnswer();
        return policy.try();
      },
      shouldRunAgain: shouldRunAgain && (error => this.join(error, () => shouldRunAgain(error))),
    });
  }

  /** What has failed for another reason may have been sent before, and is not sent again by somebody else's answer. */
  private async join(error: Error, question: () => Promise<void>): Promise<void> {
    if (this.lock && !isSSORetryableErrorType(error.type)) throw error;
    return (this.lock ??= this.ask(question));
  }

  private ask(question: () => Promise<void>): Promise<void> {
    return question().finally(() => {
      this.lock = undefined;
    });
  }

  private async waitForAnswer(): Promise<void> {
    if (!this.lock) return;
    Log.debug(TAG, 'Waiting for shouldRunAgain promise');
    try {
      await this.lock;
      Log.debug(TAG, 'shouldRunAgain promise resolved, resuming work');
    } catch {
      Log.debug(TAG, 'shouldRunAgain promise rejected, resuming work');
    }
  }
}
