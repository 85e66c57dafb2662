/*
 * Keeps the profile's continue-watching list in React state. The state is filled from
 * `profile.continueWatchingList` once the full load has ended, and again on
 * ContinueWatchingChange.
 */
import {useState} from 'react';
import {useCurrentProfile} from '@/components/kit/mwHooks';
import {Log} from '@/foundation/core/log';
import {useEventListener} from '@/foundation/hooks';
import {useAsyncRequest} from '@/foundation/hooks/useAsyncRequest';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import type {MediaObject} from '@/mw/model/media/MediaObject';

const TAG = 'useContinueWatchingList';

/** The whole list of the current profile; where that cannot be had, as much as the profile knows. */
export function useContinueWatchingList() {
  const profile = useCurrentProfile();
  const [data, setData] = useState<readonly MediaObject[]>([]);
  // Without a profile the list becomes empty, so entries of an earlier profile do not stay on.
  const read = () => setData(profile?.continueWatchingList ?? []);
  const {isLoading} = useAsyncRequest(async () => {
    // The value this returns is not used. A rejection is logged and ends here, so the `read` below
    // runs after a failed load too.
    await profile
      ?.getFullContinueWatchingList()
      .catch((error: unknown) => Log.error(TAG, 'Error loading full continue watching list', error));
    read();
  }, [profile]);
  useEventListener(ProfileEvent.ContinueWatchingChange, read, profile);
  return {data, loading: isLoading};
}
