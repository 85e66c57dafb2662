import {useMemo, useRef, useState} from 'react';
import {useChannelList, useCurrentProfile} from '@/components/kit/mwHooks';
import {toError, type Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, ChannelListType} from '@/foundation/domain/catalog';
import {useEventListener, useIsScreenFocused, useLazyEffect, useSafeAwait} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {removeVirtualChannels} from '@/mw/catalog/removeVirtualChannels';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {TAG} from './tvScreenParams';

/**
 * The channels that the profile has chosen to see; `channels` are those that can be played. Where he has chosen favourites
 * and has none left, touch devices say so, and big screens go through all channels.
 */
export function useChannels() {
  const {isScreenFocused} = useIsScreenFocused();
  const {channelList} = useChannelList();
  const safeAwait = useSafeAwait();
  const [unfilteredChannels, setChannels] = useState<ChannelObject[]>([]);
  const [loadingChannels, setLoading] = useState(true);
  const [error, setError] = useState<Error>();
  const loads = useRef({latest: 0, isNeeded: true});

  const load = async () => {
    const own = ++loads.current.latest;
    loads.current.isNeeded = false;
    setLoading(true);
    Log.info(TAG, 'Loading new channels list with epg genre filter');
    try {
      const {catalog} = mw;
      const loaded = await safeAwait(isBigScreen ? catalog.getWatchedChannels() : catalog.getChannels());
      if (own !== loads.current.latest) return;
      // The list may be the same one with other favourites in it: only a copy draws the rows anew.
      setChannels([...loaded]);
      setError(undefined);
    } catch (failure) {
      if (own !== loads.current.latest) return;
      Log.error(TAG, 'Error fetching channels data: ', failure);
      loads.current.isNeeded = true;
      setError(toError(failure));
    }
    setLoading(false);
  };

  useLazyEffect(() => {
    const {isNeeded, latest} = loads.current;
    if (isNeeded && (isScreenFocused || latest === 0)) void load();
  }, [isScreenFocused]);

  const onListChosen = () => {
    if (isScreenFocused) return load();
    loads.current = {latest: loads.current.latest + 1, isNeeded: true};
    return setLoading(true);
  };
  useEventListener(ProfileEvent.ChannelListChanged, onListChosen, useCurrentProfile());
  useEventListener(CatalogEvent.ChannelsListRefreshed, load, mw.catalog);

  return {
    unfilteredChannels,
    channels: useMemo(() => removeVirtualChannels(unfilteredChannels), [unfilteredChannels]),
    error,
    loadingChannels,
    /** An empty choice of favourites or of a genre does not count. */
    isLineupEmpty:
      !loadingChannels &&
      unfilteredChannels.length === 0 &&
      (isBigScreen || channelList.type === ChannelListType.All),
  };
}

export type Channels = ReturnType<typeof useChannels>;
