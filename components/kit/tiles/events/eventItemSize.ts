/*
 * Holds the measures that the tile and its row share.
 */
import {dimensions} from '@/foundation/ui/dimensions';
import {ChannelIconSizeType, getChannelIconSize} from '../channels/channelIconSizes';
import {getTagHeight, TagSize} from '../tags/tagSizes';

const {large} = dimensions.margins;

export const timeHeight = 52;
export const dateHeight = 22;

export const itemMargin = large;
export const itemWidth = getChannelIconSize(ChannelIconSizeType.XL);
/**
 * Follows the tile from top to bottom; a margin or height changed there must change here too.
 */
export const itemHeight = itemWidth + large + timeHeight + dateHeight + large + getTagHeight(TagSize.Big);
