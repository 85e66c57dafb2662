import {inTime} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';

/** `what` names it, `id` tells it from others whose server is the same. */
export type Extra = <Value>(what: string, loading: Promise<Value>, id?: string) => Promise<Value | undefined>;

/** For what the main thing can be shown without: where it cannot be read it is left out. */
export async function extra<Value>(what: string, loading: Promise<Value>): Promise<Value | undefined> {
  try {
    return await loading;
  } catch (error) {
    Log.warn('BOAdapter', `Left out a ${what} that could not be read`, error);
    return undefined;
  }
}

/** Left out also where it does not come soon. */
export const promptExtra = <Value>(what: string, loading: Promise<Value>): Promise<Value | undefined> =>
  extra(what, inTime(what, loading));
