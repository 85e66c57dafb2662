import {Log} from '@/foundation/core/log';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';
import {mw} from '@/mw/mw';

const TAG = 'Customer';

/** Here and on the connected cast receiver; only a player that does not stop here is a failure. */
export async function stopPlayback(): Promise<void> {
  Log.info(TAG, 'Stopping main player');
  await Promise.all([mw.players.main.stop(), isChromecastSupported() ? stopCasting() : undefined]);
}

const stopCasting = async (): Promise<void> => {
  try {
    await ChromecastModule.stop();
  } catch (error) {
    Log.warn(TAG, 'Stopping the cast receiver failed', error);
  }
};
