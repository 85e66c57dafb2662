import {Error} from './Error';
import {ErrorType} from './ErrorType';

/** With a small first letter the value ends the key of the message shown beside the field. */
export enum ValidationErrorCode {
  NotEmpty = 'NotEmpty',
  ValuesDontMatch = 'ValuesDontMatch',
  Unknown = 'Unknown',
  ActiveAccountWithUsernameExists = 'ActiveAccountWithUsernameExists',
  ActiveAccountWithEmailExists = 'ActiveAccountWithEmailExists',
  InactiveAccountWithUsernameExists = 'InactiveAccountWithUsernameExists',
  InactiveAccountWithEmailExists = 'InactiveAccountWithEmailExists',
}

export enum AdyenErrorCode {
  InvalidBillingAddress = 'InvalidBillingAddress',
  InvalidSocialSecurityNumber = 'InvalidSocialSecurityNumber',
}

export type FieldError = {
  field?: string;
  /** The server's code; those that the application knows are in `ValidationErrorCode`. */
  errorCode: string;
  adyenError?: {errorCode: string; message?: string};
};

/** The server refused a form: one entry for each field at fault. */
export class ValidationError extends Error {
  public constructor(public readonly errors: FieldError[]) {
    super(ErrorType.ValidationError);
  }
}
