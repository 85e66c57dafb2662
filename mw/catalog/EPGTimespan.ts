import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';

/** One channel's events of one period of the guide. */
export class EPGTimespan {
  /** In the order in which they were stored. */
  events: EventObject[] = [];
  readonly eventsMap = new Map<string, EventObject>();
  /** How many readers protect it from the clean-up. */
  locks = 0;
  /** Number of the last request that took events from it. */
  generation = 0;
  /** Not renewed when events are added later. */
  readonly retrieved = new Date();

  constructor(
    readonly key: string,
    readonly channel: ChannelObject,
  ) {}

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
