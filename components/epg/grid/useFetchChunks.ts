import {useState} from 'react';
import {useWhenInView} from '@/components/kit/data/useWhenInView';
import {CatalogEvent} from '@/foundation/domain';
import {useChangeEffect, useEventListener, useForceUpdate, useLazyEffect} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {ChunkLoader} from './ChunkLoader';
import {startOfHalfHour} from './gridGeometry';

const haveSameIds = (a: readonly ChannelObject[], b: readonly ChannelObject[]) =>
  a === b || (a.length === b.length && a.every(({id}, index) => id === b[index]?.id));

/** The chunks of a grid and their loader. The origin is the half hour of mounting, and the chunks align to it. */
export function useFetchChunks(channels: readonly ChannelObject[], awaitQuiet?: () => Promise<void>) {
  const [origin] = useState(() => startOfHalfHour(Date.now()));
  const createSource = () => ({channels, loader: new ChunkLoader(origin, awaitQuiet)});
  const [source, setSource] = useState(createSource);
  if (source.channels !== channels)
    setSource(haveSameIds(source.channels, channels) ? {...source, channels} : createSource());
  const {loader} = source;

  useLazyEffect(() => () => loader.rest(), [loader]);
  const renew = useWhenInView(() => loader.renew(channels));
  useChangeEffect(renew, [channels]);
  useEventListener(CatalogEvent.EPGRefreshed, renew, mw.catalog);

  // Not at once: chunks arrive by the dozen, and a key must not wait for each to be drawn.
  useEventListener('change', useForceUpdate().forceUpdate, loader);
  return {origin, loader, ...loader.state};
}
