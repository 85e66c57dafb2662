import type {ChannelObject} from '@/mw/bo-proxy/bo/crv8/media/ChannelObject';

/** Virtual channels lead elsewhere and have no guide. */
export const removeVirtualChannels = (channels: readonly ChannelObject[]): ChannelObject[] =>
  channels.filter(({isVirtual}) => !isVirtual);
