/*
 * Fixes the measures of the promotional banner, its tiles, strip and buttons when the module
 * loads. They come from platform flags, the shared dimensions and one another, so a constant must
 * stay below those it is built from, and none follows a later change of the screen.
 */
import {defaultButtonSize, getButtonSizeStyle, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Ratio} from '@/components/kit/media';
import {isBigScreen, isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';

const {margins, tile} = dimensions;

/** Milliseconds. */
export const promotionalBannerScrollDuration = 280;
export const scaleAnimationDuration = 300;
/**
 * 60 percent of the scale animation: 180 of its 300 milliseconds.
 */
export const detailsFadeDuration = 0.6 * scaleAnimationDuration;

export const imageMaxWidth = 1920;

export const promotionalBannerTileBorderAllowance = tile.borderWidth + (isMobile ? 0 : tile.borderPadding);
export const promotionalBannerTileRatio = isMobile ? Ratio.RATIO_1_1 : Ratio.RATIO_16_9;
/**
 * Doubled because the border lies on both sides of the tile; the focus frame adds it to the width
 * and to the height.
 */
export const promotionalBannerTilePadding = 2 * promotionalBannerTileBorderAllowance;
export const promotionalBannerTileSpacing = promotionalBannerTilePadding;
export const promotionalBannerTileWidth = getValue({mobile: 80, tablet: 109, defaultValue: 278});
/**
 * Rounded down to whole units: a width of 278 at 16:9 gives 156.375, so 156.
 */
export const promotionalBannerTileHeight = Math.floor(
  promotionalBannerTileWidth / promotionalBannerTileRatio,
);
export const promotionalBannerTileFocusFrameWidth = promotionalBannerTileWidth + promotionalBannerTilePadding;
export const promotionalBannerTileFocusFrameHeight =
  promotionalBannerTileHeight + promotionalBannerTilePadding;

export const promotionalBannerSwimlaneVerticalMargin = isMobile ? margins.xxLarge : 0;
export const promotionalBannerSwimlaneHeight =
  promotionalBannerTileFocusFrameHeight + 2 * promotionalBannerSwimlaneVerticalMargin;
export const mobileSynopsisVerticalMargin = Math.floor(promotionalBannerSwimlaneVerticalMargin / 2);

export const actionsMenuHorizontal = !isPhone;
export const actionButtonsSpacing = isMobile ? margins.small : margins.large;
export const actionButtonTheme = isBigScreen ? ZelvoButtonTheme.Primary : ZelvoButtonTheme.Quaternary;
export const actionButtonHeight = getButtonSizeStyle(defaultButtonSize(actionButtonTheme)).height;
