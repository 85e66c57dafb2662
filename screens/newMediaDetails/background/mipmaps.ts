import {PictureMode, PictureType} from '@/foundation/domain';
import {isSmartTV, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Size} from '@/foundation/ui/screen';
import {range} from '@/foundation/utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

/** One size of a picture. */
export interface Mipmap extends Size {
  source?: {uri: string} | undefined;
}

/** By how much the size of that index is smaller than the full one. */
export const RegressionCurve = {
  exponential: (index: number) => 2 ** index,
  mediumExponential: (index: number) => 4 ** index,
  fastExponential: (index: number) => 16 ** index,
};

/** The smallest first. */
export const createMipmaps = (
  width: number,
  height: number,
  count: number,
  curve = RegressionCurve.exponential,
): Mipmap[] =>
  range(count)
    .map(index => ({width: Math.floor(width / curve(index)), height: Math.floor(height / curve(index))}))
    .reverse();

/** The sizes that the first kind of picture which the item has at all comes in. */
export function updateMipmapsSources(
  mipmaps: readonly Mipmap[],
  media: MediaObject,
  kinds: readonly (readonly [PictureType, PictureMode])[],
): Mipmap[] {
  for (const [type, mode] of kinds) {
    const found = mipmaps.flatMap(({width, height}) => {
      const uri = mw.catalog.getPictureUrl(media, type, width, height, mode);
      return uri ? [{width, height, source: {uri}}] : [];
    });
    if (found.length > 0) return found;
  }
  return [];
}

export const areMipmapsEqual = (a: Mipmap | undefined, b: Mipmap | undefined): boolean =>
  a?.source?.uri === b?.source?.uri && a?.width === b?.width && a?.height === b?.height;

const sizesCount = !isWeb ? 3 : isSmartTV ? 2 : 1;

export function getBackgroundMipmaps(media: MediaObject | undefined): Mipmap[] {
  if (!media) return [];
  const {width, height} = dimensions.pictures.newDetailPage.background;
  return updateMipmapsSources(
    createMipmaps(width, height, sizesCount, RegressionCurve.mediumExponential),
    media,
    [
      [PictureType.Background, PictureMode.FIT],
      [PictureType.MovieFrameBackground, PictureMode.CROP],
    ],
  );
}
