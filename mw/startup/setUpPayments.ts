import {comesInTime} from '@/foundation/core/async';
import type {Middleware} from '@/mw/Middleware';

/** For every signed-in viewer. The methods of a silent service come in later. */
export const setUpPayments = async (mw: Middleware): Promise<void> => {
  const {signal} = mw.start;
  const payment = await mw.parts.modules.payment();
  if (signal.aborted) return;
  await comesInTime('payment methods', mw.initializePaymentModule(payment));
  await mw.subscriptions.initialize();
};
