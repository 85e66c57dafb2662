/*
 * Gathers the measures of tiles under short names, taken from the shared dimensions or calculated
 * from them once at load.
 */
import {StyleSheet} from 'react-native';
import {Ratio} from '@/components/kit/media';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, mediaTile, tile} = dimensions;

export const {width, height, borderRadius, borderWidth} = tile;
/** Between the poster and the border of the focused tile. */
export const {borderPadding} = tile;
export const {frameThickness, margin: mediaTileMargin, padding: mediaTilePadding} = mediaTile;
/** Under a title that has no info line. */
export const titleBottomMargin = mediaTile.bottomMargin;
export const separatorMargin = margins.xsmall;
/**
 * The hairline with a margin on both of its sides.
 */
export const separatorWidth = StyleSheet.hairlineWidth + 2 * separatorMargin;

export const posterRatio = Ratio.RATIO_16_9;
/**
 * Rounded down to whole units: a width of 200 gives 1800 / 16 = 112.5, hence a height of 112.
 */
export const posterSize = {width, height: Math.floor((width * 9) / 16)};

export const verticalWidth = tile.vertical.width;
export const verticalHeight = tile.vertical.height;
export const verticalPosterRatio = Ratio.RATIO_2_3;
export const verticalPosterSize = tile.vertical.poster;
