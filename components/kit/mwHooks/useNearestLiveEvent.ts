import {useState} from 'react';
import {isEvent} from '@/foundation/domain';
import {useFunction, useLazyEffect, useTimer} from '@/foundation/hooks';
import {getKnownEndOnAir, isOnAir} from '@/mw/catalog/endOnAir';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';

const findNearest = (items: readonly (MediaObject | null | undefined)[]) =>
  items
    .filter(item => isEvent(item))
    .filter(isOnAir)
    .map(event => ({event, end: getKnownEndOnAir(event)}))
    .reduce<{event: EventObject | null; end: number}>(
      (nearest, item) => (nearest.end <= item.end ? nearest : item),
      {event: null, end: Infinity},
    );

/** Of the items that are on the air the one that ends first; looked up again when it has ended. */
export function useNearestLiveEvent(
  getItems: () => readonly (MediaObject | null | undefined)[],
): EventObject | null {
  const [event, setEvent] = useState<EventObject | null>(null);
  const {setTimer, clearTimer} = useTimer();
  const look = useFunction(function lookAgain(): void {
    const nearest = findNearest(getItems());
    setEvent(nearest.event);
    // In the very moment of its end it is still on.
    if (nearest.event) setTimer(lookAgain, nearest.end - Date.now() + 1);
    else clearTimer();
  });
  useLazyEffect(look, [getItems]);
  return event;
}
