import {ChannelIconSizeType, getChannelIconSize} from '@/components/kit/tiles';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {small, xsmall, xxxLarge} = dimensions.margins;

export const channelsMarginLeft = isBigScreen ? xxxLarge : 0;
export const channelsContainerWidth = isBigScreen ? 240 + channelsMarginLeft : 150;
export const epgChannelIconWidth = small + xsmall + getChannelIconSize(ChannelIconSizeType.XL);
/** Where the logos of the wide column begin. */
export const channelNameMarginLeft = channelsContainerWidth - epgChannelIconWidth;
