import {inTime} from '@/foundation/core/async';
import {ErrorType, toError} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import type {Extra} from '@/mw/bo-proxy/bo/extra';

/** What the answers to one question can be shown without. What has come once stays, until it comes anew. */
export class Extras {
  private known = new Map<string, {value: unknown; isWhole: boolean}>();

  /** `onLate` hears of what comes after nothing could be shown of it. */
  constructor(private readonly onLate: () => void) {}

  /** For another question. */
  public forget(): void {
    this.known = new Map();
  }

  /** For one reading, which may go on after another question has taken its place. */
  public begin(): {take: Extra; isIncomplete: () => boolean} {
    const {known, onLate} = this;
    const missing = new Set<string>();
    return {
      async take<Value>(what: string, loading: Promise<Value>, id = '') {
        const name = `${what} ${id}`;
        let isLeftOut = false;
        // Also one that comes late is good for the next reading.
        loading.then(value => {
          const isNews = !known.has(name);
          // What has taken an extra of its own may lack that.
          known.set(name, {value, isWhole: [...missing].every(other => other === name)});
          if (isLeftOut && isNews) onLate();
        }, doNothing);
        await inTime(what, loading).catch((error: unknown) => {
          isLeftOut = true;
          Log.warn('Extras', `Left out a ${what} that could not be read`, error);
          // From a server that is always slow nothing better is to be had.
          const isLate = toError(error).type === ErrorType.HttpTimeout;
          if (isPassingError(error) && !(isLate && known.get(name)?.isWhole)) missing.add(name);
        });
        // Only what has come under this name is kept under it.
        return known.get(name)?.value as Value | undefined;
      },
      /** Something is missing that may still come. */
      isIncomplete: () => missing.size > 0,
    };
  }
}
