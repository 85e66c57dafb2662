/*
 * Relays the status updates of a live event to its own listeners, as one event without data.
 * `start` subscribes to the event's notifier and `stop` unsubscribes, with the field remembering
 * whose notifier it was.
 */
import {LiveEventNotification} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';

export enum LiveEventStateChangeEvent {
  StateChanged = 0,
}

/** Follows one live event at a time. Its status is only asked for while somebody follows it. */
export class LiveEventStateChangeNotifier extends EventEmitter<Record<LiveEventStateChangeEvent, void>> {
  private liveEvent: LiveEventObject | null = null;

  start(liveEvent?: LiveEventObject | null): void {
    // Without an event the call changes nothing: one that is already followed stays followed.
    if (!liveEvent) return;
    // Must come before the field is overwritten, or the former event could no longer be
    // unsubscribed.
    this.stop();
    this.liveEvent = liveEvent;
    liveEvent.liveStatusNotifier.on(LiveEventNotification.LiveStatusUpdate, this.onUpdate);
  }

  stop(): void {
    this.liveEvent?.liveStatusNotifier.off(LiveEventNotification.LiveStatusUpdate, this.onUpdate);
    this.liveEvent = null;
  }

  override clear(): void {
    this.stop();
    super.clear();
  }

  /**
   * An arrow function in a field, so that `on` and `off` get the same function, bound to this
   * instance.
   */
  private readonly onUpdate = () => this.notify(LiveEventStateChangeEvent.StateChanged);
}
