/*
 * Works out the figures for a growing tile: how far each layer scales, shifts, widens or fades
 * between rest and full size. They are derived once from the shared tile dimensions, and
 * getLayerGrowth hands them out by kind of layer.
 */
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {enlargementScale, focusFrameHeight, focusFrameWidth} from '../focusFrame';
import {borderPadding, frameThickness, height, posterSize, verticalPosterSize} from '../tileDimensions';

const {medium, xsmall} = dimensions.margins;

/** Under the poster, without the room that rows keep free around a tile. */
export const textAreaHeight = height - 34 - focusFrameHeight;

/**
 * Padding is added on both sides after scaling: at a scale of 1.5 and a padding of 4, a length of
 * 100 becomes 158.
 */
const enlarge = (length: number) => Math.floor(length * enlargementScale + 2 * borderPadding);
const enlargedWidth = enlarge(posterSize.width);
const enlargedHeight = enlarge(posterSize.height);

/**
 * Half of the growth, as it spreads evenly to both sides: from 100 to 158 that is 29.
 */
export const posterHorizontalDisplacement = Math.floor((enlargedWidth - posterSize.width) / 2);
export const posterVerticalDisplacement = Math.floor((enlargedHeight - posterSize.height) / 2);

const frameOffsetX = Math.floor(((focusFrameWidth - posterSize.width) * enlargementScale) / 2);
const frameOffsetY = Math.floor(((focusFrameHeight - posterSize.height) * enlargementScale) / 2);

/** From the tile at rest to the enlarged one. */
type Range = [atRest: number, enlarged: number];

export type GrowingLayerKind = 'poster' | 'hiddenWhenEnlarged' | 'gradient' | 'texts';

/**
 * A range left out means that the layer does not change in that respect.
 */
export interface LayerGrowth {
  opacity?: Range;
  width?: Range;
  scaleX?: Range;
  scaleY?: Range;
  /** In the reading direction. */
  translateX?: Range;
  translateY?: Range;
}

/** Where each layer of a tile goes while it grows: the texts come to lie on the poster. */
export const getLayerGrowth = (kind: GrowingLayerKind, vertical = false): LayerGrowth => {
  const restingWidth = vertical ? verticalPosterSize.width : posterSize.width;
  switch (kind) {
    // The extra term adds the frame on both sides: a width w ends at w * enlargementScale + 2 *
    // frameThickness. Each axis has its own, since the frame is a different share of width and
    // height.
    case 'poster':
      return {
        scaleX: [1, enlargementScale + (2 * frameThickness) / posterSize.width],
        scaleY: [1, enlargementScale + (2 * frameThickness) / posterSize.height],
        translateX: [0, isDesktopBrowser ? posterHorizontalDisplacement - frameOffsetX : 0],
        translateY: [0, isDesktopBrowser ? posterVerticalDisplacement - frameOffsetY : 0],
      };
    case 'hiddenWhenEnlarged':
      return {opacity: [1, 0]};
    case 'gradient':
      return {opacity: [0, 1]};
    // The width ends at that of the enlarged poster less a margin on each side. The negative
    // vertical shift lifts the texts onto the poster.
    case 'texts':
      return {
        width: [restingWidth, enlarge(restingWidth) - 2 * (vertical ? xsmall : medium)],
        translateX: [0, medium - posterHorizontalDisplacement],
        translateY: [
          0,
          -posterVerticalDisplacement - xsmall - (isDesktopBrowser ? frameOffsetY + textAreaHeight : 0),
        ],
      };
  }
};

export const gradientSize = {width: enlargedWidth, height: textAreaHeight};
