import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';
import type {ProfileSelectProps} from './ProfileSelectProps';

const ProfileSelectView = loadDialog(
  async () => (await import('./ProfileSelectView')).default,
  <SuspenseFallback fullScreen />,
);

/** Lets the user pick a profile. */
export const ProfileSelect = ({visible = true, ...props}: ProfileSelectProps) =>
  visible && <ProfileSelectView {...props} />;
ProfileSelect.displayName = 'ProfileSelect';
