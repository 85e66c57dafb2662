import {inTime} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';

/** For PINs that the sign-on keeps. Another device may have changed them: each login brings the present ones. */
export function createPinCheck(login: () => Promise<void>) {
  let readAt = -Infinity;
  return async (pin: string, getKnown: () => string): Promise<boolean> => {
    if (!pin) return false;
    const isKnown = () => getKnown() === pin;
    if (isKnown() && performance.now() - readAt < DateUtils.msInMin) return true;
    try {
      await (isKnown() ? inTime('PIN', login()) : login());
      readAt = performance.now();
    } catch (error) {
      Log.error('PinCheck', 'The present PIN is not known', error);
      // After a change whose answer was lost nobody can call one wrong.
      if (!getKnown()) throw error;
      // Whoever has pulled the plug must not guess for ever: the known one still counts.
    }
    return isKnown();
  };
}
