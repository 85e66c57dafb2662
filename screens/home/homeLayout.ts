import {mediaTileMargin} from '@/components/kit/tiles';
import {defaultSwimlaneWithVerticalTilesHeight} from '@/components/pages/data/rowHeights';
import {isDesktopBrowser, isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {animatedSwimlane, mainMenu, margins} = dimensions;
const tallRowHeight = defaultSwimlaneWithVerticalTilesHeight;

/** How far the rows reach up over a banner that allows it. */
export const overlapHeight = 110;

export const homeInsets = {
  left: isPhone ? margins.small : isTablet ? margins.xsmall : mainMenu.marginHorizontal - mediaTileMargin,
};

interface BannersState {
  ready: boolean;
  /** The page has a dynamic banner, and the rows stand one at a time under it. */
  fixedAvailable: boolean;
  fixedEnabled: boolean;
  overlaps: boolean;
}

const getNavigationOffset = ({fixedAvailable}: BannersState) =>
  fixedAvailable ? Math.floor(tallRowHeight / 10) : 0;

/** Where the rows stand on a big screen, counted from the lower edge of the shown banner. */
export function placeRows(banners: BannersState, screenHeight: number) {
  const offset = getNavigationOffset(banners);
  const top = banners.ready ? -(offset + (banners.overlaps ? overlapHeight : 0)) : mainMenu.height;
  return {
    top: isDesktopBrowser ? 0 : top,
    height: banners.fixedEnabled
      ? tallRowHeight + offset + animatedSwimlane.headerDefaultHeight
      : screenHeight,
    topInset: banners.ready && !isDesktopBrowser ? offset : -mainMenu.height,
  };
}

/** Without a banner the first row keeps clear of the menu. Nothing: the stack's own offset holds. */
export function getHomeScrollOffset(
  banners: BannersState,
  rowHeights: readonly number[],
  {rowIndex, rowsCount, rowOffset}: {rowIndex: number; rowsCount: number; rowOffset: number},
): number | undefined {
  if (rowIndex === 0) {
    // On a page lower than the screen the stack's own offset stops short of the first row's place.
    const offset = Math.max(rowOffset, -placeRows(banners, 0).topInset);
    return offset - (Number(isDesktopBrowser) + Number(!banners.ready)) * mainMenu.height;
  }
  if (rowIndex < rowsCount - 1 || !banners.fixedEnabled) return undefined;
  return rowOffset + tallRowHeight - (rowHeights[rowIndex] ?? tallRowHeight) + getNavigationOffset(banners);
}
