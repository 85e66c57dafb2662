import type {EventObject} from '@/mw/model/media/EventObject';

/** Each event once, the first of its id. */
export function withoutRepeatedIds(events: readonly EventObject[]): EventObject[] {
  const byId = new Map<string, EventObject>();
  for (const event of events) if (!byId.has(event.id)) byId.set(event.id, event);
  return [...byId.values()];
}
