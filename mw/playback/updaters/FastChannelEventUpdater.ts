import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {getKnownEndOnAir} from '@/mw/catalog/endOnAir';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {LiveEventUpdaterWithTimer} from './LiveEventUpdaterWithTimer';

/** For channels whose guide may have gaps, in which there is no stream to start. */
export class FastChannelEventUpdater extends LiveEventUpdaterWithTimer {
  /** When the gap ends, as far as it is known; milliseconds. */
  private nextStart = 0;

  protected override async loadCurrentEvent(channel: ChannelObject, date: Date): Promise<EventObject | null> {
    try {
      const event = await super.loadCurrentEvent(channel, date);
      // What plays already goes on.
      if (!event || event.end > date || event.equals(this.currentEvent)) return event;
      this.nextStart = getKnownEndOnAir(event, channel);
      // What is wound back to has been recorded, gap and all.
      return this.nextStart > Date.now() ? null : event;
    } catch (error) {
      Log.info('FastChannelEventUpdater', 'Could not get current event', error);
      if (error instanceof Error && error.type === ErrorType.EPGEventNotFound) return null;
      throw error;
    }
  }

  protected override getNextChange(): number {
    return this.currentEvent ? super.getNextChange() : this.nextStart;
  }

  protected override getMinTrackDelayMS(): number {
    return 60_000;
  }
}
