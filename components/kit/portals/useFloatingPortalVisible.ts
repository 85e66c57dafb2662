import {useState} from 'react';
import {useEffectOnce, useEventListener, useFunction} from '@/foundation/hooks';
import {TopLevelPortalEvent, TopLevelPortalManager, TopLevelPortalType} from './TopLevelPortalManager';

const {Floating, None} = TopLevelPortalType;

/** Whether the floating player counts as shown; it does also while the user has it on the whole screen. */
export function useFloatingPortalVisible(): boolean {
  const manager = TopLevelPortalManager.getInstance();
  const [isVisible, setVisible] = useState(() => manager.getCurrentPortal() === Floating);
  const follow = useFunction((type: TopLevelPortalType) =>
    setVisible(wasVisible => (wasVisible ? type !== None : type === Floating)),
  );
  useEventListener(TopLevelPortalEvent.Change, follow, manager);
  // What has changed since the first render.
  useEffectOnce(() => follow(manager.getCurrentPortal()));
  return isVisible;
}
