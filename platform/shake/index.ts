import {deviceEvents} from '@/platform/deviceEvents';

/** The host of phones and tablets tells of each shake; answers the way to stop listening. */
export function listenToShakes(onShake: () => void): () => void {
  const subscription = deviceEvents.addListener('shake', onShake);
  return () => subscription.remove();
}
