import {useMiddleware} from '@/components/kit/contexts';
import {useEventListener} from '@/foundation/hooks';
import {UserInactivityState} from '@/mw/inactivity/InactivityMonitor';

/** Calls back when the viewer has not answered the question whether he is still there. */
export const useInactivityListener = (callback: () => void, enabled = true): void =>
  useEventListener(UserInactivityState.Inactive, callback, useMiddleware().inactivityMonitor, enabled);
