import {useRef, useState} from 'react';
import {dataUpdateDelay} from '@/components/epg/shared/epgConstants';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain';
import {useFunction, useLazyEffect, useLodashDebounce, useSafeAwait, useTimer} from '@/foundation/hooks';
import {getKnownEndOnAir} from '@/mw/catalog/endOnAir';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';

type Tile = ChannelObject | EventObject;

/** Nothing for a channel that has nothing on, or that cannot tell. */
async function getCurrentEvent(channel: ChannelObject): Promise<EventObject | undefined> {
  if (channel.isVirtual) return undefined;
  try {
    return await mw.catalog.getCurrentEvent(channel);
  } catch (error) {
    Log.error(
      'EpgScreenGrosso',
      `Failed to update selected event on channel with id ${channel.id} - got error: `,
      error,
    );
    return undefined;
  }
}

/** What the header shows: the tile on which the focus has come to rest. A channel stands for what it has on now. */
export function useSelectedEvent() {
  const [selected, setSelected] = useState<{tile?: Tile; event?: EventObject | undefined}>({});
  const {tile, event} = selected;
  const focused = useRef<Tile>(undefined);
  const latest = useRef<Tile>(undefined);
  const safeAwait = useSafeAwait();

  const select = async (next: Tile): Promise<EventObject | undefined> => {
    latest.current = next;
    // The answer may be slow, and the header is not to stay with another channel meanwhile.
    if (!isEvent(next)) setSelected(last => (last.tile === next ? last : {tile: next}));
    const found = isEvent(next) ? next : await safeAwait(getCurrentEvent(next));
    if (latest.current === next) setSelected({tile: next, event: found});
    return found;
  };
  const selectAtRest = useLodashDebounce(select, dataUpdateDelay);

  const {setTimer, clearTimer} = useTimer();
  useLazyEffect(() => {
    if (tile && event && !isEvent(tile))
      setTimer(() => void select(tile), getKnownEndOnAir(event, tile) - Date.now() + 1);
    else clearTimer();
  }, [selected]);

  const onTileFocus = useFunction((next: Tile) => {
    // An empty header has nothing to keep still.
    if (event) void selectAtRest(next);
    else void select(next);
    focused.current = next;
  });

  /** For a key that acts on the focused tile, which the header may not have reached yet. */
  const withFocusedEvent = useFunction(async (act: (subject: EventObject) => void) => {
    if (!focused.current) return;
    selectAtRest.cancel();
    const subject = await select(focused.current);
    if (subject) act(subject);
  });

  return {
    channel: isEvent(tile) ? mw.catalog.getChannelById(tile.channelId) : tile,
    event,
    onTileFocus,
    withFocusedEvent,
  };
}
