import {dimensions} from '@/foundation/ui/dimensions';

const {margins, swimlaneWithHighlightedBanner} = dimensions;

export const {tileWidth, tileHeight, tileBorderWidth, focusedTileWidth, nameBottomOffset} =
  swimlaneWithHighlightedBanner;
export const cornerRadius = 20;
/** The border of the focus with the gap inside it. */
export const frameSpace = margins.xsmall + tileBorderWidth;
export const swimlaneItemWidth = tileWidth + 2 * margins.large;
export const swimlaneItemHeight = tileHeight + 2 * frameSpace + margins.large;
