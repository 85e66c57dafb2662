/*
 * Hands a logout on to the middleware and picks the level at which a failure is logged by the type
 * of the error.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';

const TAG = 'Logout';

/** A failure is logged, and the caller's all the same. */
export async function logout(options: Parameters<typeof mw.bo.logout>[0] = {}): Promise<void> {
  try {
    await mw.bo.logout(options);
  } catch (error) {
    const isNotSupported = error instanceof Error && error.type === ErrorType.SSOLogoutNotSupported;
    if (isNotSupported) Log.warn(TAG, 'not supported:', error);
    else Log.error(TAG, 'error:', error);
    throw error;
  }
}
