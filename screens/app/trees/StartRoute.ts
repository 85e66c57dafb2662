/*
 * Asks the device for a start route and goes there if the root navigator knows the name. The
 * component draws nothing and exists for its mount effect.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useEffectOnce} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import type {NavigationRef} from '@/screens/navigation/NavigationRef';
import type {AppMachine} from '../machine/AppMachine';
import {appTag} from '../machine/AppStore';

/**
 * Kept outside the component, so that a remount with the same machine does not ask again. Being
 * weak, it does not keep a discarded machine alive.
 */
const asked = new WeakSet<AppMachine>();

async function openStartRoute(navigationRef: NavigationRef): Promise<void> {
  try {
    const route = await mw.system.getStartRouteName();
    // Tested after the wait, as the container may have gone meanwhile.
    if (!route || !navigationRef.isReady()) return;
    // Without a root state this is undefined, and nothing is dispatched.
    const isKnown = navigationRef.getRootState()?.routeNames.includes(route);
    Log.info(appTag, 'Start route', route, {isKnown});
    if (isKnown) navigationRef.dispatch({type: 'NAVIGATE', payload: {name: route}});
  } catch (error) {
    // A device without this feature is no error, so it leaves no log.
    if (error instanceof Error && error.type === ErrorType.NotSupported) return;
    Log.error(appTag, 'Error navigating to start route', error);
  }
}

/** A device may name the screen to open first; it is asked once in the life of the root. */
export function StartRoute({app, navigationRef}: {app: AppMachine; navigationRef: NavigationRef}) {
  useEffectOnce(() => {
    if (asked.has(app)) return;
    asked.add(app);
    void openStartRoute(navigationRef);
  });
  return null;
}
