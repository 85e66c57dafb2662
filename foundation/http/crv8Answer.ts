/*
 * Turns the status and body of a failed answer into one typed error. The status picks the type;
 * the body adds message, code and details where it has them, and a body that is no object counts
 * as empty.
 */
import {Error, ErrorType, ValidationError, type FieldError} from '@/foundation/core/errors';
import {isJsonObject} from '@/foundation/utils/json';
import {HttpStatus} from './vocabulary';

/** What the back office says of a failure; any member may be missing. */
type FailureBody = {
  message?: string;
  error?: string;
  status?: unknown;
  statusCode?: unknown;
  code?: unknown;
  errors?: FieldError[];
};

const isRecord = (body: unknown): body is FailureBody => isJsonObject(body);

/** The error that a failed answer stands for. */
export const errorOfAnswer = (status: number, answer: unknown): Error => {
  const body = isRecord(answer) ? answer : {};
  const errors = Array.isArray(body.errors) ? body.errors : undefined;
  // Skips empty entries and those without a code, so the first usable one gives the code.
  const firstError = errors?.find(error => error?.errorCode);
  const code = firstError?.errorCode;
  switch (status) {
    case HttpStatus.BadRequest: {
      // The code member counts only when statusCode is null or absent.
      const isBadRequest = (body.statusCode ?? body.code) === ErrorType.HttpBadRequest;
      const type = isBadRequest ? ErrorType.HttpBadRequest : ErrorType.BOBadResponse;
      // A server that breaks down has the same type.
      return new Error(type, body.message, code, firstError).setUnderlyingError(
        new Error(ErrorType.HttpBadRequest),
      );
    }
    case HttpStatus.Unauthorized:
      return new Error(ErrorType.BOInvalidAuthentication, body.message);
    case HttpStatus.Forbidden:
      return new Error(ErrorType.HttpForbidden, body.message, code, body.status);
    case HttpStatus.NotFound:
      return new Error(ErrorType.HttpNotFound, body.message, code);
    case HttpStatus.Conflict:
      // For a conflict the text is taken from error, not from message.
      return new Error(ErrorType.HttpConflict, body.error, code);
    case HttpStatus.UnprocessableEntity:
      // An empty list still makes a ValidationError; only a missing one gives the general type.
      return errors ? new ValidationError(errors) : new Error(ErrorType.HttpUnprocessableEntity);
    default:
      return new Error(ErrorType.BOBadResponse);
  }
};
