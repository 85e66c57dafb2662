import {lazy} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional';
import type {SwipeTrackProps} from './SwipeTrackView';

const SwipeTrackView = lazy(() => import('./SwipeTrackView'));

/** A panel that the finger swipes away and back along one axis. */
export const SwipeTrack = (props: SwipeTrackProps) => (
  <ZelvoSuspense fullScreen>
    <SwipeTrackView {...props} />
  </ZelvoSuspense>
);
