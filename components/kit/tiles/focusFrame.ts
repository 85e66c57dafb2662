import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {frameThickness, posterSize, verticalPosterSize} from './tileDimensions';

export const focusFrameThickness = frameThickness;
export const {enlargementScale} = dimensions.tile;

/** On both sides together. Phones and tablets have no frame around the poster. */
const frame = isMobile ? 0 : 2 * focusFrameThickness;

export const focusFrameWidth = posterSize.width + frame;
export const focusFrameHeight = posterSize.height + frame;
export const verticalFocusFrameWidth = verticalPosterSize.width + frame;
export const verticalFocusFrameHeight = verticalPosterSize.height + frame;

const enlarge = (length: number) => {
  const enlarged = Math.floor(length * enlargementScale);
  return {length: enlarged, shift: -Math.floor((enlarged - length) / 2)};
};

/** The shifts keep the enlarged frame over the middle of the resting one. */
export const enlargedFrame = {
  horizontally: enlarge(focusFrameWidth),
  vertically: enlarge(focusFrameHeight),
};
