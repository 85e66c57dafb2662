/*
 * Gets picture addresses from the catalog for a requested size. One function picks the picture
 * type from the shape of the box; the other takes the type from its caller and returns the address
 * together with the channel's name and description.
 */
import {type PictureFilter} from '@/foundation/images/PictureFilter';
import {PictureMode, PictureType} from '@/foundation/domain';
import type {Pictured} from '@/mw/catalog/getPictureUrl';
import {mw} from '@/mw/mw';

interface Size {
  width: number;
  height: number;
}

/** The picture whose shape suits the size, as a source for the picture component. */
export function getPictureUrl(
  media: Pictured,
  {width, height}: Size,
  filters?: PictureFilter[],
): {uri: string} | undefined {
  // A square box counts as horizontal: 100 by 100 asks for Horizontal, 100 by 101 for Vertical.
  const type = width >= height ? PictureType.Horizontal : PictureType.Vertical;
  const uri = mw.catalog.getPictureUrl(media, type, width, height, PictureMode.FIT, filters);
  return uri ? {uri} : undefined;
}

export function prepareChannelData(
  channelId: string,
  pictureType: PictureType,
  width: number,
  height: number,
  mode?: PictureMode,
  filters?: PictureFilter[],
): {name: string; description: string | undefined; url: string} | undefined {
  const channel = mw.catalog.getChannelById(channelId);
  return (
    channel && {
      name: channel.name || channel.longName,
      description: channel.description,
      url: mw.catalog.getPictureUrl(channel, pictureType, width, height, mode, filters),
    }
  );
}
