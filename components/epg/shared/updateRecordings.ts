import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';

/** So that the tiles show what has been recorded meanwhile. */
export async function updateRecordings(tag: string): Promise<void> {
  try {
    await mw.pvr.updateRecordingsList();
  } catch (error) {
    Log.error(tag, 'onScreenFocused: failed to update recordings', error);
  }
}
