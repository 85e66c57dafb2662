import {Error, ErrorType, isNotSupportedError} from '@/foundation/core/errors';

const refusals = new Set([
  ErrorType.HttpBadRequest,
  ErrorType.HttpForbidden,
  ErrorType.HttpNotFound,
  ErrorType.HttpUnavailableForLegalReasons,
  ErrorType.HttpUnprocessableEntity,
  ErrorType.NotConfigured,
]);

/** Whether the same question may have an answer later: only a server that has said no will say it again. */
export const isWorthRepeating = (error: unknown): boolean =>
  !isNotSupportedError(error) && !(error instanceof Error && refusals.has(error.type));
