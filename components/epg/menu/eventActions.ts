/*
 * Works out which change to the watch list or the favourites is possible right now, and describes
 * it by a key, an icon and a function that carries it out. Building the description changes
 * nothing; only calling apply does.
 */
import {Action} from '@/components/mediadetails/actions/Action';
import {getFavoritesActions, getWatchListActions} from '@/components/mediadetails/actions/actionGroups';
import {IconType} from '@/components/kit/icons';
import {addToWatchList, removeFromWatchList} from '@/foundation/media';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';

/** What can be done about the event and the watch list. Applying it never fails. */
export function getWatchListChange(event: EventObject) {
  // Only the first action counts. None means that nothing is offered, and anything other than
  // adding is taken as removal.
  const [action] = getWatchListActions(event);
  if (action === undefined) return undefined;
  return action === Action.ADD_TO_WATCHLIST
    ? {key: 'addToWatchList', icon: IconType.WatchlistStroke, apply: () => addToWatchList(event)}
    : {key: 'removeFromWatchList', icon: IconType.WatchlistSolid, apply: () => removeFromWatchList([event])};
}

/** What can be done about the channel and the favourites. */
export function getFavoritesChange(channelId: string) {
  const [action] = getFavoritesActions(channelId);
  if (action === undefined) return undefined;
  const adds = action === Action.ADD_TO_FAVORITES;
  return {
    adds,
    key: adds ? 'addToFavorites' : 'removeFromFavorites',
    icon: adds ? IconType.FavoriteChannelStroke : IconType.FavoriteChannelSolid,
    // The profile is fetched at the time of the call, while the direction was fixed when the
    // description was built. A failure reaches the caller.
    apply: async () => {
      const profile = mw.customer.getProfile();
      await (adds ? profile.addChannelToFavorites(channelId) : profile.removeChannelFromFavorites(channelId));
    },
  };
}

export type FavoritesChange = NonNullable<ReturnType<typeof getFavoritesChange>>;
