/*
 * Queues events and passes them on in one call to the recorder when the timeout runs out. The
 * first request sets the timeout and later ones only join the queue; sending takes its own list
 * first, so the queue can be emptied straight away.
 */
import {timeout} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {withoutRepeatedIds} from './eventQueues';

/** Gathers for a second the events whose recording state is to be refreshed. */
export class IsRecordedUpdateManager {
  private eventsToUpdate: EventObject[] = [];
  /**
   * Zero means that no timeout is pending, which is why reset has to restore it: otherwise no
   * later request would start one.
   */
  private timeoutId = 0;

  requestUpdate(events: readonly EventObject[]): void {
    this.eventsToUpdate = this.eventsToUpdate.concat(events);
    if (this.timeoutId) return;
    this.timeoutId = timeout(() => {
      this.update();
      this.reset();
    }, DateUtils.msInSec);
  }

  update(): void {
    const events = withoutRepeatedIds(this.eventsToUpdate);
    if (!events.length) return;
    Log.debug('EPG', 'IsRecordedUpdateManager - updating isRecorded for', this.eventsToUpdate.length);
    void this.send(events);
  }

  private async send(events: EventObject[]): Promise<void> {
    try {
      await mw.pvr.updateEventsRecordingsState(events);
    } catch (error) {
      Log.error('EPG', 'IsRecordedUpdateManager - updating isRecorded failed', error);
    }
  }

  /**
   * Called before the timeout has run out, this also cancels it and drops the events gathered so
   * far.
   */
  reset(): void {
    clearTimeout(this.timeoutId);
    this.eventsToUpdate = [];
    this.timeoutId = 0;
  }
}
