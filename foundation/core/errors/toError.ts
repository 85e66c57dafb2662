import {stringify} from '../log';
import {Error} from './Error';
import {ErrorType} from './ErrorType';

/** Whatever was thrown, as an error with a type. */
export const toError = (failure: unknown, type = ErrorType.UnknownError): Error =>
  failure instanceof Error ? failure : new Error(type, stringify(failure)).setUnderlyingError(failure);
