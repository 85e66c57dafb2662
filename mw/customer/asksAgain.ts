import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {doNothing} from '@/foundation/core/functions';
import {Reattempts} from '@/foundation/http/Reattempts';

/**
 * Reads what a profile holds. A read that fails tells so, leaves what is there, and is repeated until it succeeds or
 * nobody wants it any more.
 */
export const asksAgain = (isWanted: () => boolean): ((read: () => Promise<void>) => Promise<void>) => {
  const reattempts = new Reattempts();
  const ask = async (read: () => Promise<void>): Promise<void> => {
    try {
      await read();
      reattempts.end();
    } catch (error) {
      if (isPassingError(error)) reattempts.schedule(() => isWanted() && void ask(read).catch(doNothing));
      throw error;
    }
  };
  return ask;
};
