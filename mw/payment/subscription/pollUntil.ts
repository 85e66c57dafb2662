import {delay} from '@/foundation/core/async';

const aMinute = 60_000;

export type SafeAwait = <T>(promise: Promise<T>) => Promise<T>;

/** Reads until there is an answer, for a minute unless told otherwise; a failed read is no answer. Ends with the owner of `safeAwait`. */
export async function pollUntil<T>(
  read: () => Promise<T | undefined>,
  interval: number,
  safeAwait: SafeAwait,
  limit = aMinute,
): Promise<T | undefined> {
  const end = Date.now() + limit;
  while (Date.now() < end) {
    await safeAwait(delay(interval));
    const answer = await safeAwait(read().catch(() => undefined));
    if (answer !== undefined) return answer;
  }
  return undefined;
}
