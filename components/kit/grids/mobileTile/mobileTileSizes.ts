/*
 * Derives the sizes that the phone rows share from the common dimensions.
 */
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {channelTile, margins, pictures} = dimensions;

export const mobileMediaTileMarginHorizontal = isTablet ? margins.xxLarge : margins.large;
export const posterSize = pictures.mobileTile.default;
/**
 * A poster 60 high with a margin of 8 gives 60 + 2 * 8 = 76.
 */
export const rowHeight = posterSize.height + 2 * margins.medium;
export const logoSize = {
  width: Math.round(posterSize.width * channelTile.logoWidthRatio),
  height: Math.round(posterSize.height * channelTile.logoHeightRatio),
};
