import {ChannelIconSizeType, getChannelIconSize} from './channels/channelIconSizes';

const diameter = getChannelIconSize(ChannelIconSizeType.S);

/** Where a round icon sits well in the corner of a poster. */
export const channelIconOffset = Math.floor(((diameter * Math.SQRT2) / 2 - diameter / 2) / Math.SQRT2);
