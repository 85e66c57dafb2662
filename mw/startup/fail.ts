import {Log} from '@/foundation/core/log';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {mark} from './marks';

const failures = {
  setParameters: 'MW initialization failed',
  'customer initialization': 'MW initialization failed',
  'Checking subscription status': 'Checking subscription status failed',
  'Customer profiles initialization': 'Customer profiles initialization failed',
  'data preload': 'MW initialization failed',
};

export type Stage = keyof typeof failures;

/** Without that stage there is no start; after a logout nobody waits for one. */
export const fail = (mw: Middleware, signal: AbortSignal, stage: Stage, error: unknown): void => {
  if (signal.aborted) return;
  Log.error('MW', failures[stage], error);
  mark(`initializationFailed: ${stage}`);
  mw.notify(MWEvent.initializationFailed, error);
};
