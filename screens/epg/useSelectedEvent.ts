import {useRef, useState} from 'react';
import {dataUpdateDelay} from '@/components/epg/shared/epgConstants';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain';
import {useFunction, useLazyEffect, useLodashDebounce, useSafeAwait} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';

type Tile = ChannelObject | EventObject;

/** For a channel, what it has on now. */
async function getEventOf(tile: Tile): Promise<EventObject | undefined> {
  try {
    return isEvent(tile) ? tile : await mw.catalog.getCurrentEvent(tile);
  } catch (error) {
    Log.error(
      'EpgScreenGrosso',
      `Failed to update selected event on channel with id ${tile.id} - got error: `,
      error,
    );
    return undefined;
  }
}

/** What the header shows: the tile on which the focus has come to rest. */
export function useSelectedEvent() {
  const [{tile, event}, setSelected] = useState<{tile?: Tile; event?: EventObject | undefined}>({});
  const focused = useRef<Tile>(undefined);
  const safeAwait = useSafeAwait();

  const select = (next: Tile) =>
    setSelected(last => ({tile: next, event: isEvent(next) ? next : last.event}));
  const selectAtRest = useLodashDebounce(select, dataUpdateDelay);

  useLazyEffect(() => {
    if (!tile || isEvent(tile)) return;
    void getEventOf(tile).then(
      answer => answer && setSelected(last => (last.tile === tile ? {tile, event: answer} : last)),
    );
  }, [tile]);

  const onTileFocus = useFunction((next: Tile) => {
    // An empty header has nothing to keep still.
    if (event) selectAtRest(next);
    else select(next);
    focused.current = next;
  });

  /** For a key that acts on the focused tile, which the header may not have reached yet. */
  const withFocusedEvent = useFunction(async (act: (subject: EventObject) => void) => {
    if (!focused.current) return;
    selectAtRest.cancel();
    select(focused.current);
    const subject = await safeAwait(getEventOf(focused.current));
    if (subject) act(subject);
  });

  return {
    channel: isEvent(tile) ? mw.catalog.getChannelById(tile.channelId) : tile,
    event,
    onTileFocus,
    withFocusedEvent,
  };
}
