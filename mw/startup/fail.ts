import {Log} from '@/foundation/core/log';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {mark} from './marks';

/** Reports a step that failed, unless a logout has meanwhile ended the session it belonged to. */
export const makeFail = (mw: Middleware) => {
  const {modulesSignal} = mw;
  return (message: string, step: string, error: unknown): void => {
    Log.error('MW', message, error);
    if (modulesSignal.aborted) return;
    mark(`initializationFailed: ${step}`);
    mw.notify(MWEvent.initializationFailed, error);
  };
};
