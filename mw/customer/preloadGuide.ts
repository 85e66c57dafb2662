import {Log} from '@/foundation/core/log';
import {CacheType} from '@/foundation/domain';
import {mw} from '@/mw/mw';

/** Loads the guide around the channel that the user will most likely see first. Never rejects: nobody waits for it. */
export async function preloadGuide(): Promise<void> {
  const {catalog} = mw;
  try {
    const lastPlayed = await catalog.getLastPlayedChannel();
    const channels = await catalog.getAllChannels();
    const {guideAround} = await import('./guideAround');
    const params = guideAround(lastPlayed, channels);
    if (!params) return;
    const {channels: rows, startTime, endTime} = params;
    await catalog.refreshCache({cacheType: CacheType.EPG, channels: rows, startTime, endTime});
  } catch (error) {
    Log.error('Customer', 'initializeState: failed to get last played channel', error);
  }
}
