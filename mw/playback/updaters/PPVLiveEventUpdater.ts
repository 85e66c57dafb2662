import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {LiveEventUpdaterWithTimer} from './LiveEventUpdaterWithTimer';

/** Milliseconds after which one who waits at the paywall may have paid on another device. */
const purchaseCheckDelay = 15 * DateUtils.msInSec;

const isUnbought = (event: EventObject | null): boolean => !!event?.isPPV && !event.isEntitled;

/** For channels whose programmes are sold one by one: each is loaded anew, with what the customer has bought. */
export class PPVLiveEventUpdater extends LiveEventUpdaterWithTimer {
  override isUpdateNeeded(position: number): boolean {
    const event = this.currentEvent;
    return !event || isUnbought(event) || this.isOver(event, new Date(position * 1000));
  }

  protected override isNews(event: EventObject | null): boolean {
    return super.isNews(event) || isUnbought(event) !== isUnbought(this.currentEvent);
  }

  protected override calculateNextTrackEventDelayMS(): number {
    const delay = super.calculateNextTrackEventDelayMS();
    return isUnbought(this.currentEvent) ? Math.min(delay, purchaseCheckDelay) : delay;
  }

  protected override async loadCurrentEvent(channel: ChannelObject, date: Date): Promise<EventObject> {
    const {id} = await mw.catalog.getEvent(channel, date);
    return mw.catalog.getEventById(id);
  }

  /** A server that does not answer takes away nothing that has been paid for: the programme known last still counts. */
  protected override handleError(error: unknown): void {
    if (this.currentEvent && !(error instanceof Error && error.type === ErrorType.EPGEventNotFound)) return;
    // The same programme may come back.
    this.currentEvent = null;
    super.handleError(error);
  }
}
