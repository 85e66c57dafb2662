import {useState} from 'react';
import {usePlaybackParameters} from '@/components/player/hooks/usePlaybackParameters';
import {useChangeEffect, useFunction, useLazyEffect, useTimer} from '@/foundation/hooks';
import {playerOverlayConfig} from '@/foundation/ui/constants/behaviour';

/** Each is kept apart: one that ends must not end another. */
type HidePrevention = 'playback' | 'progressBar' | 'payPerView';

/** The overlay hides by itself after a while, unless something holds it. What begins to hold it also shows it. */
export function useOverlayVisibility({modalVisible = false}: {modalVisible?: boolean} = {}) {
  const {paused, rewindDirection} = usePlaybackParameters();
  const [overlayVisible, setVisible] = useState(false);
  const [preventions, setPreventions] = useState<Partial<Record<HidePrevention, boolean>>>({});
  const isPrevented = Object.values(preventions).includes(true);
  const {setTimer, clearTimer} = useTimer();

  const scheduleHide = () =>
    isPrevented ? clearTimer() : setTimer(() => setVisible(false), playerOverlayConfig.hideTimeout * 1000);

  const setHidePrevented = useFunction((reason: HidePrevention, prevented: boolean) => {
    setPreventions(current =>
      !!current[reason] === prevented ? current : {...current, [reason]: prevented},
    );
    if (prevented) setVisible(true);
  });

  useChangeEffect(
    () => setHidePrevented('playback', paused || modalVisible || !!rewindDirection),
    [paused, modalVisible, rewindDirection],
  );
  useLazyEffect(() => (overlayVisible ? scheduleHide() : clearTimer()), [overlayVisible, isPrevented]);

  return {
    overlayVisible,
    paused,
    rewindDirection,
    setHidePrevented,
    showOverlay: useFunction(() => {
      setVisible(true);
      scheduleHide();
    }),
    /** Wins over whatever holds the overlay. */
    hideOverlay: useFunction(() => {
      setPreventions({});
      setVisible(false);
    }),
  };
}
