import {useScreenData} from '@/components/kit/data';
import {useCurrentProfile} from '@/components/kit/mwHooks/currentProfile';
import {shallowEqual} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, ChannelListType} from '@/foundation/domain';
import {useEventListener, useIntId} from '@/foundation/hooks';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';

const TAG = 'EpgScreen';
const nothing = {channels: [] as readonly ChannelObject[], channelListType: ChannelListType.All};

const readChannels = async (): Promise<typeof nothing> => {
  Log.debug(TAG, 'Loading channels data');
  const [{type}, channels] = await Promise.all([
    mw.customer.getProfile().getCurrentChannelList(),
    mw.catalog.getChannels(),
  ]);
  return {channels: [...channels], channelListType: type};
};

/** The channels that the current profile has chosen to see. */
export function useGuideChannels() {
  const profile = useCurrentProfile();
  /** With another number the list is a new one even where it holds the same channels, whose marks may have changed. */
  const {id: revision, increment: readAnew} = useIntId();
  const {data, isMissing, reload} = useScreenData(readChannels, [profile, revision], {
    enabled: profile !== undefined,
    keepsLast: true,
    isSame: (shown, read) =>
      shown.channelListType === read.channelListType && shallowEqual(shown.channels, read.channels),
  });
  useEventListener(ProfileEvent.ChannelListChanged, readAnew, profile);
  useEventListener(
    CustomerEvent.CurrentProfileRefreshed,
    ({refreshedData}) => refreshedData.favoriteChannels && readAnew(),
    mw.customer,
  );
  useEventListener(CatalogEvent.ChannelsListRefreshed, reload, mw.catalog);
  useEventListener(CatalogEvent.EPGPartiallyInitialized, reload, mw.catalog);
  useEventListener(CatalogEvent.EPGFullyInitialized, reload, mw.catalog);
  useEventListener(CatalogEvent.EPGRefreshed, reload, mw.catalog);
  const shown = data ?? nothing;

  /** A list of favourites that has lost the last played channel, or its only one, gives way to all channels. */
  const onFavoritesChanged = async (removedId?: string): Promise<void> => {
    if (removedId && shown.channelListType === ChannelListType.Favorites) {
      const viewer = mw.customer.getProfile();
      // The catalogue would name a channel that is still in the list.
      const lastPlayedId = await viewer
        .getLastPlayedChannelId()
        .catch((error: unknown) => Log.error(TAG, 'Error getting last played channel', error));
      if (lastPlayedId === removedId || shown.channels.every(({id}) => id === removedId))
        return viewer.setCurrentChannelList({type: ChannelListType.All});
    }
    return readAnew();
  };

  return {...shown, loadingChannels: !data && !isMissing, onFavoritesChanged};
}
