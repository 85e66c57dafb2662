import {getHashQueryParams} from '@/foundation/core/urls';
import {debugFeatures} from '@/foundation/environment';
import {isWeb} from '@/foundation/platform';
import {isJsonObject} from '@/foundation/utils/json';
import type {AccountData} from '@/mw/bo-proxy/bo/BOAdapter/AccountOperations';
import {RegistrationFieldCode, RegistrationFieldGroup} from '@/mw/model/registrationVocabulary';
import type {RegistrationFormConfiguration, StageConfiguration} from './formConfiguration';

/** What stands in the inputs, by field code. */
export type FormValues = Readonly<Record<string, string | undefined>>;

const mainGroup: string = RegistrationFieldGroup.Main;
const nestedGroups: readonly string[] = [RegistrationFieldGroup.Address, RegistrationFieldGroup.Attributes];
const linkedCodes: readonly string[] = [RegistrationFieldCode.Email, RegistrationFieldCode.Username];
const mockedCodes = [
  'addressLine1',
  'addressLine2',
  'city',
  'postalCode',
  'state',
  'countryCode',
  'firstName',
  'surname',
];

export const registrationDataMock: FormValues = debugFeatures.mockRegistrationData
  ? Object.fromEntries(mockedCodes.map(code => [code, 'test']))
  : {};

function toAccount({fields}: StageConfiguration, values: FormValues, missing: '' | null): AccountData {
  const account: AccountData = {};
  for (const [code, {name: group, required}] of Object.entries(fields)) {
    if (!required && !values[code]) continue;
    const value = values[code] ?? missing;
    const siblings = account[group];
    if (group === mainGroup) account[code] = value;
    else account[group] = {...(isJsonObject(siblings) && siblings), [code]: value};
  }
  return account;
}

export const prepareAccountData = (stage: StageConfiguration, values: FormValues): AccountData =>
  toAccount(stage, values, '');

/** Null tells the back office that a field has not been asked yet. */
export const prepareAccountValidationData = (stage: StageConfiguration, values: FormValues): AccountData =>
  toAccount(stage, values, null);

function readAccount(account: AccountData, group: string, code: string): string {
  const holder = group === mainGroup ? account : nestedGroups.includes(group) && account[group];
  const value = isJsonObject(holder) ? holder[code] : undefined;
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

const readLink = (code: string): string =>
  (isWeb && linkedCodes.includes(code) && getHashQueryParams()[code]) || '';

/** With which the inputs of a stage start. */
export const prepareFormConfigData = (
  fields: StageConfiguration['fields'],
  account?: AccountData,
): FormValues =>
  Object.fromEntries(
    Object.entries(fields).map(([code, {name: group}]) => [
      code,
      registrationDataMock[code] ?? (account ? readAccount(account, group, code) : readLink(code)),
    ]),
  );

export const getUsernameFromRegistrationData = (
  {emailAsUsername}: RegistrationFormConfiguration,
  values: FormValues,
): string | undefined => (emailAsUsername ? values.email : values.username);

/** All that a log may know of a form. */
export const getKeysWithNonEmptyValues = (values: FormValues): string[] =>
  Object.keys(values).filter(key => values[key]);
