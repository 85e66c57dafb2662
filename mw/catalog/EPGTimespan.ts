import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';

/** One channel's events of one period of the guide. */
export class EPGTimespan {
  /** In the order of the back office. */
  events: EventObject[] = [];
  eventsMap: ReadonlyMap<string, EventObject> = new Map();
  /** How many readers protect it from the clean-up. */
  locks = 0;
  /** Number of the last request that took events from it. */
  generation = 0;
  retrieved = new Date();

  constructor(
    readonly key: string,
    readonly channel: ChannelObject,
  ) {}

  fill(events: readonly EventObject[]): void {
    this.eventsMap = new Map(events.map(event => [event.id, event]));
    this.events = [...this.eventsMap.values()];
    this.retrieved = new Date();
  }

  lock(): void {
    this.locks += 1;
  }

  unlock(): void {
    this.locks = Math.max(0, this.locks - 1);
  }
}

type Timespans = Map<string, EPGTimespan>;

/** They live on the channel, so that a new lineup starts without any. */
export const getTimespans = ({customProperties}: ChannelObject): Timespans | undefined => {
  const {timespans} = customProperties;
  return timespans instanceof Map ? timespans : undefined;
};

export const createTimespans = (channel: ChannelObject): Timespans => {
  const timespans: Timespans = new Map();
  channel.customProperties['timespans'] = timespans;
  return timespans;
};

/** The periods that hold an event which is no longer so say nothing true any more: they are read anew. */
export const expireTimespansOf = (channel: ChannelObject, eventId: string): void => {
  for (const span of getTimespans(channel)?.values() ?? [])
    if (span.eventsMap.has(eventId)) span.retrieved = new Date(0);
};
