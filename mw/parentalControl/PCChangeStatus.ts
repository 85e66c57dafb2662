import type {Profile} from '@/mw/customer/Profile';

/** What follows when a profile's parental control changes. */
export enum PCChangeStatus {
  /** The profile's lists are filtered differently and must be fetched again. */
  NeedRefresh,
  /** What the profile may see changes as a whole. */
  NeedChange,
}

type PCSettings = Pick<
  Profile,
  'isPCEnabled' | 'showAdultContent' | 'blockUnratedEvents' | 'blockUnratedMovies'
>;

/** A change of one property of a profile. */
interface PCPropertiesChange {
  key: string;
  to: Pick<PCSettings, 'isPCEnabled'>;
}

export function getProfilePCSettingChanged({key, to}: PCPropertiesChange): PCChangeStatus | undefined {
  switch (key) {
    case 'isPCEnabled':
      return PCChangeStatus.NeedChange;
    case 'blockUnratedEvents':
    case 'blockUnratedMovies':
      return to.isPCEnabled ? PCChangeStatus.NeedRefresh : undefined;
    case 'showAdultContent':
      return to.isPCEnabled ? PCChangeStatus.NeedChange : undefined;
    default:
      return undefined;
  }
}

interface ProfileSwitch {
  from?: Pick<PCSettings, 'isPCEnabled' | 'showAdultContent'> | null | undefined;
  to?: Pick<PCSettings, 'isPCEnabled' | 'showAdultContent'> | null | undefined;
}

/** Going to or from no profile always counts as a change. */
export function isProfilePCChanged({from, to}: ProfileSwitch): boolean {
  if (from?.isPCEnabled !== to?.isPCEnabled) return true;
  return !!to?.isPCEnabled && from?.showAdultContent !== to.showAdultContent;
}
