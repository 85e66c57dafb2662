import {DateUtils} from '@/foundation/core/dates';
import {
  getEPGChunkParameters,
  getEPGOffsetsForInitialPreload,
  mapEPGOffsetsToEPGParams,
} from '@/foundation/epg';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {channelIndex} from '@/mw/system/searchSortings';

/** The part of the guide that a viewer of this channel sees first. */
export const guideAround = ({id}: ChannelObject, channels: ChannelObject[]) => {
  const now = DateUtils.startOfHalfHour(new Date());
  const chunk = getEPGChunkParameters(now, channelIndex(id, channels), now);
  return mapEPGOffsetsToEPGParams(getEPGOffsetsForInitialPreload(), channels, chunk);
};
