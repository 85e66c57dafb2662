import {useLayoutEffect} from 'react';
import type {EventEmitter} from '@/foundation/events';
import {useFunction} from './useFunction';

/** Answers each subscription with the way to end it. */
type EventSource<Event, Payload, Result> = {
  addEventListener(event: Event, listener: (payload: Payload) => Result): {remove: () => void};
};

/** Hears the event while the component is shown; the handler of the latest render is called. */
export function useEventListener<Events extends object, Event extends keyof NoInfer<Events>>(
  event: Event,
  handler: (payload: NoInfer<Events>[Event]) => unknown,
  emitter: EventEmitter<Events> | null | undefined,
  active?: boolean,
): void;
export function useEventListener<Event extends string | number, Payload, Result>(
  event: Event,
  handler: (payload: Payload) => Result,
  source: EventSource<Event, Payload, Result> | null | undefined,
  active?: boolean,
): void;
export function useEventListener<Payload, Result>(
  event: string | number,
  handler: (payload: Payload) => Result,
  emitter: EventEmitter | EventSource<string | number, Payload, Result> | null | undefined,
  active = true,
): void {
  const listener = useFunction(handler);
  // Before the screen is painted: no event falls between the render and the subscription.
  useLayoutEffect(() => {
    if (!emitter || !active) return undefined;
    if ('on' in emitter) {
      emitter.on(event, listener);
      return () => emitter.off(event, listener);
    }
    const subscription = emitter.addEventListener(event, listener);
    return () => subscription.remove();
  }, [event, emitter, active, listener]);
}
