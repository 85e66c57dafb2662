/*
 * Turns the next fitting event of an emitter into a promise, with an optional limit of time. The
 * listener and the timer each undo the other before they settle the promise, so neither outlives
 * the wait. Without a limit the promise stays pending until a fitting event comes.
 */
import type {EventEmitter} from '@/foundation/events';
import {startTimeout} from './timeouts';

/** The event did not come in time. */
export class EventTimeoutException extends globalThis.Error {
  public constructor(event: PropertyKey, ms: number) {
    // A symbol put straight into a template text would throw, hence String.
    super(`No "${String(event)}" within ${ms} ms`);
  }
}

export const isEventTimeoutException = (failure: unknown): failure is EventTimeoutException =>
  failure instanceof EventTimeoutException;

/** The payload of the next such event that `filter` accepts. */
export function awaitEvent<Payload>(
  event: string | number,
  emitter: EventEmitter,
  filter?: ((payload: Payload) => boolean) | null,
  timeoutMs?: number,
): Promise<Payload>;
/**
 * NoInfer leaves the emitter alone to decide the type of the events; the event and the filter are
 * checked against it.
 */
export function awaitEvent<Events extends object, Event extends keyof NoInfer<Events>>(
  event: Event,
  emitter: EventEmitter<Events>,
  filter?: ((payload: NoInfer<Events>[Event]) => boolean) | null,
  timeoutMs?: number,
): Promise<NoInfer<Events>[Event]>;
export function awaitEvent(
  event: string | number,
  emitter: EventEmitter,
  filter?: ((payload: never) => boolean) | null,
  timeoutMs?: number,
): Promise<unknown> {
  return new Promise((resolve, reject) => {
    // Does nothing until a timer exists, so the listener can call it without a limit too.
    let stopWaiting = (): void => {};
    const listener = (payload: never): void => {
      // A refused payload leaves both listener and timer as they are; the time does not start
      // anew.
      if (filter && !filter(payload)) return;
      stopWaiting();
      emitter.off(event, listener);
      resolve(payload);
    };
    emitter.on(event, listener);
    if (timeoutMs !== undefined) {
      stopWaiting = startTimeout(() => {
        emitter.off(event, listener);
        reject(new EventTimeoutException(event, timeoutMs));
      }, timeoutMs);
    }
  });
}
