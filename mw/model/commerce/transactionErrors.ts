import {Error, ErrorType} from '@/foundation/core/errors';

/** Whether the back office refused a purchase for the viewer's location or for an anonymising proxy. */
export const isForbiddenTransactionError = (error: Error): boolean =>
  error.type === ErrorType.TransactionLocationForbidden || error.type === ErrorType.TransactionVPNForbidden;

/** Gives error handlers an error of the application's own model, whatever was thrown. */
export const unknownToMWError = (error: unknown, message?: string): Error =>
  error instanceof Error ? error : new Error(ErrorType.UnknownError, message ?? String(error));
