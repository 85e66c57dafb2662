/*
 * Translates what a screen allows into calls to the native orientation module. Portrait and
 * unrestricted screens need one call; landscape, or an initial orientation, also needs a listener,
 * which the returned function removes. That function does not undo the lock itself.
 */
import {doNothing} from '@/foundation/core/functions';
import {isAndroid} from '@/foundation/platform';
import {getScreenInfo} from '@/foundation/ui/screen';
import {Orientation, type DeviceOrientation} from '@/platform/orientation';

export type AllowedOrientations = 'portrait' | 'landscape' | 'all';
export type InitialOrientation = 'portrait' | 'landscape';

function lockToLandscape(orientation: DeviceOrientation, leftByDefault: boolean): void {
  // A device lying flat tells no side, and neither does an empty answer on Android.
  const tellsNoSide = orientation ? ['FACE-UP', 'FACE-DOWN', 'UNKNOWN'].includes(orientation) : isAndroid;
  const {width, height} = getScreenInfo().size;
  // A screen that is already wider than high then gets the general landscape lock instead of a
  // particular side.
  if (tellsNoSide && width > height) Orientation.lockToLandscape();
  else if (orientation === 'LANDSCAPE-RIGHT') Orientation.lockToLandscapeRight();
  else if (orientation === 'LANDSCAPE-LEFT' || leftByDefault) Orientation.lockToLandscapeLeft();
}

/**
 * Starting from PORTRAIT, the default makes this lock to the left.
 */
const lockToLandscapeNow = () =>
  Orientation.getDeviceOrientation(orientation => lockToLandscape(orientation, true));

function onEveryTurn(listener: (orientation: DeviceOrientation) => void): () => void {
  Orientation.addDeviceOrientationListener(listener);
  return () => Orientation.removeDeviceOrientationListener(listener);
}

/** Holds the device in what a screen allows; answers the way to stop following its turns. */
export function lockOrientation(allowed: AllowedOrientations, initial?: InitialOrientation): () => void {
  if (allowed === 'landscape') {
    lockToLandscapeNow();
    // Follows the device from one landscape side to the other. A turn to PORTRAIT matches no case
    // without the default, so the last lock stays.
    return onEveryTurn(orientation => {
      if (orientation !== 'UNKNOWN') lockToLandscape(orientation, false);
    });
  }
  if (allowed === 'portrait') {
    Orientation.lockToPortrait();
    return doNothing;
  }
  if (!initial) {
    Orientation.unlockAllOrientations();
    return doNothing;
  }
  if (initial === 'portrait') Orientation.lockToPortrait();
  else lockToLandscapeNow();
  return onEveryTurn(() => Orientation.unlockAllOrientations());
}
