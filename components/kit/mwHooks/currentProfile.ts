/*
 * Gives components the current profile and parts of it, and renders them again when these change.
 * One hook follows the customer's events and keeps the profile in state; another builds on it,
 * listens to the profile itself and reads one part again. The hooks for the parts differ only in
 * the event and the reader they pass.
 */
import {useMemo, useState} from 'react';
import {useEventListener, useForceUpdate} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Avatar} from '@/mw/customer/Avatar';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {Profile} from '@/mw/customer/Profile';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import type {ProfileSettings} from '@/mw/customer/profileSettings';
import {mw} from '@/mw/mw';

export function useCurrentProfile(): Profile | undefined {
  const [profile, setProfile] = useState(() => mw.customer.currentProfile);
  const {customer} = mw;
  // Here the profile is read from the customer anew, while the two events below bring it along as
  // `to`.
  useEventListener(CustomerEvent.ProfileListUpdate, () => setProfile(mw.customer.currentProfile), customer);
  useEventListener(CustomerEvent.ProfileChangeFinished, ({to}) => setProfile(to), customer);
  useEventListener(CustomerEvent.CurrentProfileRefreshed, ({to}) => setProfile(to), customer);
  return profile;
}

/** What `read` finds in the current profile; read again with the event, and for another profile. */
function useOfCurrentProfile<T>(event: ProfileEvent, read: (profile: Profile | undefined) => T): T {
  const profile = useCurrentProfile();
  // This state is a dependency of the memo below: the profile may be the same object as before,
  // and the old result would then stay.
  const {forceUpdateState, forceUpdate} = useForceUpdate();
  useEventListener(event, forceUpdate, profile);
  // oxlint-disable-next-line react-hooks/exhaustive-deps -- the event says that there is something new to read
  return useMemo(() => read(profile), [read, profile, forceUpdateState]);
}

/**
 * One shared array, so that a profile without a list gives the same reference on each render;
 * callers must not change it.
 */
const noMedia: MediaObject[] = [];
/**
 * The readers stand outside the hooks because a new function on each render would make the memo
 * read each time.
 */
const readAvatar = (profile: Profile | undefined) => profile?.avatar ?? null;
const readProperties = (profile: Profile | undefined) => profile?.getProperties();
const readContinueWatching = (profile: Profile | undefined) => profile?.continueWatchingList ?? noMedia;
const readWatchList = (profile: Profile | undefined) => profile?.watchList ?? noMedia;

export const useCurrentAvatar = (): Avatar | null =>
  useOfCurrentProfile(ProfileEvent.AvatarChange, readAvatar);

export const useProfileProperties = (): ProfileSettings | undefined =>
  useOfCurrentProfile(ProfileEvent.PropertiesChange, readProperties);

export const useContinueWatchingList = (): MediaObject[] =>
  useOfCurrentProfile(ProfileEvent.ContinueWatchingChange, readContinueWatching);

export const useWatchList = (): MediaObject[] =>
  useOfCurrentProfile(ProfileEvent.WatchListChange, readWatchList);
