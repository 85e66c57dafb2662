import {mw} from '@/mw/mw';

/** Whether there is a current profile and its parental control is off. */
export function isPCDisabled(): boolean {
  const profile = mw.customer.currentProfile;
  return !!profile && !profile.isPCEnabled;
}
