import {isTitle, TitleType} from '@/foundation/domain';
import type {EventObject} from '@/mw/bo-proxy/bo/crv8/media/EventObject';
import type {MediaObject} from '@/mw/bo-proxy/bo/crv8/media/MediaObject';
import type {TitleObject} from '@/mw/bo-proxy/bo/crv8/media/TitleObject';
import {mw} from '@/mw/mw';

enum EventCategory {
  Live,
  TSTV,
  PVR,
  Future,
  Other,
}

function categoryOf(event: EventObject): EventCategory {
  if (event.isNow) return EventCategory.Live;
  if (event.isFuture) return EventCategory.Future;
  if (event.isRecorded) return EventCategory.PVR;
  return event.hasTstv ? EventCategory.TSTV : EventCategory.Other;
}

function compareByStart(a: EventObject, b: EventObject): number {
  const difference = a.start.getTime() - b.start.getTime();
  if (difference) return difference;
  const channelA = mw.catalog.getChannelById(a.channelId);
  const channelB = mw.catalog.getChannelById(b.channelId);
  return channelA && channelB ? channelA.name.localeCompare(channelB.name) : 0;
}

/** What runs now first, what can be watched later, what is to come; what is gone for good is left out. */
export const sortEvents = (events: readonly EventObject[]): EventObject[] =>
  events
    .map(event => ({event, category: categoryOf(event)}))
    .filter(({category}) => category !== EventCategory.Other)
    .sort((a, b) => a.category - b.category || compareByStart(a.event, b.event))
    .map(({event}) => event);

/** A title that is only known from its showings in the guide. */
export const isBroadcastTitle = (media: MediaObject): media is TitleObject =>
  isTitle(media) && media.type === TitleType.EPG;

/** Milliseconds until the first of the events ends; infinite when none is left. */
export function findNearestEndingAfterNow(events: readonly EventObject[]): number {
  const now = Date.now();
  return Math.min(...events.map(({end}) => end.getTime() - now).filter(distance => distance >= 0));
}
