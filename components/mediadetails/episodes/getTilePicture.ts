import {pictureFilters, PictureMode, PictureType} from '@/foundation/domain';
import type {Size} from '@/foundation/ui/screen';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

/** The item's tile picture, fitted into the size over a blurred copy of itself. */
export function getTilePicture(media: MediaObject, {width, height}: Size): {uri: string} | undefined {
  const uri = mw.catalog.getPictureUrl(media, PictureType.Tile, width, height, PictureMode.FIT, [
    pictureFilters.fillBlur,
  ]);
  return uri ? {uri} : undefined;
}
