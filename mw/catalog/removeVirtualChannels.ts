import type {ChannelObject} from '@/mw/model/media/ChannelObject';

/** Virtual channels lead elsewhere and have no guide. */
export const removeVirtualChannels = (channels: readonly ChannelObject[]): ChannelObject[] =>
  channels.filter(({isVirtual}) => !isVirtual);
