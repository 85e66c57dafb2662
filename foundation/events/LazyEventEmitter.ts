/*
 * Adds a memory of one event to the emitter: each notification made while not ready replaces the
 * former one, whatever its name. Listeners added afterwards go both to the ordinary list and to a
 * second emitter belonging to that event, which `setReady(true)` notifies once.
 */
import {EventEmitter} from './EventEmitter';

/** While it is not ready, listeners that come after an event still get it: once, when it becomes ready. */
export class LazyEventEmitter<Events extends object> extends EventEmitter<Events> {
  private isReady = false;
  private latest: {event: keyof Events; payload: unknown; lateListeners: EventEmitter<Events>} | undefined;

  public setReady(ready: boolean): void {
    this.isReady = ready;
    if (!ready || !this.latest) return;
    const {event, payload, lateListeners} = this.latest;
    // Forgotten before the listeners run, so that one calling `setReady(true)` again does not
    // repeat the event.
    this.latest = undefined;
    lateListeners.notify(event, payload);
  }

  public override notify(event: keyof Events, payload?: unknown): void {
    // Set before the ordinary notification, so a listener added in the course of it counts as
    // late.
    this.latest = this.isReady ? undefined : {event, payload, lateListeners: new EventEmitter<Events>()};
    super.notify(event, payload);
  }

  public override on<Event extends keyof Events>(
    event: Event,
    callback: (payload: Events[Event]) => void,
  ): void {
    super.on(event, callback);
    this.latest?.lateListeners.on(event, callback);
  }

  public override off<Event extends keyof Events>(
    event: Event,
    callback: (payload: Events[Event]) => void,
  ): void {
    super.off(event, callback);
    this.latest?.lateListeners.off(event, callback);
  }
}
