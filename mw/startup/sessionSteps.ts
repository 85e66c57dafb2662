import {Log} from '@/foundation/core/log';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {mark} from './marks';

/** How the steps of a login end when a logout comes between them. */
export const makeSessionSteps = (mw: Middleware) => {
  const {bo, subscriptions} = mw;
  const {signal} = mw.start;

  return {
    signal,

    /** Runs the step unless the session is over by then. */
    step: (run: () => Promise<void>) => async (): Promise<void> => {
      if (!signal.aborted) await run();
    },

    /** What every signed-in viewer needs: the back office's parameters, payments and subscriptions. */
    setUpBackOffice: async (): Promise<void> => {
      mark('begin bo set');
      const [payment] = await Promise.all([mw.parts.modules.payment(), bo.setParameters()]);
      if (signal.aborted) return;
      mark('begin bo set end');
      await mw.initializePaymentModule(payment);
      await subscriptions.initialize();
    },

    /** Without that step there is no start; after a logout nobody waits for one. */
    fail: (message: string, step: string, error: unknown): void => {
      Log.error('MW', message, error);
      if (signal.aborted) return;
      mark(`initializationFailed: ${step}`);
      mw.notify(MWEvent.initializationFailed, error);
    },
  };
};
