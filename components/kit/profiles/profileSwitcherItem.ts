/*
 * Lets one list hold profiles next to an entry that is none, and gives either its label.
 */
import type {TFunction} from 'i18next';
import type {Profile} from '@/mw/customer/Profile';

export enum ProfileSwitcherActionType {
  AddNew = 'AddNew',
}

export type ProfileSwitcherItem = Profile | ProfileSwitcherActionType;

export const isProfileDataType = (item: ProfileSwitcherItem): item is Profile => typeof item === 'object';

export function getProfileSwitcherLabel(t: TFunction, item: ProfileSwitcherItem): string {
  if (!isProfileDataType(item)) return t('settings.addNew');
  // Joined without a blank, so the translated suffix has to bring its own.
  return item.isMain ? item.name + t('common.masterProfileSuffix') : item.name;
}
