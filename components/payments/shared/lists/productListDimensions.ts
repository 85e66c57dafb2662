/*
 * Works out the widths and margins of a row of product tiles, with one set of values for big
 * screens and one for the rest. The row width, the container width and the arrow placeholder are
 * sums over the same shared margins and arrow width, so they stay consistent when one of those
 * changes.
 */
import type {ViewStyle} from 'react-native';
import {arrowSelector} from '@/components/kit/selectors';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;

export const productListDimensions = {
  arrowContainerWidth: isBigScreen ? arrowSelector.width : 0,
  tileMargin: isBigScreen ? margins.xxLarge : margins.large,
  screenHorizontalMargin: margins.large,
};

const {arrowContainerWidth, tileMargin, screenHorizontalMargin} = productListDimensions;

/**
 * Margins count only between tiles: three tiles of 100 with a margin of 20 take 300 + 40 = 340.
 * Without the lower bound of 0, an empty row would get a negative width.
 */
export const getRowWidth = (count: number, tileWidth: number, margin = tileMargin): number =>
  tileWidth * count + margin * Math.max(count - 1, 0);

export const visibleProducts = isPhone ? 1 : 3;
export const productMaxContainerWidth =
  getRowWidth(visibleProducts, dimensions.payments.product.tile.width) + 2 * arrowContainerWidth;

/** The room of the arrows, where none are shown. */
export const getArrowsWidthPlaceholder = (itemsCount: number, visibleCount: number): number =>
  itemsCount > visibleCount ? 0 : 2 * arrowContainerWidth;

export function getTileStyle(index: number, count: number, step: number): ViewStyle {
  // Tiles are out of the layout flow here, so no margins apply: with a step of 120 the tile at
  // index 2 starts at 240.
  if (isBigScreen) return {position: 'absolute', start: index * step};
  if (count === 1) return {};
  const outerMargin = screenHorizontalMargin + Math.floor(tileMargin / 2);
  return {
    marginStart: index === 0 ? outerMargin : tileMargin,
    ...(index === count - 1 && {marginEnd: outerMargin}),
  };
}
