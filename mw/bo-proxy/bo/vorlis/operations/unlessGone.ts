import {Error, ErrorType} from '@/foundation/core/errors';

/** For a deletion that fails: what is no longer there has been deleted, by the very request whose answer was lost. */
export function unlessGone(error: unknown): void {
  if (!(error instanceof Error && error.type === ErrorType.HttpNotFound)) throw error;
}
