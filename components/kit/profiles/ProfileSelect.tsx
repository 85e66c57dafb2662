import {lazy} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional';
import type {ProfileSelectProps} from './ProfileSelectProps';

const ProfileSelectView = lazy(() => import('./ProfileSelectView'));

/** Lets the user pick a profile. */
export const ProfileSelect = ({visible = true, ...props}: ProfileSelectProps) =>
  visible && (
    <ZelvoSuspense fullScreen>
      <ProfileSelectView {...props} />
    </ZelvoSuspense>
  );
ProfileSelect.displayName = 'ProfileSelect';
