/*
 * Picks the profiles of one kind and keeps their order through refreshes. The order is held as a
 * list of ids, while names and other data come from the newest profiles.
 */
import {useCurrentProfile, useProfilesList} from '@/components/kit/mwHooks';
import {useComparedMemo} from '@/foundation/hooks';
import type {Profile} from '@/mw/customer/Profile';

const filters: Record<string, (profile: Profile) => boolean> = {
  adult: ({isMain, isPCEnabled}) => isMain || !isPCEnabled,
  child: ({isPCEnabled}) => isPCEnabled,
};

/**
 * Order does not count: for [a, b] and then [b, a] the first list is kept.
 */
const haveSameIds = (shown: readonly string[] | undefined, next: readonly string[]): boolean =>
  shown?.length === next.length && next.every(id => shown.includes(id));

/** The profiles of that kind. Under the user's hands they do not change places. */
export function useShownProfiles(profilesType = 'any') {
  const currentProfile = useCurrentProfile();
  const profiles = useProfilesList().filter(filters[profilesType] ?? (() => true));
  const ids = useComparedMemo(() => profiles.map(({id}) => id), [profiles], haveSameIds);
  const shown = ids.flatMap(id => profiles.find(profile => profile.id === id) ?? []);
  return {profiles: shown, currentProfile};
}
