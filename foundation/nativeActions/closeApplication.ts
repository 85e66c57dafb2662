/*
 * Asks the system to close the application without waiting for the outcome; a host that does not
 * support closing is passed over in silence, and other failures are logged.
 */
import {isNotSupportedError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';

export const closeApplication = (): void => {
  mw.system.closeApp().catch((error: unknown) => {
    if (!isNotSupportedError(error)) Log.error('SystemUtils', 'Close app failed', error);
  });
};
