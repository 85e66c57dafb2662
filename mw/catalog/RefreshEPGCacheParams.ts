import {CacheType} from '@/foundation/domain';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';

/** Asks for the guide of some channels and times only. */
export interface RefreshEPGCacheParams {
  cacheType: CacheType.EPG;
  channels: ChannelObject[];
  startTime: Date;
  endTime: Date;
}

export const isRefreshEPGCacheParams = (value: unknown): value is RefreshEPGCacheParams =>
  typeof value === 'object' && value !== null && 'cacheType' in value && value.cacheType === CacheType.EPG;
