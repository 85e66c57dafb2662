export {AvatarImage} from './AvatarImage';
export {IconRound} from './IconRound';
export {ImageRound} from './ImageRound';
export {logout} from './logout';
export {ProfileSelect} from './ProfileSelect';
export type {ProfileSelectProps} from './ProfileSelectProps';
export {
  getProfileSwitcherLabel,
  isProfileDataType,
  ProfileSwitcherActionType,
  type ProfileSwitcherItem,
} from './profileSwitcherItem';
export {defaultIconContainerRatio, defaultSize} from './roundPictureSize';
export {SettingsLogoutButton} from './SettingsLogoutButton';
