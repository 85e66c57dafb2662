/*
 * Counts up when recordings, pay-per-view states or the guide's data change, and also on gaining
 * focus and once a minute while focused. Tiles can depend on the number to know when to work out
 * their icons again. Its value has no meaning beyond being different, and the caller can raise it
 * too.
 */
import {useEffect, useReducer} from 'react';
import {CatalogEvent} from '@/foundation/domain';
import {useEventListener, useIsScreenFocused} from '@/foundation/hooks';
import {awaitInteractions} from '@/foundation/hooks/interactions';
import {mw} from '@/mw/mw';
import {iconUpdateInterval} from './epgConstants';

/** A number that changes whenever the tags and icons of the tiles may have. */
export function useTileIconsReload(): [id: number, increment: () => void] {
  const [id, increment] = useReducer((count: number) => count + 1, 0);
  const {isScreenFocused} = useIsScreenFocused();
  useEventListener(CatalogEvent.EventsIsRecordedUpdated, () => increment(), mw.catalog, isScreenFocused);
  useEventListener(CatalogEvent.PPVEventsStateRefreshedInEPG, () => increment(), mw.catalog, isScreenFocused);
  useEventListener(CatalogEvent.EPGRefreshed, () => increment(), mw.catalog, isScreenFocused);

  useEffect(() => {
    // The listeners are silent out of focus, so the reload made on return catches up with what was
    // missed.
    if (!isScreenFocused) return undefined;
    let isRunning = true;
    const reload = async () => {
      await awaitInteractions();
      if (isRunning) increment();
    };
    void reload();
    const timer = setInterval(() => void reload(), iconUpdateInterval);
    return () => {
      // Clearing the interval does not stop a reload that is already waiting for interactions to
      // end; this flag does.
      isRunning = false;
      clearInterval(timer);
    };
  }, [isScreenFocused]);

  return [id, increment];
}
