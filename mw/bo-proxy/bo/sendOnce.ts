import {isAnswerLost} from './isAnswerLost';

/**
 * For what must not happen twice. After a lost answer `look` finds out what has become of it; without a result it has
 * not happened, or nobody knows.
 */
export async function sendOnce<Result>(
  send: () => Promise<Result>,
  look: () => Promise<Result | undefined>,
): Promise<Result> {
  try {
    return await send();
  } catch (error) {
    const found = isAnswerLost(error) ? await look().catch(() => undefined) : undefined;
    if (found === undefined) throw error;
    return found;
  }
}
