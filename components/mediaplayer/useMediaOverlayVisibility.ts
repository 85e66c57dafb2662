import {useState} from 'react';
import {useAppState, useChangeEffect, useFunction, useLazyEffect, useTimer} from '@/foundation/hooks';
import {playerOverlayConfig} from '@/foundation/ui/constants/behaviour';

/** The overlay hides after a while without activity. While it is held nothing hides it, not even the viewer. */
export function useMediaOverlayVisibility(isHeld: boolean) {
  const [isRequested, setRequested] = useState(true);
  const {setTimer, clearTimer} = useTimer();
  const appState = useAppState();

  const hide = useFunction(() => {
    if (!isHeld) setRequested(false);
  });
  const scheduleHide = () => setTimer(hide, playerOverlayConfig.vodHideTimeout * 1000);
  const show = useFunction(() => {
    setRequested(true);
    scheduleHide();
  });

  useLazyEffect(() => {
    if (!isHeld) scheduleHide();
  }, [isHeld]);
  // Playback returns paused, some seconds later: the controls wait for it.
  useChangeEffect(() => {
    if (appState !== 'active') return;
    clearTimer();
    setRequested(true);
  }, [appState]);

  return {isRequested, show, hide};
}
