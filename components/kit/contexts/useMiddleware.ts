import {useEventListener, useForceUpdate} from '@/foundation/hooks';
import {mw, type MW} from '@/mw/mw';
import {MWModulesEmitterEvent} from '@/mw/MWEvent';

/** The middleware; the caller is drawn anew when a logout has replaced its modules. */
export const useMiddleware = (): MW => {
  const {forceUpdate} = useForceUpdate();
  useEventListener(MWModulesEmitterEvent.Reinitialized, forceUpdate, mw.modulesEmitter);
  return mw;
};
