import {inTime} from '@/foundation/core/async';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';

/** `what` names it, as one of several of its kind where there are several. */
export type Extra = <Value>(what: string, loading: Promise<Value>) => Promise<Value | undefined>;

/** What the answers to one question can be shown without. What has come once stays, until it comes anew. */
export class Extras {
  /** Something is missing that may still come. */
  public isIncomplete = false;
  private known = new Map<string, unknown>();

  /** With each reading. */
  public begin(): void {
    this.isIncomplete = false;
  }

  /** For another question. */
  public forget(): void {
    this.known = new Map();
  }

  public readonly take: Extra = async <Value>(what: string, loading: Promise<Value>) => {
    const {known} = this;
    // Also one that comes late is good for the next reading.
    loading.then(value => known.set(what, value), doNothing);
    await inTime(what, loading).catch((error: unknown) => {
      Log.warn('Extras', `Left out a ${what} that could not be read`, error);
      this.isIncomplete ||= isPassingError(error);
    });
    // Only what has come under this name is kept under it.
    return known.get(what) as Value | undefined;
  };
}
