import {Error, ErrorType} from '@/foundation/core/errors';
import {i18n} from '@/i18n';
import {mw} from '@/mw/mw';

const profileNameLimit = 30;
const minimalYear = 1900;

const refuse = (type: ErrorType, key: string) =>
  new Error(type, i18n.t(`settings.errors.${key}`, {profileNameLimit, minimalYear}));

export const profileNotFound = (): Error =>
  new Error(ErrorType.ProfileNotFound, i18n.t('settings.profileNotFound'));

/** Of a trimmed name. */
export function validateProfileName(name: string): Error | undefined {
  if (!name) return refuse(ErrorType.ProfileNameEmpty, 'profileNameEmpty');
  if (name.length > profileNameLimit) return refuse(ErrorType.ProfileNameTooLong, 'profileNameTooLong');
  const isTaken = mw.customer.profiles.some(profile => profile.name === name);
  return isTaken ? refuse(ErrorType.ProfileNameAlreadyExists, 'profileNameAlreadyExists') : undefined;
}

export function validateYearOfBirth(year: number | undefined, mandatory: boolean): Error | undefined {
  if (year === undefined)
    return mandatory
      ? refuse(ErrorType.ProfileYearOfBirthMandatory, 'profileYearOfBirthMandatory')
      : undefined;
  if (Number.isNaN(year))
    return refuse(ErrorType.ProfileYearOfBirthNotANumber, 'profileYearOfBirthNotANumber');
  if (year < minimalYear) return refuse(ErrorType.ProfileBirthDateTooOld, 'profileBirthDateTooOld');
  const isAhead = year > new Date().getFullYear();
  return isAhead ? refuse(ErrorType.ProfileBirthDateTooLate, 'profileBirthDateTooLate') : undefined;
}
