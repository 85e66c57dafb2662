import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, mediaTile} = dimensions;

export const mediaDetailHorizontalMargin = isBigScreen ? 190 : isPhone ? margins.large : margins.xxLarge;

const inset = mediaDetailHorizontalMargin - mediaTile.margin;

/** The first poster of a row stands in line with the texts above it. */
export const mediaDetailSwimlaneInsets = {left: inset, right: inset};
