/*
 * Holds the orientations the screen allows, starting from 'all'. A request narrows them and raises
 * a flag, and the device turns heard while the screen is focused use that flag to decide when to
 * allow all again.
 */
import {useEffect, useRef, useState} from 'react';
import type {AllowedOrientations} from '@/components/screen/lockOrientation';
import {useFunction, useIsScreenFocused} from '@/foundation/hooks';
import {Orientation} from '@/platform/orientation';

/** A button may turn the screen. That holds until the viewer has turned the device to match, and then once more. */
export function useSupportedOrientation() {
  const {isScreenFocused} = useIsScreenFocused();
  const [supportedOrientation, setSupported] = useState<AllowedOrientations>('all');
  const isChangeRequested = useRef(false);

  useEffect(() => {
    if (!isScreenFocused) return undefined;
    const onTurn = () => {
      // The flag is read before it is cleared: after one request the first turn only clears it,
      // and the second sets 'all'.
      if (!isChangeRequested.current) setSupported('all');
      isChangeRequested.current = false;
    };
    Orientation.addDeviceOrientationListener(onTurn);
    return () => Orientation.removeDeviceOrientationListener(onTurn);
  }, [isScreenFocused]);

  return {
    supportedOrientation,
    changeOrientation: useFunction((orientation: AllowedOrientations) => {
      isChangeRequested.current = true;
      setSupported(orientation);
    }),
    onScreenBlurred: useFunction(() => setSupported('all')),
  };
}
