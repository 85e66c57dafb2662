import {mw} from '@/mw/mw';
// PORT
export const useChannelAvailability = (channelId = ''): boolean =>
  mw.catalog.getChannelById(channelId)?.isAvailableByPolicy ?? false;
