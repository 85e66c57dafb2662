import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';

const offersChoice = (...lists: (readonly unknown[])[]) => lists.some(list => list.length > 1);

export function isLanguageSettingsAvailable(): boolean {
  const {uiLanguages, audioLanguages, subtitlesLanguages} = mw.configuration;
  return offersChoice(uiLanguages, audioLanguages, subtitlesLanguages);
}

export const isTimeAndDateSettingsAvailable = (): boolean =>
  offersChoice(mw.configuration.availableTimeFormats, mw.configuration.availableDateFormats);

/** A child must not lift its own limits. */
export function shouldAuthorizeWithAdultProfile(): boolean {
  const profile = mw.customer.currentProfile;
  return !profile || (profile.isPCEnabled && !profile.isMain);
}

export function getDefaultSubRoute(): AppRoutes {
  if (!mw.customer.isAnonymous && mw.customer.currentProfile) return AppRoutes.SettingsName;
  return isLanguageSettingsAvailable() ? AppRoutes.SettingsLanguage : AppRoutes.SettingsAppVersion;
}
