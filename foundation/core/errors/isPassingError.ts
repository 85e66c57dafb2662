import {Error} from './Error';
import {ErrorType} from './ErrorType';
import {isNotSupportedError} from './errorTypes';

const refusals = new Set([
  ErrorType.HttpBadRequest,
  ErrorType.HttpForbidden,
  ErrorType.HttpNotFound,
  ErrorType.HttpUnavailableForLegalReasons,
  ErrorType.HttpUnprocessableEntity,
  ErrorType.ImproperConfiguration,
  ErrorType.InvalidParameter,
  ErrorType.NotConfigured,
  ErrorType.UnknownBackOffice,
  ErrorType.ValidationError,
  ErrorType.AvatarNotFound,
  ErrorType.CMSStylingNotFound,
  ErrorType.DefaultUILanguageNotFound,
  ErrorType.EPGEventNotFound,
  ErrorType.TranslationsNotFound,
  ErrorType.UILanguagesNotFound,
  ErrorType.RemoteZvfdNotFound,
  ErrorType.RemoteZvfdValidationFailed,
]);

/** Whether the same question may have an answer later: only a server that has said no will say it again. */
export function isPassingError(error: unknown): boolean {
  if (!(error instanceof Error)) return true;
  // A breakdown and a no may come under one type.
  const reason = error.type === ErrorType.BOBadResponse && error.cause instanceof Error ? error.cause : error;
  return !refusals.has(reason.type) && !isNotSupportedError(reason);
}
