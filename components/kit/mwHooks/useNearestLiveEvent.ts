import {useState} from 'react';
import {isEvent} from '@/foundation/domain';
import {useFunction, useLazyEffect, useTimer} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';

const findNearest = (items: readonly (MediaObject | null | undefined)[]): EventObject | null =>
  items
    .filter(item => isEvent(item))
    .filter(event => event.isNow)
    .reduce<EventObject | null>(
      (nearest, event) => (nearest && nearest.end <= event.end ? nearest : event),
      null,
    );

/** Of the items that are on the air the one that ends first; looked up again when it has ended. */
export function useNearestLiveEvent(
  getItems: () => readonly (MediaObject | null | undefined)[],
): EventObject | null {
  const [event, setEvent] = useState<EventObject | null>(null);
  const {setTimer, clearTimer} = useTimer();
  const look = useFunction(function lookAgain(): void {
    const nearest = findNearest(getItems());
    setEvent(nearest);
    // In the very moment of its end it is still on.
    if (nearest) setTimer(lookAgain, nearest.end.getTime() - Date.now() + 1);
    else clearTimer();
  });
  useLazyEffect(look, [getItems]);
  return event;
}
