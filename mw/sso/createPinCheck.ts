import {inTime} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';

/** For PINs that the sign-on keeps. Another device may have changed them: each login brings the present ones. */
export function createPinCheck(login: () => Promise<void>) {
  let readAt = -Infinity;
  return async (pin: string, getKnown: () => string): Promise<boolean> => {
    // After a change whose answer was lost none is known.
    const isKnown = () => pin !== '' && getKnown() === pin;
    if (isKnown() && performance.now() - readAt < DateUtils.msInMin) return true;
    try {
      await (isKnown() ? inTime('PIN', login()) : login());
      readAt = performance.now();
    } catch (error) {
      // Whoever has pulled the plug must not guess for ever: the known one still counts.
      Log.error('PinCheck', 'The present PIN is not known', error);
    }
    return isKnown();
  };
}
