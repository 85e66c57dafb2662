import {randomBetween} from '@/foundation/utils';

/** Milliseconds. After the longest without a refusal all was well. */
const [firstPause, longestPause] = [15_000, 120_000];

/**
 * When a token that the back office has refused is worth another. The first always is. Where the new one is refused,
 * too, the next hardly helps, and all clients together would keep the sign-on down as well.
 */
class RenewalPace {
  private renewals = 0;
  private nextRenewal = 0;
  private lastRefusal = 0;

  /** Asked at each refusal; a yes is to be followed by a renewal. */
  isDue(now = performance.now()): boolean {
    if (now - this.lastRefusal > longestPause) this.reset();
    this.lastRefusal = now;
    if (this.renewals > 0 && now < this.nextRenewal) return false;
    const pause = Math.min(firstPause * 2 ** this.renewals, longestPause);
    this.nextRenewal = now + pause * randomBetween(0.5, 1.5);
    this.renewals += 1;
    return true;
  }

  /** Somebody signs in. */
  reset(): void {
    this.renewals = 0;
  }
}

/** One for the whole page: a start that fails for its token is followed by the next. */
export const renewalPace = new RenewalPace();
