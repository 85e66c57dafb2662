import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {CacheType} from '@/foundation/domain';
import {
  getEPGChunkParameters,
  getEPGOffsetsForInitialPreload,
  mapEPGOffsetsToEPGParams,
} from '@/foundation/epg';
import {mw} from '@/mw/mw';
import {channelIndex} from '@/mw/system/searchSortings';

/** Loads the guide around the channel that the user will most likely see first. Never rejects: nobody waits for it. */
export async function preloadGuide(): Promise<void> {
  const {catalog} = mw;
  try {
    const lastPlayed = await catalog.getLastPlayedChannel();
    const channels = await catalog.getAllChannels();
    const now = DateUtils.startOfHalfHour(new Date());
    const chunk = getEPGChunkParameters(now, channelIndex(lastPlayed.id, channels), now);
    const params = mapEPGOffsetsToEPGParams(getEPGOffsetsForInitialPreload(), channels, chunk);
    if (!params) return;
    const {channels: rows, startTime, endTime} = params;
    await catalog.refreshCache({cacheType: CacheType.EPG, channels: rows, startTime, endTime});
  } catch (error) {
    Log.error('Customer', 'initializeState: failed to get last played channel', error);
  }
}
