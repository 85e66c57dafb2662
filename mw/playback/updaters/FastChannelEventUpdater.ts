import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {LiveEventUpdaterWithTimer} from './LiveEventUpdaterWithTimer';

/** For channels whose guide may have gaps. */
export class FastChannelEventUpdater extends LiveEventUpdaterWithTimer {
  protected override async loadCurrentEvent(channel: ChannelObject, date: Date): Promise<EventObject | null> {
    try {
      return await super.loadCurrentEvent(channel, date);
    } catch (error) {
      Log.info('FastChannelEventUpdater', 'Could not get current event', error);
      if (error instanceof Error && error.type === ErrorType.EPGEventNotFound) return null;
      throw error;
    }
  }

  protected override getMinTrackDelayMS(): number {
    return 60_000;
  }
}
