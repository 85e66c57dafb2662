import {dimensions} from '@/foundation/ui/dimensions';
import type {Size} from '@/foundation/ui/screen';
import type {Thumbnail} from '@/platform/player/NativePlayerModule';

export const thumbnailTileWidth = dimensions.tile.videoThumbnail.width;

export const calculateThumbnailScale = (cellWidth: number, frameWidth = thumbnailTileWidth): number =>
  cellWidth > 0 ? frameWidth / cellWidth : 0;

/** How the whole sheet is scaled about its centre and moved, for one cell of it to fill the frame. */
export function placeSheet(cell: Thumbnail, sheet: Size, frameWidth = thumbnailTileWidth) {
  const scale = calculateThumbnailScale(cell.width, frameWidth);
  const shift = (length: number, cellStart: number) =>
    Math.round((length * scale - length) / 2 - cellStart * scale);
  return {
    frameHeight: cell.height * scale,
    transform: [{translateX: shift(sheet.width, cell.x)}, {translateY: shift(sheet.height, cell.y)}, {scale}],
  };
}
