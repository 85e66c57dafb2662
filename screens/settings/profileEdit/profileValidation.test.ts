import {expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import type {Profile} from '@/mw/customer/Profile';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {validateProfileName, validateYearOfBirth} from './profileValidation';

it.each([
  ['', ErrorType.ProfileNameEmpty],
  ['x'.repeat(30), undefined],
  ['x'.repeat(31), ErrorType.ProfileNameTooLong],
  ['Anna', ErrorType.ProfileNameAlreadyExists],
  ['anna', undefined],
])('judges the name "%s"', (name, refusal) => {
  installMw({customer: {profiles: [fake<Profile>({name: 'Anna'})]}});
  expect(validateProfileName(name)?.type).toBe(refusal);
});

const thisYear = new Date().getFullYear();

it.each([
  [undefined, false, undefined],
  [undefined, true, ErrorType.ProfileYearOfBirthMandatory],
  [NaN, false, ErrorType.ProfileYearOfBirthNotANumber],
  [1899, false, ErrorType.ProfileBirthDateTooOld],
  [1900, true, undefined],
  [thisYear, true, undefined],
  [thisYear + 1, false, ErrorType.ProfileBirthDateTooLate],
])('judges the year %s, mandatory: %s', (year, mandatory, refusal) => {
  expect(validateYearOfBirth(year, mandatory)?.type).toBe(refusal);
});
