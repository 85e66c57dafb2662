/*
 * Computes the sizes of plan tiles, of the row that holds them and of a popup around it. Big
 * screens use fixed tile widths, while smaller ones divide the screen among the visible tiles.
 */
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue, type Size} from '@/foundation/ui/screen';
import {
  getArrowsWidthPlaceholder,
  getRowWidth,
  productListDimensions,
} from '../../shared/lists/productListDimensions';

const {arrowContainerWidth, screenHorizontalMargin, tileMargin} = productListDimensions;
const tile = dimensions.payments.product.subscriptionTile;

/**
 * The row widths below and the tile width on small screens all depend on this count.
 */
export const visibleSubscriptionProducts = getValue({mobile: 1, tablet: 2, defaultValue: 3});
export const subscriptionMaxListWidth = getRowWidth(visibleSubscriptionProducts, tile.width);
export const subscriptionMaxContainerWidth = subscriptionMaxListWidth + 2 * arrowContainerWidth;

/** In a summary a tile has no radio mark and no status. */
export function getTileSize(screenWidth: number, hasAdditionalPriceInfo: boolean, isInSummary = false): Size {
  // The margin comes off after the division, so each tile and its margin fit into one share of the
  // screen.
  const width = isBigScreen
    ? tile.width
    : Math.floor((screenWidth - 2 * screenHorizontalMargin) / visibleSubscriptionProducts) - tileMargin;
  const height = hasAdditionalPriceInfo ? tile.heightWithAdditionalPriceInfo : tile.height;
  // A summary is 140 lower on big screens and 85 lower elsewhere.
  const spared = isBigScreen ? 60 + 80 : 40 + 45;
  return {width, height: isInSummary ? height - spared : height};
}

/** Of a popup around the list of plans. */
export function getPopupWidth(plansCount: number, visibleCount: number): number | undefined {
  if (!isBigScreen) return undefined;
  // The container width includes both arrows, so the placeholder for these counts is taken off
  // again.
  const listWidth = subscriptionMaxContainerWidth - getArrowsWidthPlaceholder(plansCount, visibleCount);
  return Math.max(dimensions.subscription.popup.width, listWidth + 2 * dimensions.popup.padding);
}
