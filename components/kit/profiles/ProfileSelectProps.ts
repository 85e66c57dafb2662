import type {ProfilesRefresh} from '@/mw/customer/Customer';
import type {Profile} from '@/mw/customer/Profile';

export interface ProfileSelectProps {
  visible?: boolean | undefined;
  /** Something more urgent is on the screen: nothing is drawn, and all goes on afterwards. */
  disabled?: boolean | undefined;
  /** Takes the id of the chosen profile; without it that profile becomes the current one. */
  onSelect?: ((id: string) => void) | undefined;
  onClose?: ((result?: {sameProfileSelected: true}) => void) | undefined;
  /** Ended without another profile. */
  onCancel?: (() => void) | undefined;
  /** A switch has begun, or has failed. */
  onLoading?: ((loading: boolean) => void) | undefined;
  /** Of all profiles, those without parental control, the main one among them, or those with it. */
  profilesType?: 'adult' | 'child' | 'any' | undefined;
  refreshProfilesOnAppear?: boolean | undefined;
  refreshProfilesParams?: ProfilesRefresh | undefined;
  /** Offers a new profile to the main one, on big screens. */
  onAddNewPress?: (() => void) | undefined;
  preventClosingOnBack?: boolean | undefined;
  title?: string | undefined;
  hasLogoutButton?: boolean | undefined;
  /** Of big screens. */
  onLogout?: (() => void) | undefined;
  /** On big screens: "current" begins with the current profile, all else with the first. */
  initialFocusStrategy?: string | undefined;
  /** On phones and tablets. */
  markCurrent?: boolean | undefined;
  /** On phones and tablets. */
  fullscreen?: boolean | undefined;
}

/** What the selection of each device class is given. */
export interface ProfileChoiceProps extends Omit<
  ProfileSelectProps,
  'onSelect' | 'onClose' | 'title' | 'visible'
> {
  profiles: readonly Profile[];
  currentProfile: Profile | undefined;
  title: string;
  onSelect: (id: string) => void;
  onClose: () => void;
}
