import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';

const TAG = 'DownloadUtils';

/** Fails when the download cannot be started anew; a manager that cannot even be asked is only logged. */
export function restartDownload(id: string): Promise<void> {
  Log.debug(TAG, `Restart download for id: ${id}`);
  try {
    return mw.downloadManager.restartDownload(id);
  } catch (error) {
    Log.error(TAG, `Restart download for ${id} failed with error ${String(error)}`);
    return Promise.resolve();
  }
}
