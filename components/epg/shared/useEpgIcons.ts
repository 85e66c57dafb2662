/*
 * Works out the tags and icons of a guide event and keeps them right as time passes. A timer aimed
 * at the next start or end forces an update, and the changed update state makes the hook both
 * recompute the icons and aim the timer again. News about pay-per-view events takes the same way,
 * but is heard only while the screen is focused and the tile is active.
 */
import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import {prepareEventIcons, TagTypes, type MediaIcons, type MediaIconsOptions} from '@/components/kit/tiles';
import {CatalogEvent} from '@/foundation/domain';
import {
  useComparedMemo,
  useEventListener,
  useForceUpdate,
  useIsScreenFocused,
  useLazyEffect,
  useTimer,
} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';

/** An ordinary programme that is on has no tag in the guide. */
export const guideTags = [
  TagTypes.PurchasablePpv,
  TagTypes.PurchasedPpv,
  TagTypes.New,
  TagTypes.LiveBroadcastNow,
  TagTypes.LiveBroadcastFuture,
];

interface Options extends MediaIconsOptions {
  event?: EventObject | null | undefined;
  isActive?: boolean | undefined;
}

/** The one tag beside the title of an event; it is drawn anew when the event begins and when it ends. */
export function useEpgIcons({event, isActive = true, ...options}: Options): MediaIcons | undefined {
  const {isMediaBlocked} = useParentalControl();
  const {isScreenFocused} = useIsScreenFocused();
  const {forceUpdate, forceUpdateState} = useForceUpdate();
  useEventListener(
    CatalogEvent.PPVEventsStateRefreshedInEPG,
    forceUpdate,
    mw.catalog,
    isScreenFocused && isActive,
  );
  const {setTimer, clearTimer} = useTimer();
  useLazyEffect(() => {
    const now = Date.now();
    // The first of start and end that has not passed. For an event from 20:00 to 21:00 this is
    // 20:00 at 19:30, 21:00 at 20:15, and nothing at 21:30, when the timer is cleared.
    const turn = event && [event.start, event.end].find(time => time.getTime() >= now);
    // The extra millisecond puts the update past the turn: a time equal to now still counts as
    // ahead.
    if (turn) setTimer(forceUpdate, turn.getTime() - now + 1);
    else clearTimer();
  }, [event, forceUpdateState]);
  // The update state is among the dependencies because the event stays the same object while its
  // tags change with the clock. Options of the caller are spread last and so win over the defaults
  // here.
  return useComparedMemo(
    () =>
      event
        ? prepareEventIcons(event, {
            includeTags: guideTags,
            maxIcons: 0,
            isBlocked: isMediaBlocked(event),
            ...options,
          })
        : undefined,
    [event, isMediaBlocked, isActive, forceUpdateState],
  );
}
