/*
 * Passes orientation locks on to the host's module and does nothing where that is absent. Changes
 * of orientation take another way, as device events, with one subscription kept for each listener
 * function.
 */
import {deviceEvents} from '@/platform/deviceEvents';
import {hostModule} from '@/platform/hostModule';

/** Android may report no value at all. */
export type DeviceOrientation =
  | 'PORTRAIT'
  | 'PORTRAIT-UPSIDEDOWN'
  | 'LANDSCAPE-LEFT'
  | 'LANDSCAPE-RIGHT'
  | 'FACE-UP'
  | 'FACE-DOWN'
  | 'UNKNOWN'
  | undefined;

type Listener = (orientation: DeviceOrientation) => void;

interface OrientationHost {
  lockToPortrait(): void;
  /** On either side. */
  lockToLandscape(): void;
  lockToLandscapeLeft(): void;
  lockToLandscapeRight(): void;
  unlockAllOrientations(): void;
  getDeviceOrientation(callback: Listener): void;
}

const host = hostModule<OrientationHost>('Orientation');
/**
 * Keyed by the function itself: whoever wants to remove a listener must hand in the same one, not
 * an equal copy.
 */
const subscriptions = new Map<Listener, {remove(): void}>();

/** The host's orientation lock. A page cannot lock the device: there it does nothing. */
export const Orientation = {
  lockToPortrait: (): void => host?.lockToPortrait(),
  lockToLandscape: (): void => host?.lockToLandscape(),
  lockToLandscapeLeft: (): void => host?.lockToLandscapeLeft(),
  lockToLandscapeRight: (): void => host?.lockToLandscapeRight(),
  unlockAllOrientations: (): void => host?.unlockAllOrientations(),
  // Without a host the callback runs before this call returns.
  getDeviceOrientation: (callback: Listener): void =>
    host ? host.getDeviceOrientation(callback) : callback('UNKNOWN'),
  addDeviceOrientationListener(listener: Listener): void {
    // A second subscription would replace the first in the map, which could then no longer be
    // removed.
    if (subscriptions.has(listener)) return;
    subscriptions.set(listener, deviceEvents.addListener('deviceOrientationDidChange', listener));
  },
  removeDeviceOrientationListener(listener: Listener): void {
    subscriptions.get(listener)?.remove();
    subscriptions.delete(listener);
  },
};
