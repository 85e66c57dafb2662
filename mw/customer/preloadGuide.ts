import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {CacheType} from '@/foundation/domain';
import {
  getEPGChunkParameters,
  getEPGOffsetsForInitialPreload,
  mapEPGOffsetsToEPGParams,
} from '@/foundation/epg';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {channelIndex} from '@/mw/system/searchSortings';

/** Loads the guide around the channel that the user will most likely see first. */
export async function preloadGuide(): Promise<void> {
  let lastPlayed: ChannelObject;
  try {
    lastPlayed = await mw.catalog.getLastPlayedChannel();
  } catch (error) {
    Log.error('Customer', 'initializeState: failed to get last played channel', error);
    return;
  }
  const channels = await mw.catalog.getAllChannels();
  const now = DateUtils.startOfHalfHour(new Date());
  const chunk = getEPGChunkParameters(now, channelIndex(lastPlayed.id, channels), now);
  const params = mapEPGOffsetsToEPGParams(getEPGOffsetsForInitialPreload(), channels, chunk);
  if (!params) return;
  const {channels: rows, startTime, endTime} = params;
  await mw.catalog.refreshCache({cacheType: CacheType.EPG, channels: rows, startTime, endTime});
}
