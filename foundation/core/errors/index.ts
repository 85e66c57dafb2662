export {AccountNotActivatedError, Error, Errors, MWOrderError} from './Error';
export {ErrorType} from './ErrorType';
export {
  isNotSupportedError,
  isSSORetryableErrorType,
  isUnavailabilityErrorType,
  mapNativeError,
} from './errorTypes';
export {Result} from './Result';
export {toError} from './toError';
export {AdyenErrorCode, ValidationError, ValidationErrorCode, type FieldError} from './ValidationError';
