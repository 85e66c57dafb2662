import {useCallback, useMemo} from 'react';
import {useNearestLiveEvent} from '@/components/kit/mwHooks/useNearestLiveEvent';
import type {EPGChunk} from '@/foundation/epg';
import {useTileIconsReload} from '../shared/useTileIconsReload';
import {groupByChannel} from './guideCells';

/** The events to draw, by channel, and a value that changes whenever their tags and icons may have. */
export function useRenderedEvents(chunks: readonly EPGChunk[]) {
  const eventsByChannel = useMemo(() => groupByChannel(chunks), [chunks]);
  const [iconsId] = useTileIconsReload();
  // When a programme ends, the tags of its neighbours change as well.
  const liveEvent = useNearestLiveEvent(
    useCallback(() => [...eventsByChannel.values()].flat(), [eventsByChannel]),
  );
  return {eventsByChannel, revision: `${iconsId}.${liveEvent?.end.getTime()}`};
}
