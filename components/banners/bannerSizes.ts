/*
 * Computes the picture size and the overall height of a banner from its mode, the screen and the
 * numbers of items and actions. getPromotionalBannerHeight brings the parts together: off mobile
 * it picks a height by mode, on mobile it adds up the results of the functions above it. Those are
 * exported too, so a number changed in one of them moves both the part and the whole.
 */
import {Ratio} from '@/components/kit/media';
import {isMobile, isTablet} from '@/foundation/platform';
import {limitSizeSavingApectRatio} from '@/foundation/ui/constants/drawing';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ScreenInfo, Size} from '@/foundation/ui/screen';
import {
  actionButtonHeight,
  actionButtonsSpacing,
  actionsMenuHorizontal,
  mobileSynopsisVerticalMargin,
  promotionalBannerSwimlaneHeight,
} from './bannerDimensions';
import {getModeValue, PromotionalBannerMode, swimlaneDisplayThreshold} from './PromotionalBannerMode';

type Mode = PromotionalBannerMode;
type Orientation = ScreenInfo['orientation'];

const {Framed, Full, Hero} = PromotionalBannerMode;

const isTabletLandscape = ({isLandscape}: Orientation) => isTablet && isLandscape;
const hasMany = (items: number) => items >= swimlaneDisplayThreshold;

/**
 * A tablet in landscape is tested first, then any other tablet; a phone gets its one value in both
 * orientations.
 */
const byTouchScreen = (orientation: Orientation, phone: number, portrait: number, landscape: number) =>
  isTabletLandscape(orientation) ? landscape : isTablet ? portrait : phone;

export const getMobilePromotionalBannerGradientFadeoutHeight = (
  mode: Mode,
  orientation: Orientation,
  items: number,
): number => (mode === Full ? 300 : byTouchScreen(orientation, 56, 218, hasMany(items) ? 188 : 58));

export const getMobilePromotionalBannerDetailsMarginTop = (mode: Mode, orientation: Orientation): number =>
  mode === Full ? 0 : byTouchScreen(orientation, 19, 182, 58);

export function getMobilePromotionalBannerDetailsHeight(
  mode: Mode,
  orientation: Orientation,
  items: number,
  actions: number,
): number {
  if (mode === Full) return 130;
  const lines = actionsMenuHorizontal ? 1 : actions;
  // Buttons under one another need one gap fewer than there are lines: 2 lines take two heights
  // and one spacing. With no actions on a phone the gaps would come to -1, so the sum below then
  // leaves the whole term out.
  const buttons =
    mobileSynopsisVerticalMargin + lines * actionButtonHeight + (lines - 1) * actionButtonsSpacing;
  return (
    byTouchScreen(orientation, 123, 148, hasMany(items) ? 128 : 353) +
    (actions > 0 ? buttons : 0) +
    (hasMany(items) ? 0 : actionButtonsSpacing)
  );
}

/** How far the rows move up over the banner. */
export const getMobilePromotionalBannerSwimlaneOverlap = (
  mode: Mode,
  orientation: Orientation,
  items: number,
): number => (isTabletLandscape(orientation) && mode === Hero && !hasMany(items) ? 232 : 0);

export function getPromotionalBannerImageSize(mode: Mode, screenSize: Size, orientation: Orientation): Size {
  const sizes = dimensions.pictures.vodPromotionalBanner;
  if (!isMobile) return mode === Framed ? sizes.default : {width: 1920, height: 1080};
  // A hero picture spans the width of the screen: 360 wide gives 202.5 at 16:9, floored to 202.
  if (mode === Hero)
    return {width: screenSize.width, height: Math.floor(screenSize.width / Ratio.RATIO_16_9)};
  return limitSizeSavingApectRatio(
    isTabletLandscape(orientation) ? sizes.tabletLandscape : sizes.default,
    screenSize,
  );
}

export interface BannerViewport {
  orientation: Orientation;
  screenSize: Size;
  /** What the bars of the application leave of the screen. */
  viewportSize: Size;
}

export function getPromotionalBannerHeight(
  mode: Mode,
  {orientation, screenSize, viewportSize}: BannerViewport,
  expanded: boolean,
  items: number,
  actions: number,
): number {
  if (!isMobile) {
    // Expansion changes the height of Full, and that of Hero when there are enough items for a
    // strip.
    const heroHeight = expanded ? 850 : 521;
    return getModeValue(mode, {
      Dynamic: 630,
      Framed: 470,
      Desktop: screenSize.height,
      Full: expanded ? 1080 : 630,
      Hero: hasMany(items) ? heroHeight : 535,
    });
  }
  const picture = getPromotionalBannerImageSize(mode, screenSize, orientation).height;
  if (mode === Full) return picture;
  if (isTabletLandscape(orientation)) return viewportSize.height;
  // For a phone 360 wide in Hero mode, with fewer items than the threshold and no actions, this is
  // 202 - 56 + 19 + 123, so 288, plus actionButtonsSpacing. Subtracting the fade-out lets the
  // details begin over the lower part of the picture.
  return (
    picture -
    getMobilePromotionalBannerGradientFadeoutHeight(mode, orientation, items) +
    getMobilePromotionalBannerDetailsMarginTop(mode, orientation) +
    getMobilePromotionalBannerDetailsHeight(mode, orientation, items, actions) +
    (hasMany(items) ? promotionalBannerSwimlaneHeight : 0)
  );
}
