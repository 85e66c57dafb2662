import {DateUtils} from '@/foundation/core/dates';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {getTimespans} from './EPGTimespan';

/** Many guides end a programme at 20:59:59, or a minute early. */
export const leastHole = 5 * DateUtils.msInMin;

/** Until when a channel shows what ends at that moment: a shorter hole before the next programme belongs to it. */
export function getEndOnAir(events: readonly EventObject[], end: Date): number {
  const next = Math.min(...events.filter(event => event.end > end).map(({start}) => start.getTime()));
  const hole = next - end.getTime();
  return hole > 0 && hole < leastHole ? next : end.getTime();
}

/** As far as the guide is at hand. */
export function getKnownEndOnAir(
  {end, channelId}: EventObject,
  channel = mw.catalog.getChannelById(channelId),
): number {
  const timespans = (channel && getTimespans(channel)?.values()) ?? [];
  return getEndOnAir(
    [...timespans].flatMap(({events}) => events),
    end,
  );
}

/** Whether its channel shows it now. */
export function isOnAir(event: EventObject): boolean {
  const age = Date.now() - event.end.getTime();
  return event.isNow || (age > 0 && age < leastHole && Date.now() < getKnownEndOnAir(event));
}
