/*
 * Renders the tabs that have been shown so far and makes only the current one visible. Visited
 * tabs stay mounted, so returning to one doesn't build it again.
 */
import {useState} from 'react';
import {ResourceSavingScene} from '@/components/kit/layout/ResourceSavingScene';
import {Log} from '@/foundation/core/log';
import {NativeNotificationEvent} from '@/foundation/domain/NativeNotificationEvent';
import {useEventListener} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import type {Tabs} from './useTabs';

const TAG = 'ScreensContainer';

/** A tab is built when it is first shown and then kept, until memory runs low. */
export function ScreensContainer({state: {routes, index}, descriptors}: Pick<Tabs, 'state' | 'descriptors'>) {
  const current = routes[index]?.key;
  const [shown, setShown] = useState<readonly string[]>([]);
  // Set during rendering, so React renders again before it touches the children. This also covers
  // release: with a, b and c shown and c current, the list goes from empty straight to c, and the
  // tab on screen isn't unmounted.
  if (current && !shown.includes(current)) setShown([...shown, current]);

  const release = () => {
    if (shown.length === 1) {
      Log.warn(TAG, 'Low memory detected: no screens to clear');
      return;
    }
    Log.warn(TAG, 'Low memory detected: clearing cached screens');
    setShown([]);
  };
  useEventListener(NativeNotificationEvent.lowMemoryStateDetected, release, mw.system);

  return routes
    .filter(({key}) => shown.includes(key))
    .map(({key, name}) => (
      <ResourceSavingScene key={key} debugName={name} isVisible={key === current} enterStrategy="topLeft">
        {descriptors[key]?.render()}
      </ResourceSavingScene>
    ));
}
