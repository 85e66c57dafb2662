import {assert, describe, expect, it} from 'vitest';
import {i18n} from '@/i18n';
import type {RegistrationField, RegistrationStep} from '@/mw/bo-proxy/bo/BOAdapter/AccountOperations';
import {prepareAccountData, prepareAccountValidationData, prepareFormConfigData} from './accountData';
import {createRegistrationFormConfiguration, isRegistrationConfigurableStage} from './formConfiguration';
import {checkFields, getErrorTexts, readInputs, toFormFields} from './formFields';
import {getStepEventNames} from './getStepEventNames';

const field = (code: string, group: string, required = true, type = 'string'): RegistrationField => ({
  code,
  group,
  required,
  type,
  tmId: code,
});
const password = field('password', 'main', true, 'password');
const update: RegistrationStep = {
  action: 'update-account',
  subSteps: [
    {
      id: 'who',
      fields: [field('firstName', 'main'), field('city', 'main', false), field('note', 'attributes', false)],
    },
    {
      id: '',
      fields: [field('city', 'address'), field('zip', 'address', false), field('age', 'other', false)],
    },
  ],
};
const external = {
  action: 'external-create-account',
  externalRegistration: {url: {default: 'all', androidtv: 'tv', web: ''}},
};
const configure = (steps: RegistrationStep[], platform?: string) =>
  createRegistrationFormConfiguration({steps, autoActivationEnabled: true, emailAsUsername: true}, platform);
const [updateStage] = configure([update]).stages;
assert(updateStage && isRegistrationConfigurableStage(updateStage));
const stage = updateStage.configuration;

describe('the configuration', () => {
  it.each([
    ['androidtv', 'tv'],
    ['web', 'all'],
    [undefined, 'all'],
  ])('takes the external page of platform %s, which is no stage', (platform, url) =>
    expect(configure([external, update, {action: 'select-package'}], platform)).toMatchObject({
      externalRegistrationUrl: url,
      stages: [{action: 'update-account'}, {action: 'select-package'}],
    }),
  );

  it('has no external page unless that is the first step', () =>
    expect(configure([update, external])).not.toHaveProperty('externalRegistrationUrl'));

  it('names the steps for the tag manager', () =>
    expect(getStepEventNames(configure([update, {action: 'select-package'}]).stages, 'r-')).toEqual([
      'r-who',
      'r-screen2',
      'r-SelectPackage',
    ]));
});

describe('account records', () => {
  it('tell what was not asked from what was left empty', () => {
    const values = {firstName: '', zip: '12', note: '', confirmPassword: 'secret'};
    expect(prepareAccountValidationData(stage, values)).toEqual({
      firstName: '',
      address: {city: null, zip: '12'},
    });
    expect(prepareAccountData(stage, values)).toEqual({firstName: '', address: {city: '', zip: '12'}});
  });

  it('prefill the inputs by their groups', () => {
    const account = {
      firstName: 'Greta',
      city: 'wrong',
      address: {city: 'Ulm', zip: 89_073},
      other: {age: '7'},
    };
    expect(prepareFormConfigData(stage.fields, account)).toEqual({
      firstName: 'Greta',
      city: 'Ulm',
      zip: '89073',
      note: '',
      age: '',
    });
  });
});

describe('field errors', () => {
  it.each([
    ['a', 'a', {}],
    ['a', 'b', {password: 'ValuesDontMatch', confirmPassword: 'ValuesDontMatch'}],
    ['a', '', {confirmPassword: 'NotEmpty'}],
    ['', 'b', {password: 'NotEmpty'}],
  ])('of the password "%s" and its confirmation "%s"', (first, confirmPassword, expected) => {
    const errors = checkFields(toFormFields([password], i18n), {password: first, confirmPassword});
    expect(Object.fromEntries(errors.map(error => [error.field, error.errorCode]))).toEqual(expected);
  });

  it('name a wrong e-mail address together with others, but leave it to the back office alone', () => {
    const fields = toFormFields([field('email', 'main'), password], i18n);
    const check = (email: string, confirmPassword: string) =>
      checkFields(fields, {email, password: 'a', confirmPassword}).map(error => error.field);
    expect(check('no address', 'b')).toEqual(['password', 'confirmPassword', 'email']);
    expect(check('hanna@kavrin.example', 'b')).toEqual(['password', 'confirmPassword']);
    expect(check('', 'b')).toEqual(['email', 'password', 'confirmPassword']);
    expect(check('no address', 'a')).toEqual([]);
  });

  it.each([
    ['DE', 2, 'DE', []],
    ['de ', 2, 'DE', []],
    ['uk', 2, 'GB', []],
    ['Denmark', 2, 'DK', []],
    ['österreich', 2, 'AT', []],
    ['Denmarc', 2, 'Denmarc', ['Pattern']],
    ['XX', 2, 'XX', ['Pattern']],
    ['', 2, '', ['NotEmpty']],
    ['Germany', 100, 'Germany', []],
  ])('of the country "%s" in a field for %i letters', (typed, max, countryCode, expected) => {
    const german = {t: i18n.t, language: 'de'};
    const fields = toFormFields([{...field('countryCode', 'address'), validation: {max}}], german);
    // What an input cuts off it never tells.
    const values = readInputs(fields, {countryCode: typed.slice(0, fields[0]?.maxLength)});
    expect(values).toEqual({countryCode});
    expect(checkFields(fields, values).map(error => error.errorCode)).toEqual(expected);
  });

  it('leave only passwords their blanks', () => {
    const fields = toFormFields([field('email', 'main'), password], i18n);
    expect(readInputs(fields, {email: 'hanna@kavrin.example ', password: ' a '})).toEqual({
      email: 'hanna@kavrin.example',
      password: ' a ',
      confirmPassword: '',
    });
  });

  it('stand under their inputs, the first of each', () => {
    const errors = [
      {field: 'username', errorCode: 'Pattern'},
      {field: 'main.email', errorCode: 'NotEmpty'},
      {field: 'address.city', errorCode: 'NotEmpty'},
      {field: 'pin', errorCode: ''},
    ];
    const texts = getErrorTexts(errors, 'registration.errors', i18n, name =>
      name === 'username' ? 'email' : undefined,
    );
    expect(Object.fromEntries(texts)).toEqual({
      email: 'Invalid format of e-mail address',
      city: 'Please fill in this field',
      pin: 'Invalid value',
    });
  });
});
