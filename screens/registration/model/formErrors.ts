import {Error, ErrorType, ValidationError} from '@/foundation/core/errors';

/** Errors that a step shows under its inputs. */
export class FormValidationError extends ValidationError {}

/** What a check of one field throws. */
export class FormFieldValidationError extends Error {
  public constructor(public readonly errorCode: string) {
    super(ErrorType.ValidationError);
  }
}
