/*
 * Builds the picture source for a tile's poster and keeps the same object until an input changes.
 * A filter array created anew on each render would defeat that.
 */
import {useMemo} from 'react';
import {PictureMode, pictureFilters, PictureType} from '@/foundation/domain';
import type {PictureFilter} from '@/foundation/images/PictureFilter';
import type {Pictured} from '@/mw/catalog/getPictureUrl';
import {mw} from '@/mw/mw';

/** The picture of an item at that size; nothing when it has none. */
export const usePosterSource = (
  media: Pictured,
  width: number,
  height: number,
  filter: readonly PictureFilter[] | undefined,
  active = true,
): {uri: string} | undefined =>
  useMemo(() => {
    if (!active) return undefined;
    // The caller's filters come first, fillBlur last.
    const filters = [...(filter ?? []), pictureFilters.fillBlur];
    const uri = mw.catalog.getPictureUrl(media, PictureType.Tile, width, height, PictureMode.FIT, filters);
    // An empty address also counts as no picture.
    return uri ? {uri} : undefined;
  }, [media, width, height, filter, active]);
