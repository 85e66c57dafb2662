/*
 * Lets an answer, an abort and a token loop compete to end one wait. An answer or an abort settles
 * the request and stops the loop at its next check; a token that arrives first ends the loop
 * through `onTokenRenewed` and settles nothing here. A failed token request is logged and leads to
 * the next attempt.
 */
import {delay} from '@/foundation/core/async';
import {Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {randomizedRetryPeriod} from '@/foundation/http';
import {BOUserActionRequiredPayload} from '@/mw/bo-proxy/bo/BOEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';

/** Puts the question of a request, and meanwhile asks the sign-on server itself: nobody may be there to answer. */
export const askUntilTokenRenewed = async (
  {errorType, resolve, reject}: BOUserActionRequiredPayload,
  signal: AbortSignal,
  ask: (question: BOUserActionRequiredPayload) => void,
  onTokenRenewed: () => void,
): Promise<void> => {
  let isOpen = true;
  const closing = (answer: (reason?: unknown) => void) => (reason?: unknown) => {
    isOpen = false;
    // A start may last for weeks.
    signal.removeEventListener('abort', onAbort);
    answer(reason);
  };
  const giveUp = closing(reject);
  const onAbort = () => giveUp(new Error(errorType));
  signal.addEventListener('abort', onAbort);
  ask(new BOUserActionRequiredPayload(errorType, closing(resolve), giveUp));
  for (let attempt = 1; ; attempt++) {
    await delay(randomizedRetryPeriod(attempt));
    // An answer given during the delay ends the loop before another token request goes out.
    if (!isOpen) return;
    try {
      await boProxy.sso.getToken();
      onTokenRenewed();
      return;
    } catch (error) {
      Log.debug('BackOffice', 'The sign-on is still in trouble', error);
    }
  }
};
