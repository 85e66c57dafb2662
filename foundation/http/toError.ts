import {Error, ErrorType} from '@/foundation/core/errors';
import {stringify} from '@/foundation/core/log';

/** Failures of the runtime's own kinds become errors of ours. */
export const toError = (failure: unknown, type = ErrorType.UnknownError): Error =>
  failure instanceof Error ? failure : new Error(type, stringify(failure)).setUnderlyingError(failure);
