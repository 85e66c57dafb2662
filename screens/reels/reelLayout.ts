import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PlayerViews} from '@/platform/player/PlayerViews';

const {xxLarge} = dimensions.margins;

export const reelOverlayMargin = {left: xxLarge, right: xxLarge, bottom: xxLarge, top: 22};
const actionSize = isBigScreen ? 64 : 42;
export const reelHeaderDimensions = {height: actionSize, actionWidth: actionSize};

export const getReelPlayerViewId = (index: number): number => index + PlayerViews.Reel;

/** The item that fills the list, if any does; browsers scroll by fractions of a pixel. */
export function getFullyVisibleIndex(offset: number, itemHeight: number): number | undefined {
  const index = Math.round(offset / itemHeight);
  return Math.abs(offset - index * itemHeight) <= 1 ? index : undefined;
}
