/*
 * Describes pictures by type, address, size and format, along with scaling modes and ready-made
 * image filters. A picture's type is a plain string, so lookups must allow for values outside
 * `PictureType`.
 */
import {type PictureFilter, PictureFilterName} from '@/foundation/images/PictureFilter';

export enum PictureMode {
  CROP = 'crop',
  BOX = 'box',
  FIT = 'fit',
  STRETCH = 'stretch',
}

export enum PictureType {
  Vertical = 'vertical',
  Horizontal = 'horizontal',
  Logo = 'logo',
  Background = 'background',
  BackgroundHorizontal = 'background-horizontal',
  BackgroundVertical = 'background-vertical',
  PromotionalBanner = 'promotionalBanner',
  Tile = 'tile',
  HighlightedBannerTile = 'highlightedBannerTile',
  VirtualChannelBanner = 'virtualChannelBanner',
  MovieFrameBackground = 'movieFrameBackground',
  FastChannelBanner = 'fastChannelBanner',
}

/**
 * A picture made without a size has width and height 0, so check them before working out an aspect
 * ratio.
 */
export class Picture {
  constructor(
    /** Normally a `PictureType`, but a back office may name others. */
    public type: string,
    public url: string,
    public width = 0,
    public height = 0,
    public format = '',
  ) {}
}

/**
 * `satisfies` checks each entry but keeps the exact keys, so a misspelt filter name fails to
 * compile.
 */
export const pictureFilters = {
  fillBlur: {filterName: PictureFilterName.Fill, arguments: ['blur']},
  grayscale: {filterName: PictureFilterName.Grayscale},
} satisfies Record<string, PictureFilter>;
