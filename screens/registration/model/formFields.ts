import type {i18n as Translator} from 'i18next';
import {ValidationErrorCode, type FieldError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {RegistrationField} from '@/mw/bo-proxy/bo/BOAdapter/AccountOperations';
import {
  RegistrationFieldCode,
  RegistrationFieldGroup,
  RegistrationFieldType,
} from '@/mw/model/registrationVocabulary';
import type {FormValues} from './accountData';
import {
  foreseeRefusals,
  validateConfirmPasswordField,
  validateCountryField,
  validateNotEmpty,
  validatePasswordField,
} from './fieldChecks';
import {FormFieldValidationError} from './formErrors';

/** One input of a step. */
export interface FormField {
  dataKey: string;
  title: string;
  required: boolean;
  secure: boolean;
  maxLength?: number | undefined;
  /** Throws a `FormFieldValidationError`. */
  validator?: (values: FormValues) => void;
}

export type FieldKeyMapper = (field: string) => string | undefined;

const passwordField: Record<'code' | 'group' | 'type', string> = {
  code: RegistrationFieldCode.Password,
  group: RegistrationFieldGroup.Main,
  type: RegistrationFieldType.Password,
};

/** The account's password is asked twice. */
export const toFormFields = (fields: readonly RegistrationField[], {t}: Pick<Translator, 't'>): FormField[] =>
  fields.flatMap(({code, group, type, required, tmId, validation}) => {
    const input = {
      dataKey: code,
      title: t(tmId),
      required,
      secure: type === passwordField.type,
      maxLength: validation?.max,
      ...(code === 'countryCode' && validation?.max === 2 && {validator: validateCountryField}),
    };
    if (code !== passwordField.code || group !== passwordField.group) return [input];
    return [
      {...input, validator: validatePasswordField},
      {
        ...input,
        dataKey: RegistrationFieldCode.ConfirmPassword,
        title: t('registration.form.confirmPassword'),
        validator: validateConfirmPasswordField,
      },
    ];
  });

/** What can be told without asking the back office: for each field the first check that it fails. */
export function checkFields(fields: readonly FormField[], values: FormValues): FieldError[] {
  const faults = fields.flatMap(({dataKey, required, validator}) => {
    try {
      if (required) validateNotEmpty(values[dataKey]);
      validator?.(values);
      return [];
    } catch (error) {
      const errorCode =
        error instanceof FormFieldValidationError ? error.errorCode : ValidationErrorCode.Unknown;
      return [{field: dataKey, errorCode}];
    }
  });
  // With these the back office is not asked, and its own complaints would come a round later.
  return faults.length > 0 ? [...faults, ...foreseeRefusals(values)] : faults;
}

/** The text under each input at fault. The back office puts the group before a field's name. */
export function getErrorTexts(
  errors: readonly FieldError[],
  prefix: string,
  {t, exists}: Pick<Translator, 't' | 'exists'>,
  mapField?: FieldKeyMapper,
): Map<string, string> {
  const texts = new Map<string, string>();
  for (const {field = '', errorCode} of errors) {
    const name = mapField?.(field) || field;
    const key = name.slice(name.indexOf('.') + 1);
    if (texts.has(key)) continue;
    const code = errorCode.charAt(0).toLowerCase() + errorCode.slice(1);
    const text = key && code && [`${prefix}.${key}.${code}`, `${prefix}.${code}`].find(name => exists(name));
    if (!text) Log.warn('FormDefaultStep', `Missing translation for ${key} with error code ${errorCode}`);
    texts.set(key, t(text || `${prefix}.default`));
  }
  return texts;
}
