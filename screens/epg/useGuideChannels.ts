import {useRef, useState} from 'react';
import {useCurrentProfile} from '@/components/kit/mwHooks/currentProfile';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, ChannelListType} from '@/foundation/domain';
import {useEventListener, useFunction, useLazyEffect} from '@/foundation/hooks';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';

const TAG = 'EpgScreen';

interface GuideChannels {
  channels: readonly ChannelObject[];
  channelListType: ChannelListType;
  /** Until the first read has ended. */
  loadingChannels: boolean;
}

/** The channels that the current profile has chosen to see. Of overlapping reads the latest counts. */
export function useGuideChannels() {
  const [state, setState] = useState<GuideChannels>({
    channels: [],
    channelListType: ChannelListType.All,
    loadingChannels: true,
  });
  const profile = useCurrentProfile();
  const latestRead = useRef<object>(undefined);

  /** With force the list is a new one even where it holds the same channels, whose marks may have changed. */
  const loadChannels = useFunction(async (force: boolean): Promise<void> => {
    Log.debug(TAG, 'Loading channels data');
    const read = (latestRead.current = {});
    try {
      const [{type}, channels] = await Promise.all([
        mw.customer.getProfile().getCurrentChannelList(),
        mw.catalog.getChannels(),
      ]);
      if (latestRead.current === read)
        setState({channels: force ? [...channels] : channels, channelListType: type, loadingChannels: false});
    } catch (error) {
      Log.error(TAG, 'Failed to load channels', error);
      if (latestRead.current === read) setState(last => ({...last, loadingChannels: false}));
    }
  });

  const refresh = () => void loadChannels(false);
  const reload = () => void loadChannels(true);
  useLazyEffect(() => (profile ? reload() : undefined), [profile]);
  useEventListener(ProfileEvent.ChannelListChanged, reload, profile);
  useEventListener(
    CustomerEvent.CurrentProfileRefreshed,
    ({refreshedData}) => refreshedData.favoriteChannels && reload(),
    mw.customer,
  );
  useEventListener(CatalogEvent.ChannelsListRefreshed, refresh, mw.catalog);
  useEventListener(CatalogEvent.EPGPartiallyInitialized, refresh, mw.catalog);
  useEventListener(CatalogEvent.EPGFullyInitialized, refresh, mw.catalog);
  useEventListener(CatalogEvent.EPGRefreshed, refresh, mw.catalog);

  /** A list of favourites that has lost the last played channel, or its only one, gives way to all channels. */
  const onFavoritesChanged = async (removedId?: string): Promise<void> => {
    if (removedId && state.channelListType === ChannelListType.Favorites) {
      const viewer = mw.customer.getProfile();
      // The catalogue would name a channel that is still in the list.
      const lastPlayedId = await viewer
        .getLastPlayedChannelId()
        .catch((error: unknown) => Log.error(TAG, 'Error getting last played channel', error));
      if (lastPlayedId === removedId || state.channels.every(({id}) => id === removedId))
        return viewer.setCurrentChannelList({type: ChannelListType.All});
    }
    return loadChannels(true);
  };

  return {...state, onFavoritesChanged};
}
