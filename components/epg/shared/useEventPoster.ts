/*
 * Gives an image source for an event's tile picture at the wanted size, or undefined without an
 * event or address. The object stays the same between renders as long as the filters are the same
 * array, not merely an equal one.
 */
import {useMemo} from 'react';
import {PictureMode, PictureType} from '@/foundation/domain';
import type {PictureFilter} from '@/foundation/images';
import type {Size} from '@/foundation/ui/screen';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';

export const useEventPoster = (
  event: EventObject | undefined,
  {width, height}: Size,
  filters?: PictureFilter[],
) =>
  useMemo(() => {
    const uri =
      event && mw.catalog.getPictureUrl(event, PictureType.Tile, width, height, PictureMode.FIT, filters);
    return uri ? {uri} : undefined;
  }, [event, width, height, filters]);
