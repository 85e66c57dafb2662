import type {i18n as Translator} from 'i18next';
import type {TextInputProps} from 'react-native';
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
import {findCountryCode} from './findCountryCode';
import {FormFieldValidationError} from './formErrors';

/** One input of a step. */
export interface FormField {
  dataKey: string;
  title: string;
  required: boolean;
  secure: boolean;
  maxLength?: number | undefined;
  inputProps?: TextInputProps | undefined;
  /** What is sent for a text that was typed. */
  read?: (text: string) => string;
  /** Throws a `FormFieldValidationError`. */
  validator?: (values: FormValues) => void;
}

export type FieldKeyMapper = (field: string) => string | undefined;

const passwordField: Record<'code' | 'group' | 'type', string> = {
  code: RegistrationFieldCode.Password,
  group: RegistrationFieldGroup.Main,
  type: RegistrationFieldType.Password,
};

/** The keyboard that a phone shows, and what a browser may fill in. */
const inputPropsOf: Record<string, TextInputProps> = {
  email: {inputMode: 'email', autoComplete: 'email'},
  pin: {inputMode: 'numeric', autoComplete: 'off'},
  password: {autoComplete: 'new-password'},
};

/** The account's password is asked twice. */
export const toFormFields = (
  fields: readonly RegistrationField[],
  {t, language}: Pick<Translator, 't' | 'language'>,
): FormField[] =>
  fields.flatMap(({code, group, type, required, tmId, validation}) => {
    const secure = type === passwordField.type;
    const isCountry = code === 'countryCode' && validation?.max === 2;
    const input = {
      dataKey: code,
      title: t(tmId),
      required,
      secure,
      inputProps: inputPropsOf[code],
      ...(!secure && {read: (text: string) => text.trim()}),
      // Cut to two letters, the name of one country is the code of another.
      ...(isCountry
        ? {
            read: (text: string) => findCountryCode(text.trim(), language) ?? text,
            validator: validateCountryField,
          }
        : {maxLength: validation?.max}),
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

/** What the inputs of a step say. */
export const readInputs = (fields: readonly FormField[], typed: FormValues): FormValues =>
  Object.fromEntries(
    fields.map(({dataKey, read}) => {
      const text = typed[dataKey] ?? '';
      return [dataKey, read ? read(text) : text];
    }),
  );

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
