import {getEmojiFlag} from '@/components/kit/tiles/info/getEmojiFlag';
import {ValidationErrorCode, type FieldError} from '@/foundation/core/errors';
import {RegistrationFieldCode} from '@/mw/model/registrationVocabulary';
import type {FormValues} from './accountData';
import {FormFieldValidationError} from './formErrors';

export function validateNotEmpty(value: string | undefined): void {
  if (!value) throw new FormFieldValidationError(ValidationErrorCode.NotEmpty);
}

export function validateValuesMatch(first: string | undefined, second: string | undefined): void {
  if (first !== second) throw new FormFieldValidationError(ValidationErrorCode.ValuesDontMatch);
}

export function validatePasswordField({password, confirmPassword}: FormValues): void {
  if (confirmPassword) validateValuesMatch(password, confirmPassword);
}

export function validateConfirmPasswordField({password, confirmPassword}: FormValues): void {
  if (password) validateValuesMatch(password, confirmPassword);
}

/** The code of the back office, too. */
const wrongForm = 'Pattern';

/** Any two letters would do for the back office. */
export function validateCountryField({countryCode}: FormValues): void {
  if (countryCode && !getEmojiFlag(countryCode)) throw new FormFieldValidationError(wrongForm);
}

/** What the back office is sure to refuse as soon as it is asked. */
export const foreseeRefusals = ({email}: FormValues): FieldError[] =>
  email && !/^\S+@\S+$/.test(email) ? [{field: RegistrationFieldCode.Email, errorCode: wrongForm}] : [];

const hasCode =
  (...codes: string[]) =>
  ({errorCode}: FieldError): boolean =>
    codes.includes(errorCode);

export const isActiveAccountAlreadyExistsError = hasCode(
  ValidationErrorCode.ActiveAccountWithUsernameExists,
  ValidationErrorCode.ActiveAccountWithEmailExists,
);

export const isInactiveAccountAlreadyExistsError = hasCode(
  ValidationErrorCode.InactiveAccountWithUsernameExists,
  ValidationErrorCode.InactiveAccountWithEmailExists,
);
