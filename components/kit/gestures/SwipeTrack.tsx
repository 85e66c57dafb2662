import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';

/** A panel that the finger swipes away and back along one axis. */
export const SwipeTrack = loadOnDemand(
  async () => (await import('./SwipeTrackView')).default,
  <SuspenseFallback fullScreen />,
);
