import {useMemo, useState} from 'react';
import {useEventListener} from '@/foundation/hooks';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {useCurrentProfile} from './currentProfile';

/** The current profile first, or else the main one; the others by name. */
function sortProfiles(profiles: readonly Profile[], current: Profile | undefined): Profile[] {
  const first = current ?? profiles.find(({isMain}) => isMain);
  const rank = ({id}: Profile) => (id === first?.id ? 0 : 1);
  return [...profiles].sort((a, b) => rank(a) - rank(b) || a.name.localeCompare(b.name));
}

export function useProfilesList(): Profile[] {
  const current = useCurrentProfile();
  const [profiles, setProfiles] = useState<readonly Profile[]>(() => mw.customer.profiles);
  // The list may be the same one, with another name in it.
  useEventListener(CustomerEvent.ProfileListUpdate, list => setProfiles([...list]), mw.customer);
  return useMemo(() => sortProfiles(profiles, current), [profiles, current]);
}
