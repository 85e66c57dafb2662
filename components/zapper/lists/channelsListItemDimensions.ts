/*
 * Derives the measures of the channel column from one icon size, so that logos, touch areas and
 * row spacing change together.
 */
import {ChannelIconSizeType, getChannelIconSize} from '@/components/kit/tiles/channels/channelIconSizes';
import {dimensions} from '@/foundation/ui/dimensions';

export const channelListItemIconSizeType = ChannelIconSizeType.S;
export const channelsListItemDimensions = {size: getChannelIconSize(channelListItemIconSizeType), offset: 0};

/**
 * A whole logo on each side: a logo 40 wide takes touches over 120.
 */
export const channelListItemHitSlop = channelsListItemDimensions.size;
export const channelListItemHitSlopInsets = {left: channelListItemHitSlop, right: channelListItemHitSlop};

/** The gap between two logos. */
export const verticalContainerSize = dimensions.icon.small;

/**
 * From the top of one logo to the next; the column scrolls and centres by it.
 */
export const channelsListItemPitch = channelsListItemDimensions.size + verticalContainerSize;
