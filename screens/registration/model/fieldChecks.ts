import {ValidationErrorCode, type FieldError} from '@/foundation/core/errors';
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
