/*
 * Tells how high a tag is and how much horizontal padding it gets. A height is found in two steps:
 * an explicit size, or else the one that belongs to the position, is looked up in a table that is
 * filled once when the module loads.
 */
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import {TagPosition} from './Tags';

export enum TagSize {
  Small = 'small',
  Big = 'big',
  Title = 'title',
  Poster = 'poster',
  Details = 'details',
}

/** At the default position. */
export const minTagWidth = 45;

const heights: Record<TagSize, number> = {
  [TagSize.Small]: 20,
  [TagSize.Big]: 40,
  [TagSize.Title]: getValue({mobile: 18, defaultValue: 30}),
  [TagSize.Poster]: getValue({mobile: 15, defaultValue: 30}),
  [TagSize.Details]: getValue({mobile: 20, defaultValue: 30}),
};

const sizesByPosition: Record<TagPosition, TagSize> = {
  [TagPosition.Poster]: TagSize.Poster,
  [TagPosition.Title]: TagSize.Title,
  [TagPosition.Details]: TagSize.Details,
  [TagPosition.Default]: isBigScreen ? TagSize.Big : TagSize.Small,
};

/**
 * With neither argument a big screen gives Big, hence a height of 40, and other screens give
 * Small, hence 20.
 */
export const getDefaultTagSize = (size?: TagSize, position = TagPosition.Default): TagSize =>
  size ?? sizesByPosition[position];

export const getTagHeight = (size?: TagSize, position?: TagPosition): number =>
  heights[getDefaultTagSize(size, position)];

/**
 * The size is used as given: undefined is not resolved through a position and is treated like the
 * sizes other than Big.
 */
export function getSizeVariantPaddingHorizontal(size?: TagSize): number {
  const {medium, small, xsmall} = dimensions.margins;
  if (size === TagSize.Big) return medium;
  return isMobile ? xsmall : small;
}
