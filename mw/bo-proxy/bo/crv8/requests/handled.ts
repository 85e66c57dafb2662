import {toError, type Error} from '@/foundation/core/errors';

/** Lets a handler of typed errors follow a promise: `request.catch(handled(handleSessionError))`. */
export const handled =
  <T>(handle: (error: Error) => T) =>
  (failure: unknown): T =>
    handle(toError(failure));
