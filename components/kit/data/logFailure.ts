import {Log} from '@/foundation/core/log';

/** For `catch`: notes the failure, and passes it on. */
export const logFailure =
  (tag: string, message: string) =>
  (error: unknown): never => {
    Log.error(tag, message, error);
    throw error;
  };
