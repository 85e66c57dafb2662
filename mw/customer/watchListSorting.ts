import {isTitle, TitleType} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';

/** In the order in which a viewer can make use of them. */
export enum EventCategory {
  Live,
  TSTV,
  PVR,
  Future,
  Other,
}

export function categoryOf(event: EventObject): EventCategory {
  if (event.isNow) return EventCategory.Live;
  if (event.isFuture) return EventCategory.Future;
  if (event.isRecorded) return EventCategory.PVR;
  return event.hasTstv ? EventCategory.TSTV : EventCategory.Other;
}

export function compareByStart(a: EventObject, b: EventObject): number {
  const difference = a.start.getTime() - b.start.getTime();
  if (difference) return difference;
  const channelA = mw.catalog.getChannelById(a.channelId);
  const channelB = mw.catalog.getChannelById(b.channelId);
  return channelA && channelB ? channelA.name.localeCompare(channelB.name) : 0;
}

/** A title that is only known from its showings in the guide. */
export const isBroadcastTitle = (media: MediaObject): media is TitleObject =>
  isTitle(media) && media.type === TitleType.EPG;
