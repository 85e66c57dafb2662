import {useCallback, useMemo, useState} from 'react';
import {useNearestLiveEvent} from '@/components/kit/mwHooks/useNearestLiveEvent';
import {useEventListener, useForceUpdate} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {useTileIconsReload} from '../shared/useTileIconsReload';
import {ChunkLoader} from './ChunkLoader';
import {startOfHalfHour} from './gridGeometry';
import {groupByChannel} from './guideCells';

const haveSameIds = (a: readonly ChannelObject[], b: readonly ChannelObject[]) =>
  a === b || (a.length === b.length && a.every(({id}, index) => id === b[index]?.id));

/** What both grids draw from. The origin is the half hour of mounting, and the chunks align to it. */
export function useGuideData(channels: readonly ChannelObject[], awaitQuiet?: () => Promise<void>) {
  const [origin] = useState(() => startOfHalfHour(Date.now()));
  const createSource = () => ({channels, loader: new ChunkLoader(origin, awaitQuiet)});
  const [source, setSource] = useState(createSource);
  if (!haveSameIds(source.channels, channels)) setSource(createSource());
  const {loader} = source;

  // Not at once: chunks arrive by the dozen, and a key must not wait for each to be drawn.
  useEventListener('change', useForceUpdate().forceUpdate, loader);
  const {chunks, fetching} = loader.state;
  const eventsByChannel = useMemo(() => groupByChannel(chunks), [chunks]);

  const [iconsId] = useTileIconsReload();
  // When a programme ends, the tags of its neighbours change as well.
  const liveEvent = useNearestLiveEvent(
    useCallback(() => [...eventsByChannel.values()].flat(), [eventsByChannel]),
  );
  const revision = `${iconsId}.${liveEvent?.end.getTime()}`;

  return {origin, loader, chunks, fetching, eventsByChannel, revision};
}
