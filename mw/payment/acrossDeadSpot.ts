import {delay} from '@/foundation/core/async';
import {isPassingError} from '@/foundation/core/errors/isPassingError';

/** So many milliseconds a phone is often without a network. */
const deadSpot = 2000;

/** For what a payment would fail without: after a failure that may pass it is read once more. */
export const acrossDeadSpot = <T>(read: () => Promise<T>): Promise<T> =>
  read().catch(async (error: unknown) => {
    if (!isPassingError(error)) throw error;
    await delay(deadSpot);
    return read();
  });
