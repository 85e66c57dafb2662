import {Log} from '@/foundation/core/log';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {mark} from './marks';

/** How the steps of a login end when a logout comes between them. */
export const makeSessionSteps = (mw: Middleware) => {
  const {bo, modulesSignal, subscriptions} = mw;

  /** A logout that is under way may still fail, and the session then goes on. */
  const isOver = async (): Promise<boolean> => {
    if (bo.isCustomerGone) return true;
    try {
      if (!bo.runningLogout) return modulesSignal.aborted;
      await bo.runningLogout;
      return true;
    } catch {
      return modulesSignal.aborted;
    }
  };

  return {
    isOver,

    /** Runs the step unless the session is over by then. */
    step: (run: () => Promise<void>) => async (): Promise<void> => {
      if ((bo.runningLogout || bo.isCustomerGone) && (await isOver())) return;
      await run();
    },

    /** What every signed-in viewer needs: the back office's parameters, payments and subscriptions. */
    setUpBackOffice: async (): Promise<void> => {
      mark('begin bo set');
      const [payment] = await Promise.all([mw.parts.modules.payment(), bo.setParameters()]);
      if (modulesSignal.aborted) return;
      mark('begin bo set end');
      await mw.initializePaymentModule(payment);
      await subscriptions.initialize();
    },

    /** Without that step there is no start; after a logout nobody waits for one. */
    fail: async (message: string, step: string, error: unknown): Promise<void> => {
      Log.error('MW', message, error);
      if (await isOver()) return;
      mark(`initializationFailed: ${step}`);
      mw.notify(MWEvent.initializationFailed, error);
    },
  };
};
