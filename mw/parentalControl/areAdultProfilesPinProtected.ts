import {mw} from '@/mw/mw';

/** Whether the main profile and every one without parental control ask for their PIN. */
export function areAdultProfilesPinProtected(): boolean {
  return mw.customer.profiles
    .filter(profile => profile.isMain || !profile.isPCEnabled)
    .every(profile => profile.isPinRequired);
}
