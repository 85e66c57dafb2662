import {useState} from 'react';
import {useCurrentAvatar, useProfileProperties} from '@/components/kit/mwHooks';
import type {Avatar} from '@/mw/customer/Avatar';
import type {Profile} from '@/mw/customer/Profile';
import type {ProfileSettings} from '@/mw/customer/profileSettings';
import {mw} from '@/mw/mw';
import {useWriteQueue} from './useWriteQueue';

type ShownSettings = Partial<ProfileSettings & {avatar: Avatar | null}>;

/** Of the ratings each authority has its own. */
const layOver = (settings: ShownSettings, choice: ShownSettings): ShownSettings => ({
  ...settings,
  ...choice,
  ...(choice.pcRatings && {pcRatings: {...settings.pcRatings, ...choice.pcRatings}}),
});

/**
 * The settings of the current profile, wherever they are changed: shown is what is being stored here, else what the
 * profile holds. So a choice that is refused goes by itself.
 */
export function useProfileSettings() {
  const held = {...useProfileProperties(), avatar: useCurrentAvatar()};
  const [storing, setStoring] = useState<readonly ShownSettings[]>([]);
  const enqueue = useWriteQueue();

  /** Fails when the choice could not be stored. */
  const store = async (
    choice: ShownSettings,
    write: (profile: Profile | undefined) => Promise<unknown> | undefined,
  ): Promise<void> => {
    setStoring(choices => [...choices, choice]);
    // By its turn somebody else may be there, and the profiles may have been read anew.
    const viewerId = mw.customer.currentProfile?.id;
    try {
      await enqueue(async () => write(mw.customer.profiles.find(({id}) => id === viewerId)));
    } finally {
      setStoring(choices => choices.filter(each => each !== choice));
    }
  };

  return {shown: storing.reduce(layOver, held), isStoring: storing.length > 0, store};
}
