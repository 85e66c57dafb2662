import {mw} from '@/mw/mw';

export const useChannelAvailability = (channelId = ''): boolean =>
  mw.catalog.getChannelById(channelId)?.isAvailableByPolicy ?? false;
