/*
 * Connects components to the receiver in both directions: one hook subscribes to its events for as
 * long as the component is mounted, and `send` issues a command and logs its failure.
 */
import {useEffect} from 'react';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import type {ChromecastEventPayloads} from '@/mw/chromecast/ChromecastEvent';
import {deviceEvents} from '@/platform/deviceEvents';

export function useReceiverEvent<Event extends keyof ChromecastEventPayloads>(
  event: Event,
  handler: (payload: ChromecastEventPayloads[Event]) => void,
): void {
  // Callers pass handlers that are new on each render. Using them directly as a dependency would
  // resubscribe every time.
  const listener = useFunction(handler);
  useEffect(() => {
    const subscription = deviceEvents.addListener(event, listener);
    return () => subscription.remove();
  }, [event, listener]);
}

/** Nobody waits for a command: the receiver's next report tells what has come of it. */
export function send(command: Promise<unknown>): void {
  command.catch((error: unknown) =>
    Log.error('ChromecastController', 'The receiver refused a command:', error),
  );
}
